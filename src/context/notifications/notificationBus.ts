/** Notices on their way to the page: those that came in while the app is open, and taps that wait. */
import { asNumber, asText } from '@/net/reading';

import type { NotifyItem, PushPayload } from '../types';

type Listener = (notice: NotifyItem) => void;

const listeners: Listener[] = [];
let waiting: NotifyItem | null = null;
let count = 0;

function tell(listener: Listener, notice: NotifyItem) {
  try {
    listener(notice);
  } catch {
    // The other listeners still hear of it.
  }
}

/** Shows a notice inside the app. While nobody listens, the newest one waits. */
export function pushNotify(notice: {
  title?: unknown;
  body?: unknown;
  screen?: unknown;
  data?: PushPayload;
}): NotifyItem {
  const item: NotifyItem = {
    id: ++count,
    title: asText(notice.title) || 'New notification',
    body: asText(notice.body),
    screen: asText(notice.screen),
    data: notice.data ?? {},
  };
  if (!listeners.length) waiting = item;
  for (const listener of [...listeners]) tell(listener, item);
  return item;
}

export function onNotify(listener: Listener): () => void {
  listeners.push(listener);
  const missed = waiting;
  waiting = null;
  if (missed) tell(listener, missed);
  return () => {
    const others = listeners.filter((other) => other !== listener);
    listeners.splice(0, listeners.length, ...others);
  };
}

// ---- A tap on a notice, until the router can take it ----

export interface ParkedTap {
  screen: string;
  data: PushPayload;
  at: number;
}

const TAP_LIFE = 120_000;
let parked: ParkedTap | null = null;

const isFresh = (tap: ParkedTap | null) => tap !== null && Date.now() - tap.at <= TAP_LIFE;

export function parkTap(screen: unknown, data?: PushPayload): void {
  parked = { screen: asText(screen), data: data ?? {}, at: Date.now() };
}

export function takeTap(): ParkedTap | null {
  const tap = parked;
  parked = null;
  return isFresh(tap) ? tap : null;
}

export const hasTap = () => isFresh(parked);

// ---- Notices for the staff portal name its pages by alias ----

const ERP_PAGES: Record<string, string[]> = {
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

const PANELS = new Map([
  ['sticky', 'sticky'],
  ['stickynotes', 'sticky'],
  ['today', 'today'],
  ['digest', 'today'],
]);

/** The staff page that a notice means; empty when it means none. */
export function erpTarget(screen: unknown, data: PushPayload = {}): string {
  const name = (asText(screen) || asText(data.screen)).toLowerCase();
  if (data.type === 'customer_request') return 'Requests';
  if (data.type === 'uptime' || name === 'siteuptime') return 'SiteUptime';
  if (data.type === 'expense' || name === 'expenses') {
    if (asNumber(data.claim_id)) return 'ExpenseClaimDetail';
    return asNumber(data.advance_id) ? 'ExpenseAdvanceDetail' : 'ExpenseHome';
  }
  const pages = Object.entries(ERP_PAGES);
  return pages.find(([, aliases]) => aliases.includes(name.trim()))?.[0] ?? '';
}

/** What that page needs to know to show what the notice is about. */
export function erpParams(target: string, data: PushPayload = {}): Record<string, unknown> {
  // The time makes the page look again, though it may be open already.
  const now = { _t: Date.now() };
  switch (target) {
    case 'TeamChat': {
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
      const named = PANELS.get(asText(data.screen).trim().toLowerCase());
      return { panel: named ?? (data.kind === 'sticky' ? 'sticky' : 'activity'), ...now };
    }
    default:
      return {};
  }
}
