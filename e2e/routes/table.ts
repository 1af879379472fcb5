/** How to open each screen of the app in the sample shop. A route without a row fails `tsc`. */
import type { NoParams, RouteName, RouteParams } from '@/ui/navigation/routeTypes';

/**
 * All of this is fixed when the app starts, so only screens that agree in these four fields can
 * share a start. `groups` compares them as JSON.
 */
export interface Visitor {
  /** A sample user's first name. */
  user: 'anaya' | 'thomas' | 'vikram';
  /**
   * Without it, the app gets only the settings in `build`, if there are any.
   */
  edition?: 'halcyra';
  /** Build settings beyond the edition's. */
  build?: { cart: '1' };
  /** The id of a piece in the user's wishlist. */
  saved?: number;
}

/**
 * The sweep joins a screen's texts without separators before it searches them, so "VR-147" is also
 * found in the fragments "VR-" and "147". Choose a `text` that doesn't show while the screen still
 * loads or when its requests fail, unless `offline` is true.
 */
interface Row extends Visitor {
  /** Proves that the screen has loaded: where it can be, a part of the server's data. */
  text: string;
  /**
   * What shows when its requests fail: "Retry" or "Try again" unless given. True for a screen that
   * needs no server and shows its `text` all the same.
   */
  offline?: string | true;
}

type Rows = {
  /**
   * Where a route's params accept any string as a key, the row may leave `params` out. Every other
   * route must have them, though `{}` will do, because `DeepPartial` makes each key optional.
   */
  [N in RouteName]: Row &
    (string extends keyof RouteParams[N]
      ? { params?: NoParams }
      : { params: DeepPartial<RouteParams[N]> });
};
/**
 * Lets a row give only what its screen needs, as in `item: { id: 1085 }`. Arrays stay arrays with
 * partial elements, and primitive types stay as they are.
 */
type DeepPartial<T> = { [K in keyof T]?: DeepPartial<T[K]> };

/**
 * `as const` keeps the user a literal type, which `Visitor` requires; a plain `string` would not
 * fit. The Product row opens the same piece, 1033, and expects the same "VR-147" as the wishlist
 * row, so that text shows that the saved piece arrived.
 */
const anaya = { user: 'anaya', saved: 1033 } as const;
const thomas = { user: 'thomas' } as const;
const vikram = { user: 'vikram' } as const;
/**
 * The same user as `thomas`, but the build setting and the saved piece make this another visitor,
 * whose screens get a start of their own.
 */
const withCart = { ...thomas, build: { cart: '1' }, saved: 1001 } as const;
const register = { ...vikram, edition: 'halcyra' } as const;

/**
 * Reaches its screens through their params instead of a response. That is why `SalesDocBuilder`
 * and `ProformaPreview` can expect "RG-1001" with the server gone.
 */
const RING = { id: 1001, name: 'Solitaire ring', code: 'RG-1001', price: 84_000, qty: 2 };
/** The portals that this build doesn't contain are blank. */
const portal = { ...vikram, text: '', offline: true } as const;

/**
 * Each key is both the route and the screen's name. The order of the rows decides the groups,
 * which hold up to 12 screens of one visitor. In a full run, the twelfth row with plain `thomas`
 * is ProductList, so his first group is titled "Splash to ProductList" and Categories opens the
 * next one. Adding or moving a row can therefore rename tests.
 */
