/*
 * Defines the menu rows as data: what each shows, which key switches it and where it leads.
 * MORE_SECTIONS groups rows under headings for the More tab, and HUB_ROWS is the flat list of the
 * exhibition hub. Three document rows are built once and used in both. Nothing here decides
 * visibility or navigates by itself; Menu.tsx tests the keys and runs the targets.
 */
import type { IconName } from '@/ui/Icon';
import type { useNav } from '@/ui/navigation/nav';

/**
 * useNav may return nothing, so the empty case is taken out here and EntryRow checks for it before
 * calling a target. The hook is imported as a type, which adds no runtime dependency.
 */
type Nav = NonNullable<ReturnType<typeof useNav>>;

/**
 * One line of a menu. A string target goes to the tab switch and a function target gets the
 * navigator, so a tab key in the wrong form isn't caught by this type: any string fits.
 */
export interface MenuEntry {
  /** Names the row in the server's switches and the user's access rights. */
  key: string;
  label: string;
  sub: string;
  icon: IconName;
  /** The key of a tab, or a function that opens a screen. */
  target: string | ((nav: Nav) => void);
}

/**
 * Takes its arguments by position. The first three are all strings, so swapping the label and the
 * subtitle still compiles.
 */
const row = (
  key: string,
  label: string,
  sub: string,
  icon: IconName,
  target: MenuEntry['target'],
): MenuEntry => ({ key, label, sub, icon, target });

/**
 * Used unchanged in both menus, so its key 'proforma' is looked up under the 'more' module in one
 * and under 'exhibition' in the other.
 */
const proforma = row(
  'proforma',
  'Proforma Invoice',
  'Issued fiscal documents',
  'receipt-outline',
  (nav) => nav.navigate('Proforma'),
);

/**
 * Opens the same screen as the purchase orders; the kind parameter tells the two apart. The hub
 * takes a copy of this row under another key.
 */
const quotations = row(
  'quotations',
  'My Quotations',
  'Quotes raised for you',
  'document-text-outline',
  (nav) => nav.navigate('MyDocuments', { kind: 'normalquotation' }),
);

/**
 * Differs from the quotations in its kind, 'normalpo'. The hub copies it under the key 'pos', so
 * an edit to the label or target here shows in both menus.
 */
const purchaseOrders = row(
  'purchase_orders',
  'My Purchase Orders',
  'POs you confirmed',
  'reader-outline',
  (nav) => nav.navigate('MyDocuments', { kind: 'normalpo' }),
);

/**
 * The order here is the order on screen. A key must be unique within its section, where it serves
 * as the React key, and changing one detaches the row from its server switch and access right.
 * 'talk' and 'cart' are also tested by name: MoreScreen relabels the first, and useIsOffered adds
 * a condition to the second.
 */
