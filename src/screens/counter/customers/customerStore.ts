/*
 * Holds the customer being served, the search for one, the form for a new one, and the memo and
 * date of the document. Each change of the query leads to `refresh`, which waits, searches and
 * accepts the answer only if no later refresh has begun. Searches run only between a call of
 * `watch` and a call of the function it returns. Creating a customer ends in the same
 * `pickCustomer` as a pressed row, unless staff have picked someone else meanwhile.
 */
import { createLatest } from '@/lib/latest';
import { createStore } from '@/lib/store';
import { asList, firstText } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { confirm } from '@/platform/confirm';
import { unconfirmed, warnIfUnanswered } from '@/ui/data/unconfirmed';
import { failureOf } from '@/ui/data/unwrap';

import {
  readCreatedCustomer,
  readCustomer,
  readRegisterCustomer,
  type ExhibitionCustomer,
} from './customer';
import { createRecentCustomers } from './recentCustomers';
import type { Flash } from '../flash/flashStore';

const DEBOUNCE_MS = 250;
/**
 * `clearTyped` compares forms by reference, so edits must replace this shared object and never
 * change it in place.
 */
const EMPTY_FORM = { name: '', phone: '', email: '' };
const NOT_CREATED = 'Could not create customer';
const NOT_PICKED = 'Customer saved. Search for the name to pick it.';
const MAYBE_CREATED = unconfirmed('the customer', 'saved', 'at the customer list');
/** In UTC, as the server dates documents. */
const today = () => new Date().toISOString().slice(0, 10);
/** The device's own day: in Las Vegas, the UTC day begins in the afternoon. */
const localDay = () => new Date().toDateString();

type CustomerForm = typeof EMPTY_FORM;

export interface CustomerState {
  picked: ExhibitionCustomer | null;
  query: string;
  results: ExhibitionCustomer[];
  /** The failure's message; null if there are results or nothing failed. */
  error: string | null;
  isSearching: boolean;
  isPanelOpen: boolean;
  tab: 'recent' | 'all';
  isAdding: boolean;
  isCreating: boolean;
  form: CustomerForm;
  memo: string;
  /** Follows the day until staff type another date, because a counter can stay open for days. */
  date: string;
}

/** Falls back to the storefront's customers when the register returns none. */
export async function searchCustomers(query: string, isRegister: boolean) {
  // In storefront mode the empty object has no `success`, so the register's part yields nothing
  // and the storefront is asked.
  const register = isRegister ? await api.hvClienti(query, 20) : {};
  const registered = register.success ? asList(register.data, readRegisterCustomer) : [];
  if (registered.length) return { results: registered, error: null };
  const storefront = await api.exhibitionCustomers(query);
  const results = asList(storefront.customers, readCustomer);
  // A failure counts only if nobody was found: if the register fails but the storefront returns
  // three customers, the error is null. If both fail, the register's message comes first.
  return { results, error: results.length ? null : (failureOf(register) ?? failureOf(storefront)) };
}

async function createInRegister({ name, phone, email }: CustomerForm) {
  const body = { ragione_sociale: name.trim(), email, telefono: phone };
  const response = await api.hvClienteCreate(body);
  // The typed name stands in when the register's answer carries none.
  const customer = readCreatedCustomer(response, name);
  const done = response.existing
    ? 'Customer already existed — selected'
    : 'Customer created in GoldLab';
  // Success without a readable customer still means that it was saved, so the message sends staff
  // to the search instead of reporting a failure.
  const refusal = response.success
    ? NOT_PICKED
    : firstText(response, 'error', 'message') || NOT_CREATED;
  return { response, customer, message: customer ? done : refusal };
}

async function createInStorefront(form: CustomerForm) {
  const response = await api.createExhibitionCustomer(form);
  const customer = response.success ? readCustomer(response.customer) : null;
  const refusal = response.success ? NOT_PICKED : messageOf(response, NOT_CREATED);
  return { response, customer, message: customer ? 'Customer created' : refusal };
}

export type CustomerStore = ReturnType<typeof createCustomers>;

