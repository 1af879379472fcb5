/** The business screens, and which users see them. */
import { featureOn, type BizContext } from '@/context/portal/bizContext';
import type { IconName } from '@/ui/Icon';
import type { RouteName, RouteParams } from '@/ui/navigation/routeTypes';

/** In the order in which they are listed. */
export const BIZ_GROUPS = ['Overview', 'My business', 'Orders & enquiries'] as const;

/**
 * One entry of the menu: where it leads, how it reads, and the conditions under which
 * `pageAllowed` shows it.
 */
export interface BizPageEntry {
  /** Also the key of its switch in the firm's configuration. */
  key: string;
  /**
   * Several entries may share a route; `params` then says which list to open.
   */
  route: RouteName;
  params?: RouteParams['BizDocs'];
  /**
   * Must be unique within its group, because `MenuGroup` uses it as the row's key.
   */
  label: string;
  sub: string;
  icon: IconName;
  /**
   * Typed from `BIZ_GROUPS`, so a misspelt group fails to compile instead of making the page
   * vanish from the menu.
   */
  group: (typeof BIZ_GROUPS)[number];
  /** The portal features behind it; it is hidden when all of them are off. */
  web: readonly string[];
  /** Omitted: every role. */
  roles?: readonly string[];
}

/**
 * Not the same as leaving `roles` out: a user with a role outside these three is refused here, but
 * passes on a page without `roles`.
 */
const ALL_ROLES = ['owner', 'buyer', 'accounts'];
const BUYING_ROLES = ['owner', 'buyer'];

/**
 * The order here is the order of the rows within a group, not of the groups: 'stock' comes after
 * 'team' here, yet its group is listed first. The first permitted entry is also where a recent
 * document leads if its own page is hidden. The keys 'summary', 'orders' and 'purchase_orders' are
 * looked up by name in the account menu, the recent documents and `recentDocuments`, so renaming
 * one here means renaming it there too.
 */
export const BIZ_PAGES: readonly BizPageEntry[] = [
  {
    key: 'summary',
    route: 'BizSummary',
    label: 'Account summary',
    sub: 'Open bills, ageing, ledger, payment proof, purchases',
    icon: 'pie-chart-outline',
    group: 'My business',
    web: ['invoices', 'payment', 'reports'],
    roles: ALL_ROLES,
  },
  {
    key: 'order_status',
    route: 'BizOrderStatus',
    label: 'Orders & production',
    sub: 'Order status, dispatch, production and CAD approvals',
    icon: 'car-outline',
    group: 'My business',
    web: ['order_status', 'production', 'cad'],
    roles: BUYING_ROLES,
  },
  {
    key: 'memo',
    route: 'BizMemo',
    label: 'Memo goods',
    sub: 'Pieces with you on approval',
    icon: 'albums-outline',
    group: 'My business',
    web: ['memo'],
    roles: BUYING_ROLES,
  },
  {
    key: 'requests',
    route: 'BizRequests',
    label: 'Requests',
    sub: 'Custom order, reorder, repair, return, holds',
    icon: 'chatbox-ellipses-outline',
    group: 'My business',
    web: ['custom_order', 'reorder', 'repair', 'return', 'hold'],
    roles: BUYING_ROLES,
  },
  {
    key: 'metal',
    route: 'BizMetal',
    label: 'Metal & rates',
    sub: 'Live rates and fine gold with you',
    icon: 'trending-up-outline',
    group: 'My business',
    web: ['metal'],
    roles: ALL_ROLES,
  },
  {
    key: 'shipments',
    route: 'BizShipments',
    label: 'Shipments',
    sub: 'Dispatches and tracking',
    icon: 'airplane-outline',
    group: 'My business',
    web: ['shipments'],
  },
  {
    key: 'certificates',
    route: 'BizCertificates',
    label: 'Certificates',
    sub: 'Lab reports of stones you bought',
    icon: 'ribbon-outline',
    group: 'My business',
    web: ['certificates'],
  },
  {
    key: 'reports',
    route: 'BizReports',
    label: 'Reports',
    sub: 'What you bought, by month and category',
    icon: 'bar-chart-outline',
    group: 'My business',
    web: ['reports'],
  },
  {
    key: 'linesheet',
    route: 'BizLinesheet',
    label: 'Line sheet',
    sub: 'Saved pieces as a price list',
    icon: 'document-text-outline',
    group: 'My business',
    web: ['linesheet'],
    roles: BUYING_ROLES,
  },
  {
    key: 'team',
    route: 'BizTeam',
    label: 'Team',
    sub: 'Buyers and accounts logins',
    icon: 'people-outline',
    group: 'My business',
    web: ['team'],
    roles: ['owner'],
  },
  {
    key: 'stock',
    route: 'BizStock',
    label: 'Stock & prices',
    sub: 'Your private collection and trade prices',
    icon: 'diamond-outline',
    group: 'Overview',
    web: ['stock'],
  },
  {
    key: 'orders',
    route: 'BizDocs',
    params: { type: 'sales' },
    label: 'My orders',
    sub: 'Invoices issued to you',
    icon: 'cube-outline',
    group: 'Orders & enquiries',
    web: ['orders'],
  },
  {
    key: 'quotations',
    route: 'BizDocs',
    params: { type: 'qo' },
    label: 'Quotations',
    sub: 'Quotations from us and your requests',
    icon: 'pricetags-outline',
    group: 'Orders & enquiries',
    web: ['orders'],
  },
  {
    key: 'purchase_orders',
    route: 'BizDocs',
    params: { type: 'po' },
    label: 'Purchase orders',
    sub: 'Your POs with us',
    icon: 'clipboard-outline',
    group: 'Orders & enquiries',
    web: ['orders'],
  },
];

/** Until the context has loaded, only the firm's own switches apply. */
export function pageAllowed(
  { key, web, roles }: BizPageEntry,
  context: BizContext | null,
  feat?: ((module: string, key: string) => boolean) | null,
): boolean {
  // Hides the page just on an explicit false. A missing `feat`, or a switch that returns
  // undefined, leaves it visible.
  if (feat?.('business', key) === false) return false;
  if (!context) return true;
  // One feature that is on is enough: 'summary' stays when 'payment' is on and 'invoices' and
  // 'reports' are off. The length check matters because `some` is false for an empty list, which
  // would hide a page that names no features.
  if (web.length && !web.some((feature) => featureOn(context, feature))) return false;
  // A context without a role passes, as does a page without `roles`. With the role 'accounts',
  // 'summary' is shown, 'memo' is hidden because it needs 'owner' or 'buyer', and 'shipments' is
  // shown because it names no roles.
  return !roles || !context.role || roles.includes(context.role);
}