export const MORE_SECTIONS: readonly { title: string; rows: MenuEntry[] }[] = [
  {
    title: 'Shopping',
    rows: [
      row('collection', 'Collection', 'Browse the full catalogue', 'bag-handle-outline', 'shop'),
      row('categories', 'Categories', 'Shop by category', 'grid-outline', (nav) =>
        nav.navigate('Categories'),
      ),
      row('orders', 'My Orders', 'Order status & history', 'cube-outline', 'orders'),
      row('wishlist', 'Wishlist', 'Items you saved', 'heart-outline', 'wishlist'),
      row('compare', 'Compare', 'Side-by-side comparison', 'git-compare-outline', (nav) =>
        nav.navigate('Compare'),
      ),
      row('cart', 'Cart', 'Your saved product list', 'cart-outline', 'cart'),
    ],
  },
  {
    title: 'Exhibition & Documents',
    rows: [
      row(
        'exhibition',
        'Exhibition',
        'Counter · stock · documents',
        'sparkles-outline',
        'exhibition',
      ),
      row(
        'certified_stones',
        'Certified Stones',
        'Every piece with papers on file',
        'ribbon-outline',
        (nav) => nav.navigate('CertifiedStones'),
      ),
      row(
        'certificates',
        'Item Certificates',
        'Upload & share a piece’s papers',
        'document-attach-outline',
        (nav) => nav.navigate('ItemCertificates'),
      ),
      row(
        'catalogue',
        'Image Catalogue',
        'Share picked pieces as one file',
        'images-outline',
        (nav) => nav.navigate('ImageCatalogue'),
      ),
      proforma,
      quotations,
      purchaseOrders,
      row(
        'outstanding',
        'My Outstanding',
        'Pending bills & payment history',
        'wallet-outline',
        (nav) => nav.navigate('MyOutstanding'),
      ),
    ],
  },
  {
    title: 'Rewards & Offers',
    rows: [
      row('rewards', 'Rewards', 'Points & loyalty', 'medal-outline', (nav) =>
        nav.navigate('Rewards'),
      ),
      row('refer', 'Refer & Earn', 'Invite friends', 'people-outline', (nav) =>
        nav.navigate('ReferEarn'),
      ),
      row('emi', 'EMI', 'Instalment options', 'card-outline', (nav) => nav.navigate('Emi')),
    ],
  },
  {
    title: 'Talk to us',
    rows: [
      row('talk', 'Talk to us', 'Chat, call or visit the boutique', 'chatbubbles-outline', (nav) =>
        nav.navigate('TalkToUs'),
      ),
    ],
  },
  {
    title: 'Account',
    rows: [
      row(
        'account_hub',
        'Profile & Account Settings',
        'Details, addresses, password, preferences',
        'person-circle-outline',
        (nav) => nav.navigate('AccountHub'),
      ),
    ],
  },
];

/**
 * Some keys, such as 'certificates' and 'orders', occur in MORE_SECTIONS too. The feature switch
 * is looked up by module and key, so such a row can be on in one menu and off in the other, but
 * the access right is looked up by key alone and applies to both. The spread copies replace just
 * the key: 'quotations' becomes 'quotes' and 'purchase_orders' becomes 'pos', while label, icon
 * and target stay shared.
 */
export const HUB_ROWS: readonly MenuEntry[] = [
  row(
    'counter',
    'Exhibition Counter',
    'Scan · pick items · raise quote / PO',
    'scan-outline',
    (nav) => nav.navigate('Exhibition'),
  ),
  row(
    'stock',
    'Generate Proforma Invoice',
    'Scan · price · raise the proforma',
    'receipt-outline',
    (nav) => nav.navigate('Exhibition'),
  ),
  row(
    'quickscan',
    'Quick Scan',
    'Tag scan karo · barcode turant dikhega',
    'barcode-outline',
    (nav) => nav.navigate('ScanTag'),
  ),
  row(
    'ask',
    'Ask the showroom',
    'Rates · quotations · arrival times — answers land here',
    'chatbox-ellipses-outline',
    (nav) => nav.navigate('MyRequests'),
  ),
  row('appointments', 'Appointments', 'Shows · schedule · walk-ins', 'calendar-outline', (nav) =>
    nav.navigate('Appointments'),
  ),
  row(
    'certificates',
    'Item Certificates',
    'Scan a piece · upload & share its papers',
    'document-attach-outline',
    (nav) => nav.navigate('ItemCertificates'),
  ),
  row(
    'catalogue',
    'Image Catalogue',
    'Pick pieces · share with or without certificates',
    'images-outline',
    (nav) => nav.navigate('ImageCatalogue'),
  ),
  proforma,
  { ...quotations, key: 'quotes' },
  { ...purchaseOrders, key: 'pos' },
  row('orders', 'My Orders', 'Order status & history', 'bag-check-outline', 'orders'),
  row('wishlist', 'Saved Items', 'Wishlist from the counter', 'heart-outline', 'wishlist'),
];
