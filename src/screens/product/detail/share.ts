/*
 * Shares a piece through the system's share sheet or WhatsApp. Both build the same caption and
 * public link from a PieceSummary and resolve to a boolean; the share sheet puts the link on its
 * own line and records an analytics event first.
 */
import { editionSite } from '@/config/site';
import { track } from '@/diagnostics/analytics';
import { whatsAppLink } from '@/lib/links';
import { path } from '@/net/path';
import { openLink } from '@/platform/links';
import { shareText } from '@/platform/share';

import type { PieceSummary } from './requests';

/** The piece's URL on the firm's public site. */
const pieceLink = ({ id }: PieceSummary) => editionSite() + path`/jewellery/detail/${id}`;

const caption = ({ title, code }: PieceSummary) => `${title} · ${code}`;

export function sharePiece(piece: PieceSummary): Promise<boolean> {
  track('product.share', { product_id: piece.id, props: { channel: 'native' } });
  return shareText(`${caption(piece)}\n${pieceLink(piece)}`);
}

export const sendByWhatsApp = (piece: PieceSummary): Promise<boolean> =>
  openLink(whatsAppLink('', `${caption(piece)} ${pieceLink(piece)}`));
