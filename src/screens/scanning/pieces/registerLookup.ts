import { firstText } from '@/net/reading';
import { api } from '@/net/storefront';

import { readRegisterPiece, scannedFields, type RegisterPiece } from './items';
import { pieceCodes } from './matching';
import { printedMatchesPiece } from '../tagText/parseTagText';

interface RegisterMatch {
  piece: RegisterPiece;
  /** The piece's code line. */
  codes: string;
  /** The candidate that found it. */
  candidate: string;
  matchedCode: string;
  matchedBy: string;
}

/**
 * Asks the register for each candidate in turn. It passes over a failure, and a piece whose model
 * code contradicts the item code printed on the tag.
 */
export async function scanRegister(
  candidates: readonly (string | null | undefined)[],
  printedItemCode?: string | null,
): Promise<RegisterMatch | null> {
  for (const candidate of new Set(candidates)) {
    if (!candidate) continue;
    const response = await api.hvScan(candidate);
    if (!response.success) continue;
    const fields = scannedFields(response);
    const piece = readRegisterPiece(fields);
    if (printedMatchesPiece(printedItemCode, piece.codice_modello) === 'differs') continue;
    return {
      piece,
      codes: pieceCodes(fields),
      candidate,
      matchedCode: firstText(response, 'matched_code'),
      matchedBy: firstText(response, 'matched_by'),
    };
  }
  return null;
}
