/** Delivers in-app notifications to the UI, and holds taps until the router is ready. */
import { createEmitter } from '@/lib/emitter';
import { asNumber, asText } from '@/net/reading';

import type { NotifyItem, PushPayload } from './types';

const emitter = createEmitter<[NotifyItem]>();
/**
 * Holds one item at most; a later push without a subscriber overwrites it.
 */
let pending: NotifyItem | null = null;
let lastId = 0;

/** Shows an in-app notification. With no subscriber, the newest one is held for the first. */
export function pushNotify(notification: {
  title?: unknown;
  body?: unknown;
  screen?: unknown;
  data?: PushPayload;
}): NotifyItem {
  const item: NotifyItem = {
    id: ++lastId,
    title: asText(notification.title) || 'New notification',
    body: asText(notification.body),
    screen: asText(notification.screen),
    data: notification.data ?? {},
  };
  if (emitter.hasListeners()) emitter.emit(item);
  else pending = item;
  return item;
}

export function onNotify(listener: (item: NotifyItem) => void): () => void {
  // Subscribing must come before the replay, or the new listener would miss it. `pending` is
  // cleared before emitting, so a listener that subscribes another during the replay doesn't start
  // a second one.
  const unsubscribe = emitter.subscribe(listener);
  const missed = pending;
  pending = null;
  if (missed) emitter.emit(missed);
  return unsubscribe;
}

// ---- Notification taps, parked until the router can handle them ----

export interface ParkedTap {
  screen: string;
  data: PushPayload;
  at: number;
}

const TAP_TTL_MS = 120_000;
let parked: ParkedTap | null = null;

/**
 * The limit is inclusive: a tap aged exactly 120,000 ms still counts, one millisecond more and it
 * doesn't.
 */
const isFresh = (tap: ParkedTap | null) => tap !== null && Date.now() - tap.at <= TAP_TTL_MS;

/**
 * There is one slot, so a new tap replaces an earlier one that wasn't taken.
 */
export function parkTap(screen: unknown, data?: PushPayload): void {
  parked = { screen: asText(screen), data: data ?? {}, at: Date.now() };
}

/**
 * Empties the slot even when the tap has expired, so a second call returns null either way.
 */
export function takeTap(): ParkedTap | null {
  const tap = parked;
  parked = null;
  return isFresh(tap) ? tap : null;
}

/**
 * Leaves the tap in place, so it can still expire between this check and `takeTap()`.
 */
export const hasTap = () => isFresh(parked);

// ---- Staff portal notifications name their screen by alias ----

const ERP_SCREEN_ALIASES: Record<string, string[]> = {
  TeamChat: ['erpteamchat', 'teamchat', 'chat', 'clients'],
  Dashboard: [
    'sticky',
    'stickynotes',
    'dashboard',
    'ai-scraping',
    'aiscraping',
    'notifications',
    'today',
    'digest',
  ],
  Requests: ['requests'],
  Customer360: ['customer360'],
  Tasks: ['tasks'],
  BugCenter: ['bugcenter', 'bugs'],
  RequirementCenter: ['requirementcenter', 'requirements'],
};

/**
 * A Map, unlike a plain object, finds nothing for inherited names such as 'constructor', and the
 * key here comes from the payload.
 */
const PANELS = new Map([
  ['sticky', 'sticky'],
  ['stickynotes', 'sticky'],
  ['today', 'today'],
  ['digest', 'today'],
]);

/** The staff screen that a notification points to; empty when there is none. */
export function erpTarget(screen: unknown, data: PushPayload = {}): string {
  // The explicit screen wins over the one in the payload. The name is lowered, so aliases must be
  // written in lower case: 'TeamChat ' is found as 'teamchat' once trimmed.
  const name = (asText(screen) || asText(data.screen)).toLowerCase();
  // The payload's type is checked before the aliases, so a customer request opens Requests even
  // when its screen is 'Product'.
  if (data.type === 'customer_request') return 'Requests';
  if (data.type === 'uptime' || name === 'siteuptime') return 'SiteUptime';
  if (data.type === 'expense' || name === 'expenses') {
    // A claim takes precedence over an advance. An id that is missing or reads as zero leads on to
    // the next choice, and finally to the expense home.
    if (asNumber(data.claim_id)) return 'ExpenseClaimDetail';
    return asNumber(data.advance_id) ? 'ExpenseAdvanceDetail' : 'ExpenseHome';
  }
  const screens = Object.entries(ERP_SCREEN_ALIASES);
  return screens.find(([, aliases]) => aliases.includes(name.trim()))?.[0] ?? '';
}

/** The route params for that screen. */
export function erpParams(target: string, data: PushPayload = {}): Record<string, unknown> {
  // The timestamp makes a screen that is already open reload.
  const now = { _t: Date.now() };
  switch (target) {
    case 'TeamChat': {
      // `??` passes over only null and undefined, so `convId` is used just when `conversation_id`
      // is absent or null.
      const openConvId = asNumber(data.conversation_id ?? data.convId);
      return openConvId ? { openConvId } : {};
    }
    case 'Requests':
      return { requestId: data.request_id };
    case 'Customer360': {
      const id = asNumber(data.ledger_id);
      return id ? { id, ...now } : {};
    }
    case 'ExpenseClaimDetail':
      return { id: asNumber(data.claim_id) };
    case 'ExpenseAdvanceDetail':
      return { id: asNumber(data.advance_id) };
    case 'BugCenter':
    case 'RequirementCenter':
      return { bugId: asNumber(data.bug_id) };
    case 'Dashboard': {
      // The panel depends on the payload's screen, since several aliases share the Dashboard
      // target: 'Digest ' selects 'today'. Without a named panel, `kind` decides between 'sticky'
      // and 'activity'.
      const named = PANELS.get(asText(data.screen).trim().toLowerCase());
      return { panel: named ?? (data.kind === 'sticky' ? 'sticky' : 'activity'), ...now };
    }
    default:
      return {};
  }
}