export function createCustomers(isRegister: () => boolean, flash: Flash) {
  const state = createStore<CustomerState>({
    picked: null,
    query: '',
    results: [],
    error: null,
    isSearching: false,
    isPanelOpen: true,
    tab: 'recent',
    isAdding: false,
    isCreating: false,
    form: EMPTY_FORM,
    memo: '',
    date: today(),
  });
  /** When staff typed the date. It is kept until they pick a customer on another day. */
  let dateTypedOn = '';
  const recent = createRecentCustomers();
  let isWatched = false;
  const searches = createLatest();
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** Searches after a pause; an empty query loads the server's default list. */
  function refresh() {
    clearTimeout(timer);
    // Starting a new search outdates any answer still on its way, even when the lines below stop
    // before sending a request.
    const isLatest = searches.start();
    const query = state.get().query.trim();
    // The default list for an empty query loads without the searching state, so the rows aren't
    // replaced by a spinner.
    state.patch({ isSearching: isWatched && query !== '', error: null });
    if (!isWatched) return;
    timer = setTimeout(async () => {
      // The query was fixed when the timer started, but the mode is read only now, after the
      // pause.
      const found = await searchCustomers(query, isRegister());
      if (isLatest()) state.patch({ ...found, isSearching: false });
    }, DEBOUNCE_MS);
  }

  // An empty `dateTypedOn` means that nobody typed a date, and only then does today's replace it.
  const refreshDate = () => dateTypedOn || state.patch({ date: today() });

  function select(customer: ExhibitionCustomer) {
    // A copy, so that picking the same customer again counts as a new choice.
    state.patch({ picked: { ...customer }, query: '', results: [] });
    // A date typed on Monday survives Monday's picks. The first pick on Tuesday drops the mark,
    // and the next line sets today's date.
    if (dateTypedOn !== localDay()) dateTypedOn = '';
    refreshDate();
    // This must follow the patch that emptied the query, or it would search for the old text
    // again.
    refresh();
  }

  function setQuery(query: string) {
    state.patch({ query });
    refresh();
  }

  function pickCustomer(customer: ExhibitionCustomer) {
    select(customer);
    state.patch({ isPanelOpen: false });
    void recent.add(customer);
  }

  return {
    state,
    recent,
    refresh,
    pickCustomer,
    /** Unlike `pickCustomer`, this leaves the recent list and the card's panel alone. */
    select,
    unpick: () => state.patch({ picked: null }),
    setPanelOpen: (isPanelOpen: boolean) => state.patch({ isPanelOpen }),
    startAdding: () => state.patch({ isPanelOpen: true, isAdding: true }),
    toggleAdding: () => state.patch({ isAdding: !state.get().isAdding }),
    editForm: (fields: Partial<CustomerForm>) =>
      state.patch({ form: { ...state.get().form, ...fields } }),
    refreshDate,
    typeDate(date: string) {
      // Without this mark, the next `refreshDate` would replace the typed date.
      dateTypedOn = localDay();
      state.patch({ date });
    },
    setQuery,
    /** Clears the fields that haven't changed since `then`. */
    clearTyped(then: CustomerState) {
      // `then` is an earlier snapshot of the state; whatever staff typed after it stays.
      const { memo, query, form, isAdding } = state.get();
      if (memo === then.memo) state.patch({ memo: '' });
      if (query && query === then.query) setQuery('');
      // `editForm` builds a new object for each edit, so the same reference means an untouched
      // form.
      if (form === then.form) {
        // A form that was open in the snapshot closes. One opened since stays open: true && !false
        // is true.
        state.patch({ form: EMPTY_FORM, isAdding: isAdding && !then.isAdding });
      }
    },
    /** Searches on each change of the query until the returned function is called. */
    watch() {
      isWatched = true;
      refresh();
      return () => {
        // The flag has to change before `refresh`, which then cancels the waiting timer and
        // ignores a late answer without searching again.
        isWatched = false;
        refresh();
      };
    },

    async clearRecent() {
      const isConfirmed = await confirm(
        'Clear recent customers?',
        'This only clears the list on this device. No customer is deleted.',
        { yes: 'Clear all', destructive: true },
      );
      if (!isConfirmed) return;
      void recent.clear();
      flash('Recent customers cleared');
    },

    async createCust() {
      const { form, isCreating, picked } = state.get();
      // A second press during the request would otherwise create the customer twice.
      if (isCreating) return;
      if (!form.name.trim()) return flash('Customer name required');
      state.patch({ isCreating: true });
      const create = isRegister() ? createInRegister : createInStorefront;
      const { response, customer, message } = await create(form);
      state.patch({ isCreating: false });
      // Without an answer the customer may exist, so the form stays filled and the search runs
      // again to let staff look.
      if (warnIfUnanswered(response, MAYBE_CREATED)) return refresh();
      if (!customer) return flash(message);
      state.patch({ isAdding: false, form: EMPTY_FORM });
      // `select` stores a copy, so even picking the same customer again during the request counts
      // as a newer choice. If staff only removed the customer, the new one is picked.
      const current = state.get().picked;
      if (current && current !== picked) {
        void recent.add(customer);
        return flash('Customer saved. The one picked since stays selected.');
      }
      pickCustomer(customer);
      flash(message);
    },
  };
}
