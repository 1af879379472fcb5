import { createStore } from '@/lib/store';
import { asId, asRecord, asText } from '@/net/reading';
import { isUnanswered, messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { confirm } from '@/platform/confirm';
import { unconfirmed } from '@/ui/data/unconfirmed';
import type { Destination } from '@/ui/navigation/routeTypes';

import {
  generateRequest,
  proformaDraft,
  type DocStatus,
  type DocType,
  type Order,
} from './requests';
import type { CustomerState, CustomerStore } from '../customers/customerStore';
import type { createFlash } from '../flash/flashStore';
import type { PricingStore } from '../pricing/pricingStore';
import type { SelectionStore } from '../selection/selectionStore';

const NO_PIECES = 'Add at least one product';
const STILL_SCANNING = 'A scanned code is still being looked up. Please wait a moment.';
const NO_PRICES = 'Some prices are missing.';
const MAYBE_SAVED = unconfirmed('the document', 'saved', 'at the list of documents under Orders');

interface GenerateState {
  type: DocType;
  isOpen: boolean;
  /** Set while the storefront's preview shows. */
  previewStatus: DocStatus | null;
  isGenerating: boolean;
  notes: string;
}

interface SentOrder extends Order {
  /** The customer fields when the document was requested. */
  entered: CustomerState;
}

interface Parts {
  isRegister: () => boolean;
  selection: SelectionStore;
  pricing: PricingStore;
  customers: CustomerStore;
  messages: ReturnType<typeof createFlash>;
}

/** The screen to open next, if any. */
type Handover = Required<
  Extract<Destination, { route: 'ExhibitionDoc' | 'ProformaPreview' | 'Orders' }>
> | void;

export function createGeneration({ isRegister, selection, pricing, customers, messages }: Parts) {
  const { flash } = messages;
  const state = createStore<GenerateState>({
    type: 'quotation',
    isOpen: false,
    previewStatus: null,
    isGenerating: false,
    notes: '',
  });
  let stopWaiting: (() => void) | undefined;

  // An order's customer is picked before or after its pieces. `doGenerate` copies both, and the
  // texts, into `lastOrder`. When the document is sent (in register mode from its preview), the
  // customer becomes `sentFor`, and what is selected from then on is for the next order; a refusal
  // undoes this. Once the document is saved, `emptyCounter` removes what went into it. Without a
  // response the order stays, and ends when staff take out the last of its pieces.

  /** The customer whose proforma is being saved; its order still shows at the counter. */
  let savingFor: Order['customer'] | null = null;
  /** The customer whose document was sent last. Without a response, it may have been saved. */
  let sentFor: Order['customer'] | null = null;
  /** The order of the last document requested, until its pieces are gone. */
  let lastOrder: SentOrder | null = null;

  /** Clears what was typed for an order, except for fields that have changed since. */
  function clearTexts({ notes, entered }: Pick<SentOrder, 'notes' | 'entered'>) {
    if (state.get().notes === notes) state.patch({ notes: '' });
    customers.clearTyped(entered);
  }

  /** Returns a function that undoes this, for a refused document. */
  function markSent({ customer }: Order) {
    const earlier = sentFor;
    const continueOrder = selection.startOrder();
    sentFor = customer;
    return () => {
      // Staff may have gone on to the next customer.
      if (customers.state.get().picked !== customer) return;
      sentFor = earlier;
      continueOrder();
    };
  }

  /** Copies that were scanned for one customer don't count for the next. */
  let lastPicked: Order['customer'] | null = null;
  customers.state.subscribe(() => {
    const { picked } = customers.state.get();
    const hasLeft = lastPicked && lastPicked.id !== picked?.id;
    lastPicked = picked;
    if (hasLeft) selection.startOrder();
  });

  // Once an order has been sent, removing its pieces also clears its texts and its customer.
  selection.state.subscribe(() => {
    if (!lastOrder || lastOrder.customer !== sentFor) return;
    const { pieces } = selection.state.get();
    const isGone = lastOrder.pieces.every(
      ({ id, selectionId }) => pieces[id]?.selectionId !== selectionId,
    );
    if (!isGone) return;
    const order = lastOrder;
    lastOrder = null;
    clearTexts(order);
    if (customers.state.get().picked === sentFor) customers.unpick();
  });

  /**
   * Removes exactly what went into the document. Staff can go on while it is being saved, and what
   * they add meanwhile stays, even if the next customer wants the same pieces.
   */
  function emptyCounter(order: SentOrder) {
    selection.deduct(order.pieces, order.lines);
    if (customers.state.get().picked === order.customer) customers.unpick();
    clearTexts(order);
  }

  async function generateInStorefront(order: SentOrder, status: DocStatus): Promise<Handover> {
    state.patch({ isGenerating: true });
    const unmark = markSent(order);
    const response = await api.exhibitionGenerate(generateRequest(order, state.get().type, status));
    const isPreviewOpen = state.get().previewStatus !== null;
    state.patch({ isGenerating: false, previewStatus: null });
    // Somebody else has signed in and must not see this document.
    if (response._aborted) return;
    if (isUnanswered(response)) {
      const options = { yes: 'Show list', no: 'Close' };
      const showsList = await confirm('Not confirmed', MAYBE_SAVED, options);
      return showsList ? { route: 'Orders', params: {} } : undefined;
    }
    if (!response.success) {
      unmark();
      return flash(messageOf(response, 'Could not generate'));
    }
    emptyCounter(order);
    // Staff who have left the preview may be working on the next order.
    if (isPreviewOpen || !selection.list().length) state.patch({ isOpen: false });
    const doc = asRecord(response.doc);
    if (isPreviewOpen && !messages.isHidden() && asId(doc.id) !== null) {
      return { route: 'ExhibitionDoc', params: { doc } };
    }
    const number = asText(doc.doc_number);
    return flash(messageOf(response, number ? `Saved as ${number}` : 'Created'));
  }

  /** The order stays at the counter until the preview reports that the proforma is saved. */
  function draftForRegister(order: SentOrder): Handover {
    const { hv, hv_id } = order.customer;
    if (!hv || hv_id === undefined) {
      return flash(
        'Pick or create a customer from the live list — a local-only customer cannot be invoiced.',
      );
    }
    if (savingFor && savingFor.id !== order.customer.id) {
      return flash('The last proforma is still being saved. Please wait a moment.');
    }
    const stranger = order.pieces.find(({ fromRegister }) => !fromRegister);
    if (stranger) {
      const name = stranger.name || `#${stranger.id}`;
      return flash('Remove this piece first, as it is not from the register:', name);
    }
    customers.refreshDate();
    const { date } = customers.state.get();
    const prices = pricing.formulaPrices.state.get();
    const details = { cliente_id: hv_id, date, prices, pricing: pricing.state.get() };
    const onSaved = () => {
      emptyCounter(order);
      if (!selection.list().length) pricing.clearBreakdowns();
    };
    state.patch({ isOpen: false, previewStatus: null });
    let unmark: (() => void) | undefined;
    const onSaving = (isSaving: boolean, isRefused = false) => {
      savingFor = isSaving ? order.customer : null;
      if (isSaving) unmark = markSent(order);
      else if (isRefused) unmark?.();
    };
    const draft = { ...proformaDraft(order, details), onSaved, onSaving };
    return { route: 'ProformaPreview', params: { draft } };
  }

  /** Waits for missing prices and then starts again, unless staff close the sheet first. */
  async function generateWithPrices(status: DocStatus): Promise<Handover> {
    state.patch({ isGenerating: true });
    const closed = new Promise<'closed'>((resolve) => (stopWaiting = () => resolve('closed')));
    const pieces = await Promise.race([pricing.formulaPrices.complete(), closed]);
    state.patch({ isGenerating: false });
    if (pieces === 'closed' || messages.isHidden()) return;
    return pieces ? doGenerate(status) : flash(NO_PRICES);
  }

  async function doGenerate(status: DocStatus = 'sent', confirmed = false): Promise<Handover> {
    const { notes, isGenerating } = state.get();
    const entered = customers.state.get();
    const { picked: customer, memo } = entered;
    const pieces = pricing.formulaPrices.priced();
    if (isGenerating) return;
    if (!customer) return flash('Please pick or add a customer first ↑');
    if (selection.state.get().waiting.length) return flash(STILL_SCANNING);
    if (!pieces) return generateWithPrices(status);
    const order = { customer, pieces, lines: selection.state.get().lines, notes, memo, entered };
    lastOrder = order;
    if (isRegister()) return draftForRegister(order);
    if (!confirmed) return state.patch({ previewStatus: status });
    return generateInStorefront(order, status);
  }

  return {
    state,
    doGenerate,
    openGenerate(type: DocType) {
      if (selection.list().length) state.patch({ type, isOpen: true });
      else flash(NO_PIECES);
    },
    /** Removes the pieces and what was typed for this order. The picked customer stays. */
    clear() {
      selection.clear();
      clearTexts({ notes: state.get().notes, entered: customers.state.get() });
    },
    /** Closes the preview if it is open, else the sheet. */
    back() {
      if (state.get().previewStatus) return state.patch({ previewStatus: null });
      state.patch({ isOpen: false });
      stopWaiting?.();
    },
  };
}
