/** A firm's own stock register. The server proxies these requests, so field names are Italian. */
import { get, post } from './core';
import { path, qs, type Query } from '../path';
import type { Id } from '../reading';

interface ItemSearch {
  /** Include pieces that aren't available. */
  all?: boolean;
  exact?: boolean;
  categoria?: string;
  ubicazione?: string;
  serie?: string;
  year?: Id;
  page?: number;
}

/**
 * The response fields that the searches and the lists of sold and viewed pieces have in common.
 */
type ListField = 'data' | 'pages' | 'stale' | 'anni_disponibili';

export const register = {
  hvDocumenti: (filters: Query = {}) => get(`/hv/documenti${qs(filters)}`),
  hvDocumento: (id: Id) => get(path`/hv/documenti/${id}`),
  hvInvoice: (id: Id) => get(path`/hv/documenti/${id}/invoice`),
  hvProduct: (id: Id) => get<'data' | 'product'>(path`/hv/products/${id}`),
  // The default limits differ by method: 5 products here, 20 customers in hvClienti and 25 pieces
  // in hvOggettiSearch.
  hvProducts: (q: string, limit = 5) => get(`/hv/products${qs({ q, limit })}`),
  hvClienti: (q: string, limit = 20) => get<'data'>(`/hv/clienti${qs({ q, limit })}`),
  hvCliente: (id: Id) => get<'telefono' | 'phone' | 'email'>(path`/hv/clienti/${id}`),
  // The response may hold the customer under `cliente`, `customer` or `data`, so a caller has to
  // look at all three.
  hvClienteCreate: (customer: { ragione_sociale: string; email: string; telefono: string }) =>
    post<'created' | 'existing' | 'cliente' | 'customer' | 'data'>('/hv/clienti', customer),
  hvPreflight: () => get<'ready' | 'offline' | 'problems'>('/hv/goldlab/preflight'),

  // Finds pieces by text and optional filters. For example, ('ring', 5, 2, { all: true, exact:
  // true, serie: '', page: 3 }) asks for q=ring&limit=5&formula_id=2&exact=1&page=3: `qs` leaves
  // out null, undefined and empty text.
  hvOggettiSearch: (q: string, limit = 25, formula_id?: Id | null, options: ItemSearch = {}) => {
    const { all, exact, categoria, ubicazione, serie, year, page } = options;
    // Null removes the parameter, which lifts the filter. A 0 would be sent, because `qs` keeps
    // zeros.
    const disponibili = all ? null : 1;
    const query = { q, disponibili, limit, formula_id, exact: exact ? 1 : null };
    return get<
      ListField | 'categorie_disponibili' | 'ubicazioni_disponibili' | 'serie_disponibili'
    >(`/hv/oggetti/search${qs({ ...query, categoria, ubicazione, serie, year, page })}`);
  },
  // The caller's own `disponibili` is taken out and 1 is put in its place, so { disponibili: 0, q:
  // 'a' } becomes q=a&disponibili=1. Unlike hvOggettiSearch, it sets no default limit.
  hvAvailable: ({ disponibili: _, ...filters }: Query = {}) =>
    get<ListField>(`/hv/oggetti/search${qs({ ...filters, disponibili: 1 })}`),
  hvOggettoByBarcode: (code: string) => get(path`/hv/oggetti/barcode/${code}`),
  // The code travels in the query here, next to its kind, whereas hvOggettoByBarcode makes it a
  // segment of the path.
  hvScan: (code: string, kind = 'auto') => get(`/hv/oggetti/scan${qs({ code, kind })}`),
  // The query is appended outside the `path` tag, which is meant for segments. Without a formula
  // the parameter is left out.
  hvPrezzo: (id: Id, formula_id?: Id | null) =>
    get<'prezzo' | 'calcolo'>(path`/hv/oggetti/${id}/prezzo` + qs({ formula_id })),
  hvStock: () =>
    get<'venduti' | 'in_visione' | 'disponibili' | 'totale' | 'carati_disponibili'>('/hv/stock'),
  hvStockYears: (filters: Query = {}) => get(`/hv/stock/anni${qs(filters)}`),
  hvVenduti: (filters: Query = {}) => get<ListField>(`/hv/venduti${qs(filters)}`),
  hvVisione: (filters: Query = {}) => get<ListField>(`/hv/visione${qs(filters)}`),
  hvValute: () => get<'data' | 'default'>('/hv/valute'),
  hvFormule: () => get<'data' | 'formule'>('/hv/formule'),

  // Optional fields that are undefined don't appear in the JSON body, so the server can tell them
  // from empty values.
  hvGoldlabProformaCreate: (proforma: {
    cliente_id?: Id;
    data?: string;
    note: string;
    sconto_perc: number;
    valuta?: string;
    cambio?: number;
    righe: readonly object[];
  }) => post('/hv/goldlab/proforma', proforma),
  hvGoldlabProformaList: (filters: Query = {}) => get(`/hv/goldlab/proforma${qs(filters)}`),
  hvGoldlabProforma: (id: Id) => get<'cliente_id' | 'cliente'>(path`/hv/goldlab/proforma/${id}`),
  hvGoldlabProformaInvoice: (id: Id) => get(path`/hv/goldlab/proforma/${id}/invoice`),
  hvProformaCreate: (proforma: object) => post('/hv/proforma', proforma),
  hvProformaInvoice: (id: Id) => get(path`/hv/proforma/${id}/invoice`),
};
