/** The actions behind the piece cards of one screen. */
import type { ReactElement } from 'react';

import { featureOn, type BizContext } from '@/context/portal/bizContext';
import { hasHeart } from '@/context/shopping/hearts';
import { newCorrelationId, track } from '@/diagnostics/analytics';
import { createStore, type Store } from '@/lib/store';
import type { ChatContext } from '@/net/chatContext';
import { pieceImages, pieceTitle, type PieceRecord } from '@/net/piece';
import { postToPortal, type PortalReply } from '@/net/portal';
import { showAlert } from '@/platform/alerts';
import { confirm } from '@/platform/confirm';
import { unconfirmed, warnIfUnanswered } from '@/ui/data/unconfirmed';
import type { NavActions } from '@/ui/navigation/nav';

import {
  addHold,
  dropHold,
  HOLD_HOURS,
  holdOn,
  loadHolds,
  whileHoldPending,
  type PieceHold,
} from './holds';
import { toggleSave } from './saves';
import { codeOf, type QuoteRequest } from '../quote/enquiry';

type PieceHandler = (piece: PieceRecord) => unknown;

/**
 * Shared by all cards of a screen. The object changes when the portal's feature switches load, but
 * not when a piece is saved. A control whose handler is missing is not rendered.
 */
export interface PieceActions {
  /** Whether the portal has this switch on. */
  on: (feature: string) => boolean;
  /** The currency symbol of the customer's prices; empty until it is known. */
  sym: string;
  /** Formats the storefront's prices, which are in the shop's base currency; replaces `sym`. */
  money?: (amount: number) => string;
  /** During render use `useIsSaved`, `useIsSelected` and `useMyHold`, which subscribe to changes. */
  isSaved: (piece: PieceRecord) => boolean;
  isSelected: (piece: PieceRecord) => boolean;
  myHold: (piece: PieceRecord) => PieceHold | null;
  onSelectionChange: Store<unknown>['subscribe'];

  onOpen: PieceHandler;
  onSave?: PieceHandler;
  onChat?: PieceHandler;
  onTryOn?: PieceHandler;
  onSelect?: PieceHandler;
  onRequestPrice?: PieceHandler;
  onHold?: PieceHandler;
  onRelease?: PieceHandler;
}

export interface PieceActionsOnPage {
  actions: PieceActions;
  /** The selection bar, rendered over the list; null while nothing is selected. */
  bar: ReactElement | null;
  /** The wishlist toast, the quotation sheet and the try-on. Render it last. */
  host: ReactElement;
  selectedCount: number;
}

/** The toast shown after a heart is tapped. */
export interface SavedMessage {
  text: string;
  icon: 'heart' | 'heart-dislike-outline';
  linksToWishlist: boolean;
}

type Selection = ReadonlyMap<string, PieceRecord>;

/** One screen's selection and open overlays. */
export const createPieceActionState = () => ({
  selection: createStore<Selection>(new Map()),
  quote: createStore<QuoteRequest | null>(null),
  tryOn: createStore<PieceRecord | null>(null),
  toast: createStore<SavedMessage | null>(null),
  /** The measured height of the selection bar. */
  barHeight: createStore(0),
});
export type PieceActionState = ReturnType<typeof createPieceActionState>;

/** The selected pieces by id, the order in which they are shown and sent. */
export const selectedPieces = (selection: Selection) =>
  [...selection.values()].sort((a, b) => Number(a.id) - Number(b.id));

export function toggleSel({ selection }: PieceActionState, piece: PieceRecord): void {
  const next = new Map(selection.get());
  if (!next.delete(String(piece.id))) next.set(String(piece.id), piece);
  selection.set(next);
}

/**
 * Takes the sent pieces out of the selection and the open sheet. Others may have been added while
 * the request was pending.
 */
export function removeSent({ selection, quote }: PieceActionState, sent: readonly PieceRecord[]) {
  const isLeft = ({ id }: PieceRecord) => !sent.some((piece) => piece.id === id);
  selection.set(new Map([...selection.get()].filter(([, piece]) => isLeft(piece))));
  const open = quote.get();
  const items = open?.items.filter(isLeft) ?? [];
  if (open && items.length < open.items.length) quote.set(items.length ? { ...open, items } : null);
}

