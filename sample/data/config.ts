/*
 * Holds the firms that the shop can appear as, the app configuration they share and the currency
 * rates. A company code goes to firmOf, which looks in FIRMS, then in the JSON files of the
 * editions folder, and settles for Velmora if neither knows it. FIRMS doubles as the cache of
 * those searches, so it grows while the process runs. shopConfig, by contrast, builds a new object
 * on each call, so a change to one result doesn't reach the next.
 */
import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

/**
 * A firm that doesn't use the outside register leaves `register` out; the type has no false.
 */
export interface Firm {
  name: string;
  tagline: string;
  /** The folder of its logo in `assets/brand/`. */
  brand: string;
  /** Its base currency: the figures of the price list are amounts in it. */
  currency: string;
  /** Its counter works on the outside register. */
  register?: true;
}

/**
 * The keys must be in upper case, because firmOf converts the code before it looks here.
 */
const FIRMS: Record<string, Firm> = {
  VELMORA: {
    name: 'Velmora',
    tagline: 'Fine jewellery for the trade',
    brand: 'velmora',
    currency: 'USD',
  },
  QZ: { name: 'Quenza', tagline: 'Diamonds, made to order', brand: 'quenza', currency: 'USD' },
  HLC: {
    name: 'Halcyra',
    tagline: 'Gold, cut and colour',
    brand: 'halcyra',
    currency: 'EUR',
    register: true,
  },
};

/** A firm that has an edition but no entry above. */
function firmOfEdition(ccode: string): Firm | undefined {
  // The path is relative to the working directory, so the process has to start in the folder that
  // contains `editions`. The files are read synchronously, one by one, until a code matches; a
  // missing folder or broken JSON throws.
  for (const file of readdirSync('editions').filter((name) => name.endsWith('.json'))) {
    const edition = JSON.parse(readFileSync(`editions/${file}`, 'utf8')) as Record<string, string>;
    // The code must arrive in upper case, as firmOf passes it. An edition without an erpCcode is
    // passed over.
    if (edition.erpCcode?.toUpperCase() !== ccode) continue;
    // The brand is the name of the folder that holds the icon: "assets/brand/quenza/icon.png"
    // gives "quenza".
    const brand = path.basename(path.dirname(edition.icon ?? ''));
    return { name: edition.name ?? ccode, tagline: 'Fine jewellery', brand, currency: 'USD' };
  }
  return undefined;
}

/** One shop serves every firm. The request's company code selects the firm. */
export function firmOf(ccode = ''): Firm {
  // Halcyra can be given by name as well as by code, so "halcyra" and "hlc" both lead to the HLC
  // entry.
  const code = ccode.toUpperCase() === 'HALCYRA' ? 'HLC' : ccode.toUpperCase();
  // The result is stored under the code, the fallback included, so the edition files are searched
  // once for each code. An edition that is added later isn't noticed for a code that was already
  // asked for, until the process restarts.
  return (FIRMS[code] ??= firmOfEdition(code) ?? FIRMS.VELMORA!);
}

/** The app configuration that all firms share. */
export function shopConfig() {
  // The casts to open records let callers set keys that the literals don't have. `modules`
  // describes more than `enabled` lists: "business", for one, has an entry but isn't enabled. Each
  // tab's key appears in both, which a new tab should keep to.
  return {
    app: {
      login_required: true,
      app_enabled: true,
      maintenance: false,
      force_update: false,
      min_version: '1.0.0',
    } as Record<string, unknown>,
    branding: {} as Record<string, unknown>,
    theme: { mode: 'light', primary_color: '#B8862F', accent_color: '#0B1F1A' },
    settings: {
      support_phone: '+91 22 5550 0140',
      support_email: 'care@house.example',
      company_phone: '+91 22 5550 0100',
      company_email: 'hello@house.example',
      company_address: 'Diamond Court, Bandra Kurla Complex, Mumbai 400051',
      company_website: 'https://house.example',
      company_gstin: '27AAHCV1234M1Z5',
      contact_phone: '+91 22 5550 0140',
    } as Record<string, string>,
    modules: {
      splash: { label: 'Splash', features: {}, config: {} },
      onboarding: {
        label: 'Welcome',
        features: {},
        config: {
          slides: [
            {
              icon: 'diamond',
              title: 'The whole collection',
              subtitle: 'Every piece in stock, with your own prices',
            },
            {
              icon: 'shield',
              title: 'Certified stones',
              subtitle: 'Lab reports at hand with each piece',
            },
            {
              icon: 'headset',
              title: 'Your showroom, close by',
              subtitle: 'Ask, reserve and order from anywhere',
            },
          ],
          footer_badges: ['Hallmarked gold', 'Graded diamonds', 'Insured delivery'],
        },
      },
      login: { label: 'Sign in', features: {}, config: {} },
      signup: { label: 'Sign up', features: {}, config: {} },
      forgot: { label: 'Password', features: {}, config: {} },
      home: { label: 'Home', features: {}, config: {} },
      shop: { label: 'Shop', features: {}, config: {} },
      search: { label: 'Search', features: {}, config: {} },
      categories: { label: 'Categories', features: {}, config: {} },
      product: { label: 'Piece', features: {}, config: {} },
      wishlist: { label: 'Wishlist', features: {}, config: {} },
      orders: { label: 'Orders', features: {}, config: {} },
      account: { label: 'Account', features: {}, config: {} },
      business: { label: 'Business', features: {}, config: {} },
      clientchat: { label: 'Chat', features: {}, config: {} },
      exhibition: { label: 'Exhibition', features: {}, config: {} },
      more: { label: 'More', features: {}, config: {} },
    } as Record<
      string,
      { label: string; features: Record<string, unknown>; config: Record<string, unknown> }
    >,
    enabled: [
      'onboarding',
      'home',
      'shop',
      'search',
      'categories',
      'product',
      'wishlist',
      'orders',
      'account',
      'clientchat',
      'exhibition',
      'more',
    ],
    // The dock has room for three tabs beside the contact button. The others are under "More".
    tabs: [
      { key: 'home', label: 'Home' },
      { key: 'shop', label: 'Shop' },
      { key: 'more', label: 'More' },
      { key: 'wishlist', label: 'Wishlist' },
      { key: 'account', label: 'Account' },
      { key: 'orders', label: 'Orders' },
      { key: 'exhibition', label: 'Exhibition' },
    ],
    push: { enabled: true, sound: true, ask_on_launch: false } as Record<string, unknown>,
    commerce: { flags: {} as Record<string, unknown> },
  };
}

/** What one unit is worth in rupees. */
export const CURRENCIES = [
  { name: 'USD', symbol: '$', exchange_rate: 86.4 },
  { name: 'INR', symbol: '₹', exchange_rate: 1 },
  { name: 'EUR', symbol: '€', exchange_rate: 97.2 },
  { name: 'GBP', symbol: '£', exchange_rate: 113.5 },
  { name: 'AED', symbol: 'AED', exchange_rate: 23.52 },
  { name: 'THB', symbol: '฿', exchange_rate: 2.62 },
];