const ROUTES: Rows = {
  Splash: { ...thomas, text: 'Welcome back, Thomas', offline: true },
  Onboarding: { ...thomas, text: 'The whole collection', offline: true },
  Login: { ...thomas, params: {}, text: 'Login to your account', offline: true },
  Signup: { ...thomas, text: 'Create Your Account', offline: true },
  Forgot: { ...thomas, text: 'Reset Password', offline: true },
  Main: { ...anaya, params: { tab: 'home' }, text: 'One of a kind', offline: 'Shop by Category' },
  Exhibitions: { ...anaya, text: 'Bangkok Gem Days' },

  AccountHub: { ...anaya, text: 'Anaya Mehta', offline: true },
  EditProfile: { ...anaya, text: '9820011223', offline: true },
  ChangePassword: { ...anaya, text: 'Current Password', offline: true },
  DeleteAccount: { ...thomas, text: 'This cannot be undone', offline: true },
  LoginHistory: { ...vikram, text: '203.0.113.24' },
  Addresses: { ...anaya, text: '14 Manek Chowk' },
  UserAccess: { ...vikram, text: 'Trade partners' },
  NotificationSettings: { ...anaya, text: 'Showroom appointments' },
  Notifications: { ...thomas, text: 'Your order is being polished' },
  Contact: { ...thomas, text: 'Diamond Court', offline: true },
  ReferEarn: { ...anaya, text: 'ANAYA101' },
  Rewards: { ...anaya, text: 'Anniversary bonus' },
  Emi: { ...thomas, params: { amount: 120_000 }, text: 'Meridian Bank' },
  Page: { ...thomas, params: { slug: 'jewellery-care' }, text: 'A few habits keep a piece' },

  BizStock: { ...anaya, params: {}, text: 'VR-147' },
  Search: { ...thomas, params: { q: 'ring' }, text: 'VR-139' },
  ProductList: { ...thomas, params: { title: 'All pieces', query: {} }, text: 'AED3,527' },
  Categories: { ...thomas, text: 'Mangalsutras' },
  Product: { ...anaya, params: { id: 1033 }, text: 'VR-147' },
  ProductClassic: { ...thomas, params: { id: 1001 }, text: 'VE-265' },
  Compare: { ...thomas, text: 'Your compare list is empty', offline: true },

  Orders: { ...thomas, text: 'SO-4140' },
  OrderDetail: { ...thomas, params: { id: 4137 }, text: 'SO-4137' },
  Cart: { ...withCart, text: 'Your cart is empty', offline: true },
  SalesDocs: { ...thomas, params: { type: 'quotation' }, text: 'WQ-1044' },
  SalesDocDetail: {
    ...thomas,
    params: { type: 'quotation', id: 880_002 },
    text: 'Ring size 54, please.',
  },
  SalesDocBuilder: {
    ...thomas,
    params: { type: 'po', items: [RING] },
    text: 'RG-1001',
    offline: true,
  },
  MyDocuments: { ...anaya, params: {}, text: 'Quotation · QO-' },

  BusinessHub: { ...anaya, text: 'Mehta & Daughters Jewellers', offline: 'Stock & prices' },
  BizSummary: { ...anaya, text: 'INV-' },
  BizInvoices: { ...anaya, text: 'INV-' },
  BizReports: { ...anaya, text: 'Avg invoice' },
  BizProfile: { ...anaya, text: 'Mehta & Daughters Jewellers' },
  BizTeam: { ...anaya, text: 'Rohan Desai' },
  BizLinesheet: { ...anaya, text: 'VR-147' },
  BizRequests: { ...anaya, params: {}, text: 'Our designer is drawing' },
  BizProduction: { ...anaya, text: 'Job J-' },
  BizOrderStatus: { ...anaya, text: 'pieces ordered' },
  BizMemo: { ...anaya, text: 'Longest out' },
  BizShipments: { ...anaya, text: 'INV-' },
  BizCertificates: { ...anaya, text: 'lab reports' },
  BizMetal: { ...anaya, text: 'Fine gold delivered to you' },
  BizDocs: { ...anaya, params: {}, text: 'INV-' },

  MyRequests: { ...anaya, params: {}, text: 'Twelve pairs of studs' },
  TalkToUs: { ...thomas, text: 'Support Chat', offline: true },
  MyOutstanding: { ...anaya, text: 'INV-' },
  ForYou: { ...anaya, text: 'AED51,689' },
  Appointments: { ...vikram, text: 'Mumbai Trade Week' },
  Tasks: { ...vikram, text: 'Count the stand before closing' },
  Activity: { ...vikram, text: 'Layla Haddad' },
  ClientChat: { ...anaya, params: {}, text: 'Valid for 30 days' },
  VoiceCommand: { ...vikram, text: 'Speak a command', offline: true },

  Exhibition: { ...vikram, text: 'Scan or search the catalog', offline: true },
  ExhibitionDoc: { ...anaya, params: { id: 701 }, text: 'Nocturne Solitaire Pendant' },
  ScanTag: { ...vikram, text: 'Quick Scan', offline: true },
  ItemCertificates: { ...vikram, params: { item: { id: 1085 } }, text: '1 certificate' },
  CertifiedStones: { ...vikram, text: 'VR-116' },
  ImageCatalogue: { ...vikram, params: { q: 'ring' }, text: 'VR-139' },
  Proforma: { ...register, text: 'Preziosi Dal Lago' },
  ProformaInvoice: { ...register, params: { id: 4102 }, text: 'Bijouterie Rochat' },
  ProformaPreview: {
    ...register,
    params: { draft: { cliente_id: 1, customer_name: 'Gioielleria Bellandi', items: [RING] } },
    text: 'RG-1001',
    offline: true,
  },
  Stock: { ...register, params: {}, text: 'Diamond Mangalsutra' },

  PdfViewer: {
    ...thomas,
    params: { url: '{shop}/api/custapp/my-quotations/880002/pdf?token={token}' },
    text: 'Document pages',
  },
  ReportView: {
    ...anaya,
    params: { url: '{shop}/api/reports/stock' },
    text: 'Open report externally',
    offline: true,
  },

  HrmPortal: portal,
  ErpPortal: { ...portal, params: {} },
  RiderPortal: portal,
  OnboardingPortal: portal,
};