interface PieceActionsOptions {
  state: PieceActionState;
  /** Identifies the screen in analytics events. */
  list: string;
  context: BizContext | null;
  navigate: NavActions['navigate'];
}

export function pieceActions({
  state,
  list,
  context,
  navigate,
}: PieceActionsOptions): PieceActions {
  const on = (feature: string) => featureOn(context, feature);
  const onlyIf = (isOn: boolean, handler: PieceHandler) => (isOn ? handler : undefined);
  return {
    on,
    sym: context?.currency.symbol ?? '',
    isSaved: ({ id }) => hasHeart(id),
    isSelected: ({ id }) => state.selection.get().has(String(id)),
    myHold: ({ id }) => holdOn(Number(id)),
    onSelectionChange: state.selection.subscribe,

    onOpen: ({ id }) => {
      track('product.card_click', { product_id: id, module: 'catalog', props: { list } });
      navigate('Product', { id });
    },
    onSave: onlyIf(on('wishlist'), (piece) => toggleSave(piece, list, state.toast)),
    onChat: onlyIf(on('chat'), (piece) =>
      navigate('ClientChat', { context: chatContextFor(piece) }),
    ),
    onTryOn: onlyIf(on('tryon'), (piece) => {
      track('product.tryon', { product_id: piece.id, props: { step: 'open' } });
      state.tryOn.set(piece);
    }),
    onSelect: onlyIf(on('quotation') || on('purchase_order'), (piece) => toggleSel(state, piece)),
    onRequestPrice: onlyIf(on('quotation'), (piece) =>
      state.quote.set({ kind: 'quotation', items: [piece] }),
    ),
    onHold: onlyIf(on('hold'), (piece) => whileHoldPending(Number(piece.id), () => hold(piece))),
    onRelease: onlyIf(on('hold'), (piece) =>
      whileHoldPending(Number(piece.id), () => release(piece)),
    ),
  };
}

/** Tells the support chat which piece the customer asks about. */
function chatContextFor(piece: PieceRecord): ChatContext {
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

const showResult = (
  { success, message }: PortalReply,
  successAlert: [title: string, text: string],
  failureTitle: string,
) => (success ? showAlert(...successAlert) : showAlert(failureTitle, message));

/** The correlation id links the request to its analytics event. */
function trackAttempt(piece: PieceRecord, action: 'hold' | 'release') {
  const correlation_id = newCorrelationId();
  const props = { action };
  track('product.hold_attempt', { product_id: piece.id, module: 'holds', correlation_id, props });
  return { channel: 'app', correlation_id };
}

const MAYBE_HELD = unconfirmed('your request', 'sent', 'under Requests');
const MAYBE_RELEASED = unconfirmed('the hold', 'removed', 'at the piece');

async function hold(piece: PieceRecord): Promise<void> {
  const item = { id: piece.id, code: codeOf(piece), name: pieceTitle(piece) };
  const body = { ...trackAttempt(piece, 'hold'), type: 'hold', hours: HOLD_HOURS, items: [item] };
  const response = await postToPortal('request', body);
  if (warnIfUnanswered(response, MAYBE_HELD)) return loadHolds();
  if (response.success) addHold(Number(piece.id));
  // Also after a refusal, because the customer may hold the piece from another phone.
  void loadHolds();
  showResult(
    response,
    ['Hold requested', 'We will hold it for 24 hours and confirm in Requests.'],
    'Could not hold',
  );
}

async function release(piece: PieceRecord): Promise<void> {
  const question = `Release the hold on ${codeOf(piece)}? Other clients will be able to hold it.`;
  const choice = { yes: 'Release', no: 'Keep hold', destructive: true };
  if (await confirm('Release hold?', question, choice)) await doRelease(piece);
}

async function doRelease(piece: PieceRecord): Promise<void> {
  const body = { ...trackAttempt(piece, 'release'), stock_id: piece.id };
  const response = await postToPortal('holds/release', body);
  if (response.success) dropHold(Number(piece.id));
  else void loadHolds();
  if (warnIfUnanswered(response, MAYBE_RELEASED)) return;
  showResult(
    response,
    ['Hold released', 'Other clients can now hold this piece.'],
    'Could not release',
  );
}
