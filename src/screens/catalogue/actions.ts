/** What the cards of one page can do with their pieces. */
import type { ReactElement } from 'react';

import { getWishlist } from '@/context/shopping/wishlist';
import { newCorrelationId, track } from '@/diagnostics/analytics';
import { createStore, type Store } from '@/lib/store';
import { showAlert } from '@/platform/alerts';
import { confirm } from '@/platform/confirm';
import { featureOn, postToPortal, type BizContext, type PortalReply } from '@/screens/business';
import type { NavMoves } from '@/ui/navigation/nav';

import { codeOf, type QuoteRequest } from './enquiry';
import { addHold, dropHold, HOLD_HOURS, holdOn, loadHolds, type PieceHold } from './holds';
import { pieceImages, pieceTitle, type PieceRecord } from './piece';
import { savePiece } from './saves';

type OnPiece = (piece: PieceRecord) => unknown;

/** The card that was tapped: the piece's page stands with it before the shop has answered. */
export interface OpenedCard {
  piece: PieceRecord;
  /** The address of the picture on it, which the device still has. */
  picture?: string;
}

/**
 * One record for all cards of a page; it changes when the portal's switches arrive, not when a
 * piece is saved. A control whose member is missing isn't drawn.
 */
export interface PieceActions {
  /** Whether the portal has this switch on. */
  on: (feature: string) => boolean;
  /** The currency symbol of the customer's prices. */
  sym: string;
  /** While drawing take `useIsSaved`, `useIsSelected` and `useMyHold`, which redraw on a change. */
  isSaved: (piece: PieceRecord) => boolean;
  isSelected: (piece: PieceRecord) => boolean;
  myHold: (piece: PieceRecord) => PieceHold | null;
  onSelectionChange: Store<unknown>['subscribe'];

  onOpen: (piece: PieceRecord, picture?: string) => unknown;
  onSave?: OnPiece;
  onChat?: OnPiece;
  onTryOn?: OnPiece;
  onSelect?: OnPiece;
  onRequestPrice?: OnPiece;
  onHold?: OnPiece;
  onRelease?: OnPiece;
}

export interface PieceActionsOnPage {
  actions: PieceActions;
  /** The bar of the selected pieces; null while there are none. Drawn over the list. */
  bar: ReactElement | null;
  /** The note about a saved piece, the quotation sheet and the try-on. Drawn last. */
  host: ReactElement;
  selectedCount: number;
}

/** Said in passing, at the bottom of the page. */
export interface Note {
  text: string;
  icon: 'heart' | 'heart-dislike-outline';
  /** Offers to see the wishlist. */
  go: boolean;
}

export type Selection = ReadonlyMap<string, PieceRecord>;

/** What is chosen, open or said on one page. */
export const createPieceActionState = () => ({
  selection: createStore<Selection>(new Map()),
  quote: createStore<QuoteRequest | null>(null),
  tryOn: createStore<PieceRecord | null>(null),
  note: createStore<Note | null>(null),
  /** The height of the bar of the selected pieces. */
  barHeight: createStore(0),
});
export type PieceActionState = ReturnType<typeof createPieceActionState>;

/** In the order of their ids, which is also that of the request. */
export const selectedPieces = (selection: Selection) =>
  [...selection.values()].sort((a, b) => Number(a.id) - Number(b.id));

export function toggleSelected({ selection }: PieceActionState, piece: PieceRecord): void {
  const rest = new Map(selection.get());
  if (!rest.delete(String(piece.id))) rest.set(String(piece.id), piece);
  selection.set(rest);
}

interface PageOfPieces {
  desk: PieceActionState;
  /** Names the page in usage events. */
  list: string;
  context: BizContext | null;
  navigate: NavMoves['navigate'];
}

export function pieceActions({ desk, list, context, navigate }: PageOfPieces): PieceActions {
  const on = (feature: string) => featureOn(context, feature);
  const when = (isOn: boolean, act: OnPiece) => (isOn ? act : undefined);
  return {
    on,
    sym: context?.currency.symbol || '$',
    isSaved: ({ id }) => getWishlist().has(id),
    isSelected: ({ id }) => desk.selection.get().has(String(id)),
    myHold: ({ id }) => holdOn(Number(id)),
    onSelectionChange: desk.selection.subscribe,

    onOpen: (piece, picture) => {
      const { id } = piece;
      track('product.card_click', { product_id: id, module: 'catalog', props: { list } });
      navigate('Product', { id, card: { piece, picture } satisfies OpenedCard });
    },
    onSave: when(on('wishlist'), (piece) => savePiece(piece, list, desk.note)),
    onChat: when(on('chat'), (piece) => navigate('ClientChat', { context: chatAbout(piece) })),
    onTryOn: when(on('tryon'), (piece) => {
      track('product.tryon', { product_id: piece.id, props: { step: 'open' } });
      desk.tryOn.set(piece);
    }),
    onSelect: when(on('quotation') || on('purchase_order'), (piece) => toggleSelected(desk, piece)),
    onRequestPrice: when(on('quotation'), (piece) =>
      desk.quote.set({ kind: 'quotation', items: [piece] }),
    ),
    onHold: when(on('hold'), hold),
    onRelease: when(on('hold'), release),
  };
}

/** The topic that the support chat opens with. */
export function chatAbout(piece: PieceRecord) {
  const id = Number(piece.id) || 0;
  return {
    kind: 'product',
    screen: 'Product',
    stock_id: id,
    ref: id,
    product_id: id,
    label: piece.title || pieceTitle(piece),
    code: codeOf(piece),
    image: pieceImages(piece)[0] ?? '',
  };
}

const say = (
  { success, message }: PortalReply,
  done: [title: string, text: string],
  failed: string,
) => (success ? showAlert(...done) : showAlert(failed, message));

/** One id ties the request to its usage event. */
function attempt(piece: PieceRecord, action: 'hold' | 'release') {
  const correlation_id = newCorrelationId();
  const props = { action };
  track('product.hold_attempt', { product_id: piece.id, module: 'holds', correlation_id, props });
  return { channel: 'app', correlation_id };
}

async function hold(piece: PieceRecord): Promise<void> {
  const item = { id: piece.id, code: codeOf(piece), name: pieceTitle(piece) };
  const body = { ...attempt(piece, 'hold'), type: 'hold', hours: HOLD_HOURS, items: [item] };
  const answer = await postToPortal('request', body);
  if (answer.success) {
    addHold(Number(piece.id));
    void loadHolds();
  }
  say(
    answer,
    ['Hold requested', 'We will hold it for 24 hours and confirm in Requests.'],
    'Could not hold',
  );
}

async function release(piece: PieceRecord): Promise<void> {
  const question = `Release the hold on ${codeOf(piece)}? Other clients will be able to hold it.`;
  const choice = { yes: 'Release', no: 'Keep hold', destructive: true };
  if (!(await confirm('Release hold?', question, choice))) return;
  const body = { ...attempt(piece, 'release'), stock_id: piece.id };
  const answer = await postToPortal('holds/release', body);
  if (answer.success) dropHold(Number(piece.id));
  say(answer, ['Hold released', 'Other clients can now hold this piece.'], 'Could not release');
}