/** The main screen's tabs but Home, and the screens that differ by user or edition. */
const VARIANTS: Record<string, Row & { route: RouteName; params?: object }> = {
  'Main-shop-trade': { ...anaya, ...tab('shop'), text: 'VR-147' },
  'Main-shop': { ...thomas, ...tab('shop'), text: 'AED3,490' },
  'Main-search': { ...thomas, ...tab('search'), text: 'Bangles', offline: 'Popular' },
  'Main-wishlist-trade': { ...anaya, ...tab('wishlist'), text: 'VR-147' },
  'Main-wishlist': { ...thomas, ...tab('wishlist'), text: 'Ideas for June' },
  'Main-wishlist-saved': { ...withCart, ...tab('wishlist'), text: 'Saved pieces' },
  'Main-orders': { ...thomas, ...tab('orders'), text: 'SO-4140' },
  'Main-cart': { ...withCart, ...tab('cart'), text: 'Your cart is empty', offline: true },
  'Main-account': {
    ...anaya,
    ...tab('account'),
    text: 'Invoice INV-',
  },
  'Main-more': { ...vikram, ...tab('more'), text: 'Vikram Shah', offline: true },
  'Main-exhibition': { ...thomas, ...tab('exhibition'), text: 'Bangkok Gem Days' },
  'Main-home-staff': {
    ...vikram,
    ...tab('home'),
    text: 'My Activity',
    offline: 'Shop by Category',
  },
  'Main-home-halcyra': {
    ...register,
    ...tab('home'),
    text: 'My Activity',
    offline: 'Shop by Category',
  },
  'Main-exhibition-halcyra': {
    ...register,
    ...tab('exhibition'),
    text: 'Generate Proforma Invoice',
    offline: true,
  },
  'Exhibition-halcyra': {
    ...register,
    route: 'Exhibition',
    text: 'Select or add a customer',
    offline: true,
  },
  'ClientChat-assistant': {
    ...anaya,
    route: 'ClientChat',
    params: { ai: true },
    text: 'Instant answers from the store',
    offline: true,
  },
};

/**
 * Spread into a variant, `tab('shop')` adds `route: 'Main'` and `params: { tab: 'shop' }`.
 * `VARIANTS` calls it further up, which works because function declarations are hoisted. The key
 * is a plain string, so `tsc` doesn't notice a mistyped tab.
 */
function tab(key: string) {
  // Without `as const`, the route would widen to `string` and no longer fit `RouteName`.
  return { route: 'Main', params: { tab: key } } as const;
}

/**
 * A row with its name and route, as the sweep takes it. Several screens can share a route:
 * "Main-shop" and "Main-orders" both open Main and differ in their params.
 */
export interface Screen extends Row {
  /** Unique, and fit for a file name. */
  name: string;
  /**
   * Sent as `screen` in the notification that opens it. The name serves for titles, for the
   * `SCREENS` filter and for picking the shop tab in the trials.
   */
  route: RouteName;
  /** Read them with `paramsOf`. */
  params?: object;
}

/**
 * The routes come first, then the variants, each in the order written above. A variant's key must
 * differ from all route names, because `name` has to be unique. Variants bring their own `route`,
 * while for the others the key is the route.
 */
export const SCREENS: Screen[] = [
  ...Object.entries(ROUTES).map(([name, row]) => ({ ...row, name, route: name as RouteName })),
  ...Object.entries(VARIANTS).map(([name, row]) => ({ ...row, name })),
];

/** A screen's params, with the shop's URL for `{shop}` and its user's token for `{token}`. */
export const paramsOf = (
  { params = {} }: Screen,
  shopUrl: string,
  token: string,
): Record<string, unknown> =>
  JSON.parse(JSON.stringify(params).replaceAll('{shop}', shopUrl).replaceAll('{token}', token));
