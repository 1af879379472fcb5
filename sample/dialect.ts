/**
 * The responses as another firm's server would send them: other names for the same fields, numbers
 * as text, 1 and 0 for yes and no, and "" for what is missing.
 */
type Names = Readonly<Record<string, string>>;

/**
 * Each key is the field's name in our own response and each value is the name sent instead;
 * `rewrite` looks fields up in that direction.
 */
const PIECE: Names = {
  id: 'stock_id',
  design_code: 'design',
  category_name: 'category',
  sub_category_name: 'subcategory_name',
  thumbnail: 'image',
};
const SHOP_PIECE: Names = { ...PIECE, price: 'pricecode', year: 'stock_year' };

/**
 * The keys are paths as `otherDialect` shortens them, so a number in the address has become `:id`.
 * A path that is not listed keeps its field names, but its values are still rewritten.
 */
const NAMES: Readonly<Record<string, Names>> = {
  '/auth/me': { name: 'full_name', email: 'email_id', phone: 'mobile' },
  '/config': { name: 'code', symbol: 'currency', exchange_rate: 'rate_inr' },
  '/home': { title: 'name', subtitle: 'description', text: 'message', image_url: 'photo' },
  '/floating-contact': { channel: 'type', value: 'url' },
  '/exhibitions': { image_url: 'image' },

  '/categories': { categories: 'data', name: 'label' },
  '/products': { ...SHOP_PIECE, products: 'data' },
  '/products/:id': { price: 'pricecode', image_url: 'url', stone_cert_nos: 'cert_no' },
  '/products/search-suggest': { id: 'stock_id' },
  '/search': { ...SHOP_PIECE, suggestions: 'products' },
  '/recommendations': SHOP_PIECE,
  '/foryou': { price: 'pricecode' },
  '/ai/buying-suggestion': { ...PIECE, gold_karat: 'purity', gold_color: 'color' },
  '/stock': PIECE,
  '/complete-the-look': PIECE,
  '/similar-styles': PIECE,

  '/wishlist': { items: 'data' },
  '/wishlists': { item_count: 'items_count' },
  '/orders': {
    orders: 'data',
    order_number: 'code',
    status: 'order_status',
    created_at: 'date',
    total_amount: 'total',
    total_items: 'item_count',
    item_name: 'name',
  },
  '/quotations': { docs: 'data', doc_number: 'number', grand_total: 'total' },
  '/order-status': { derived_status: 'status' },
  '/enquiries': { at: 'created_at' },
  '/team': { members: 'team' },

  '/exhibition/products': { name: 'title', price: 'pricecode' },
  '/item-certificates/pieces': {
    item_ref: 'id',
    name: 'descrizione',
    design: 'matricola',
    item_code: 'codice_modello',
    thumbnail: 'foto_url',
  },
  '/hv/formule': { data: 'formule' },
  '/hv/oggetti/search': { descrizione: 'name', foto_url: 'foto' },
  '/hv/products/:id': { data: 'product' },
};

/**
 * For these paths `success` is set to undefined, which `JSON.stringify` leaves out of the
 * response.
 */
const WITHOUT_SUCCESS = ['/app-tasks', '/app-users', '/app-user-groups', '/hv/formule'];

/** Every server sends these as booleans, but for the rate, which the app shows as it is sent. */
const UNCHANGED =
  /^(success|has_ledger|faceted|disabled|app_enabled|hold|purchase_order|gold_24k_gram_thb)$/;

/**
 * Works through lists and objects at every depth with the same names, so a nested field is renamed
 * like an outer one. With `PIECE`, { id: 7, hold: true, thumbnail: null } becomes { stock_id: '7',
 * hold: true, image: '' }.
 */
function rewrite(value: unknown, names: Names): unknown {
  // This has to come before the test for objects: `typeof null` is 'object', and
  // `Object.entries(null)` throws.
  if (value === null) return '';
  if (Array.isArray(value)) return value.map((item) => rewrite(item, names));
  if (typeof value !== 'object') return typeof value === 'boolean' ? Number(value) : String(value);
  // `UNCHANGED` is tested against the old name, and a field that matches keeps its whole value,
  // nested parts included.
  const fields = Object.entries(value).map(([name, field]) => [
    names[name] ?? name,
    UNCHANGED.test(name) ? field : rewrite(field, names),
  ]);
  return Object.fromEntries(fields);
}

export function otherDialect(response: string, url: string) {
  // The base address only lets a relative `url` parse. '/api/custapp/products/12?page=2' becomes
  // '/products/:id'.
  const path = new URL(url, 'http://shop').pathname
    .replace(/^\/api\/(custapp|weblogin)/, '')
    .replace(/\/\d+/g, '/:id');
  try {
    const { success, ...fields } = JSON.parse(response);
    return JSON.stringify({
      success: WITHOUT_SUCCESS.includes(path) ? undefined : success,
      ...(rewrite(fields, NAMES[path] ?? {}) as object),
    });
  } catch {
    // A response that isn't JSON, such as plain text, goes out as it came.
    return response;
  }
}
