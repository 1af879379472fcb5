/** User groups and per-user overrides, and what they let each user open. */
import type { Customer } from '../data/people';
import { shopData, type ShopState } from '../state';

/**
 * Groups and overrides refer to a screen by `key`; `label` is passed on for display and decides
 * nothing.
 */
interface Screen {
  key: string;
  label: string;
  /** Feature flags ("module.key") that are switched off with it, besides its menu rows. */
  flags: string[];
}

/**
 * A screen named without flags gets an empty array, so readers of `flags` need no check for
 * undefined.
 */
const screen = (key: string, label: string, ...flags: string[]): Screen => ({ key, label, flags });

const SECTIONS = [
  {
    key: 'shopping',
    label: 'Shopping',
    screens: [
      screen('categories', 'Categories'),
      screen('compare', 'Compare'),
      screen('foryou', 'For you', 'account.foryou'),
      screen('clientchat', 'Chat with the showroom'),
    ],
  },
  {
    key: 'documents',
    label: 'Orders & documents',
    screens: [
      screen('business_portal', 'Business portal', 'account.business_portal'),
      screen('quotations', 'My Quotations', 'account.quotation', 'exhibition.quotes'),
      screen('purchase_orders', 'My Purchase Orders', 'account.purchase_order', 'exhibition.pos'),
      screen('outstanding', 'My Outstanding', 'account.outstanding', 'account.account_summary'),
    ],
  },
  {
    key: 'exhibition',
    label: 'Exhibition',
    screens: [
      screen('counter', 'Exhibition Counter', 'exhibition.stock', 'exhibition.quickscan'),
      screen('appointments', 'Appointments'),
      screen('certificates', 'Item Certificates'),
      screen('catalogue', 'Image Catalogue'),
      screen('proforma', 'Proforma Invoice'),
    ],
  },
  {
    key: 'loyalty',
    label: 'Rewards & offers',
    screens: [screen('rewards', 'Rewards'), screen('refer', 'Refer & Earn'), screen('emi', 'EMI')],
  },
];

/**
 * Flattened once, so key lists and closed screens keep the order of the sections.
 */
const SCREENS = SECTIONS.flatMap(({ screens }) => screens);
export const SCREEN_KEYS = SCREENS.map(({ key }) => key);
/**
 * Filters the full list, so a misspelt key removes nothing and raises no error.
 */
const without = (...keys: string[]) => SCREEN_KEYS.filter((key) => !keys.includes(key));
/** Without the staff tools, whose endpoints refuse customers. */
const WITHOUT_GROUP = without('counter', 'appointments', 'certificates', 'catalogue', 'proforma');

/**
 * A user id that is missing from `members` has no group. User 122 shows an override at work: group
 * 1 includes `refer` and `emi`, but both are forced off for this user.
 */
export const rightsOf = shopData(() => ({
  groups: [
    { id: 1, name: 'Trade partners', screens: WITHOUT_GROUP },
    {
      id: 2,
      name: 'Private clients',
      screens: ['categories', 'compare', 'foryou', 'clientchat', 'rewards', 'refer', 'emi'],
    },
    { id: 3, name: 'Showroom team', screens: without('rewards', 'refer', 'emi') },
  ],
  /** Group ids by user id. */
  members: new Map([
    [101, 1],
    [103, 2],
    [104, 3],
    [105, 1],
    [121, 1],
    [122, 1],
  ]),
  /** The screens forced on or off, by user id. */
  overrides: new Map<number, Record<string, boolean>>([[122, { refer: false, emi: false }]]),
}));

/**
 * For a user without a group, `members.get` gives undefined, which matches no group id. The result
 * is then undefined, and `grantOf` uses `WITHOUT_GROUP` in its place.
 */
export function groupOf(shop: ShopState, { id }: Customer) {
  const { groups, members } = rightsOf(shop);
  return groups.find((group) => group.id === members.get(id));
}

/**
 * Decides in three layers: an administrator has every screen, then an override counts, then the
 * group. For user 122 and `refer`, `from_group` is true and `manual` is false, so the screen is
 * closed unless the user is an administrator.
 */
function grantOf(shop: ShopState, user: Customer, key: string) {
  // Null means that there is no override. It must stay distinct from false, which means forced
  // off.
  const manual = rightsOf(shop).overrides.get(user.id)?.[key] ?? null;
  const from_group = (groupOf(shop, user)?.screens ?? WITHOUT_GROUP).includes(key);
  // `??` lets a false override stand; with `||` a screen that was forced off would fall back to
  // the group and open again.
  return { manual, from_group, enabled: !!user.admin || (manual ?? from_group) };
}

/** Whether the user is staff with one of these screens; administrators have them all. */
export const isStaff = (shop: ShopState, user: Customer, ...tools: string[]) =>
  !!user.admin || tools.some((key) => grantOf(shop, user, key).enabled);

/**
 * Each screen is rebuilt without its `flags`. `manual` and `from_group` go along with `enabled`,
 * so the reader can tell a forced setting from an inherited one.
 */
export const screensRecord = (shop: ShopState, user: Customer) => ({
  is_admin: !!user.admin,
  groups: SECTIONS.map((section) => ({
    ...section,
    screens: section.screens.map(({ key, label }) => ({ key, label, ...grantOf(shop, user, key) })),
  })),
});

/**
 * Returns whole `Screen` objects, so the caller has the flags to switch off as well as the keys.
 */
export const closedScreens = (shop: ShopState, user: Customer) =>
  SCREENS.filter(({ key }) => !grantOf(shop, user, key).enabled);
