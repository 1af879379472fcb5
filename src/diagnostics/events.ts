/** The shape of an analytics event. */
import { APP_KEY } from '@/config';
import { installedVersion } from '@/platform/appInfo';

import { newId } from './ids';
import { cleanProps } from './queue';

type Id = string | number | null;

export interface EventFields {
  module?: string;
  element_id?: Id;
  entity_type?: string;
  entity_id?: Id;
  product_id?: Id;
  quotation_id?: Id;
  order_id?: Id;
  conversation_id?: Id;
  outcome?: string;
  correlation_id?: string;
  /** Filtered by `cleanProps`. */
  props?: Record<string, unknown>;
}

/**
 * The optional fields that `makeEvent` copies to the top level of an event; anything else a caller
 * wants to send goes into `props`.
 */
const IDENTIFIERS = [
  'module',
  'element_id',
  'entity_type',
  'entity_id',
  'product_id',
  'quotation_id',
  'order_id',
  'conversation_id',
  'outcome',
  'correlation_id',
] as const;

/**
 * The index signature holds the context, the app details and whichever optional fields were filled
 * in.
 */
export interface AnalyticsEvent {
  event_id: string;
  name: string;
  ts: number;
  [field: string]: unknown;
}

/** The user, session and screen at the time of the event. */
interface EventContext {
  anonymous_id: string;
  session_id: string | null;
  view_id: string | null;
  route: string | null;
}

/**
 * Stamps a new id and the current time on the event, so call it when the event happens, not when
 * it is sent.
 */
export function makeEvent(
  name: string,
  fields: EventFields,
  context: EventContext,
): AnalyticsEvent {
  const event: AnalyticsEvent = {
    event_id: newId(),
    name,
    v: 2,
    ts: Date.now(),
    platform: 'customer_app',
    env: 'production',
    ...context,
    consent: 'granted',
    app_version: `${installedVersion || '0'}/${APP_KEY || 'app'}`.slice(0, 30),
  };
  for (const field of IDENTIFIERS) {
    const value = fields[field];
    // Null and empty values are left out, but 0 is kept and becomes '0'. Values are sent as text
    // of at most 60 characters.
    if (value != null && value !== '') event[field] = String(value).slice(0, 60);
  }
  const props = cleanProps(fields.props);
  // `props` is omitted when nothing is left after filtering.
  if (Object.keys(props).length) event.props = props;
  return event;
}

/**
 * Each line of names but the last ends with a space; without it, two names would run together and
 * neither screen would be tracked.
 */
const TRACKED_SCREENS = new Set(
  (
    'Main EditProfile ChangePassword DeleteAccount Product ProductClassic Cart Search ProductList ' +
    'Categories Exhibition ItemCertificates ScanTag CertifiedStones ImageCatalogue TalkToUs ' +
    'Appointments MyRequests MyOutstanding ForYou Activity Stock NotificationSettings AccountHub ' +
    'ExhibitionDoc Contact ReferEarn Emi MyDocuments Rewards Notifications Compare Addresses ' +
    'BusinessHub BizReports BizCertificates BizRequests Page Exhibitions OrderDetail ReportView ' +
    'LoginHistory ClientChat PieceDetail BizStock BizOrderStatus BizDocs BizMoney BizProfile Login ' +
    'Signup Forgot PdfViewer'
  ).split(' '),
);

/** The route that a screen is recorded under (one per main tab); null if it isn't tracked. */
export function routeOf(name: string, params?: object | null): string | null {
  if (!TRACKED_SCREENS.has(name)) return null;
  const { tab, initialTab } = (params ?? {}) as { tab?: unknown; initialTab?: unknown };
  // `tab` wins over `initialTab`, and empty or non-text values are passed over: { tab: '',
  // initialTab: 'Home' } gives 'Main/Home'.
  const activeTab = [tab, initialTab].find((value) => value && typeof value === 'string');
  // Tabs matter for `Main` only; without a usable one the route is plain 'Main'.
  return name === 'Main' && activeTab ? `Main/${String(activeTab).slice(0, 30)}` : name;
}

/** Distinguishes accounts without storing the token. */
export function accountHash(token: string | null): string {
  if (!token) return '';
  let hash = 5381;
  for (let i = 0; i < token.length; i += 1) {
    // `Math.imul` keeps the product within 32 bits and `>>> 0` makes it unsigned, so the text has
    // no minus sign. For 'a': 5381 * 33 = 177573, XOR 97 = 177604, which is '3t1g' in base 36.
    hash = (Math.imul(hash, 33) ^ token.charCodeAt(i)) >>> 0;
  }
  return hash.toString(36);
}
