/** Telling somebody else about a piece. */
import { COMPANY_CODE } from '@/config';
import { siteOf } from '@/config/media';
import { track } from '@/diagnostics/analytics';
import { path } from '@/net/path';
import { openLink } from '@/platform/links';
import { shareText } from '@/platform/share';

import type { AskedPiece } from './requests';

/** Where the firm's public site shows the piece. */
export const pieceLink = ({ id }: AskedPiece) =>
  siteOf(/^qz/i.test(COMPANY_CODE) ? 'QZ' : 'VELMORA') + path`/jewellery/detail/${id}`;

const named = ({ title, code }: AskedPiece) => `${title} · ${code}`;

export function sharePiece(piece: AskedPiece): Promise<boolean> {
  track('product.share', { product_id: piece.id, props: { channel: 'native' } });
  return shareText(`${named(piece)}\n${pieceLink(piece)}`);
}

export const sendByWhatsApp = (piece: AskedPiece): Promise<boolean> =>
  openLink(`https://wa.me/?text=${encodeURIComponent(`${named(piece)} ${pieceLink(piece)}`)}`);
