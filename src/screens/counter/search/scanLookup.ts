/** Looks up codes for the tag scanner, and selects the pieces that staff confirm there. */
import { joined } from '@/lib/text';
import type { PrintedTag, ScanCard } from '@/screens/scanning';
import {
  CODE_SEPARATOR,
  normalizeScanCode,
  pieceCodes,
  registerAmount,
  scannedItem,
  scannedPiece,
  scanRegister,
} from '@/screens/staffPieces';
import { money } from '@/theme/money';
import { Failure } from '@/ui/data/unwrap';

import type { Counter } from '../counter';
import type { CounterItem } from '../selection/selectionStore';

export interface PieceCard extends ScanCard {
  piece: CounterItem;
}

type Tag = Pick<PrintedTag, 'itemCode' | 'matricola'> | null;

async function registerCard(code: string, tag: Tag): Promise<PieceCard | null> {
  const { primary, alternates } = normalizeScanCode(code.trim());
  const printed = [tag?.itemCode, tag?.matricola];
  const match = await scanRegister([primary, ...alternates, ...printed], tag?.itemCode);
  const item = match && scannedItem(match.piece);
  if (!item) return null;
  const { name, thumbnail, item_code, design, gross_wt, price } = item;
  const notes = [
    gross_wt && `Gross wt ${gross_wt} g`,
    printed.includes(match.candidate) && 'read from the printed tag',
  ];
  return {
    piece: { ...item, fromRegister: true },
    name,
    thumbnail,
    code: joined(item_code, design && `Matricola ${design}`),
    sub: notes.filter(Boolean).join(CODE_SEPARATOR),
    price: price ? registerAmount(price) : '',
  };
}

export function scanHandlers(counter: Counter, closeScanner: () => void) {
  const { search, selection, flash } = counter;

  async function storefrontCard(code: string): Promise<PieceCard | null> {
    const found = await search.runSearch(code);
    const piece = scannedPiece(code, found);
    if (piece) {
      const { name, thumbnail, price } = piece;
      return { piece, name, thumbnail, code: pieceCodes(piece), price: price ? money(price) : '' };
    }
    const { error } = search.state.get();
    if (error) throw new Failure(error);
    if (found.length) {
      search.setText(code);
      closeScanner();
    }
    return null;
  }

  return {
    resolveScan: (code: string, tag: Tag) =>
      counter.isRegister() ? registerCard(code, tag) : storefrontCard(code.trim()),

    /** Scanning a selected piece again adds a copy. */
    confirmScan({ piece }: PieceCard) {
      search.setText('');
      const label = pieceCodes(piece) || 'piece';
      if (selection.has(piece)) {
        flash(`${label} — ${selection.addCopy(piece)} lines`);
      } else {
        counter.toggle(piece);
        flash('Added', label);
      }
      closeScanner();
    },

    searchForCode(code: string) {
      closeScanner();
      search.setText(code);
      void search.runSearch(code);
    },
  };
}
