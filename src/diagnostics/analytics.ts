/**
 * Usage analytics, recorded only with consent. This is the API that screens call; the tracker is
 * loaded lazily after the first screen, and earlier calls are replayed.
 */
import { APP_KEY, APP_MODE } from '@/config';
import { onBackground, onForeground } from '@/platform/appState';
import { deviceStorage } from '@/platform/deviceStorage';

import type { EventFields } from './events';
import { newId } from './ids';

type Tracker = typeof import('./tracker');

/** Injected by the API clients, which this layer may not import. */
interface AnalyticsConnection {
  /** The in-memory storefront token. */
  token(): string | null;
  /** The business portal's origin, which collects the events. */
  origin(): string;
}

const ENABLED = APP_MODE === 'storefront' && !/-(erp|hrms|rider)$/i.test(APP_KEY);
const LOAD_DELAY_MS = 1000;
const MAX_PENDING_CALLS = 200;

let connection: AnalyticsConnection = { token: () => null, origin: () => '' };
let tokenLoaded = false;
let tracker: Tracker | null = null;
let loading: Promise<Tracker> | null = null;
let pendingCalls: ((tracker: Tracker) => void)[] = [];

export function connectAnalytics(next: AnalyticsConnection): void {
  connection = next;
}

function load(): Promise<Tracker> {
  loading ??= loadTracker();
  // On the web the chunk can fail to download; allow a retry.
  loading.catch(() => (loading = null));
  return loading;
}

async function loadTracker(): Promise<Tracker> {
  const loaded = await import('./tracker');
  await loaded.startTracker({
    // Until the persisted token has loaded, the sign-in state is unknown.
    token: () => connection.token() ?? (tokenLoaded ? null : undefined),
    origin: () => connection.origin(),
  });
  tracker = loaded;
  for (const call of pendingCalls) call(loaded);
  pendingCalls = [];
  return loaded;
}

/** Runs `call` now, or once the tracker has loaded. */
export function whenReady(call: (tracker: Tracker) => void): void {
  if (!ENABLED) return;
  if (tracker) call(tracker);
  else if (pendingCalls.length < MAX_PENDING_CALLS) pendingCalls.push(call);
}

export function startTracking(): void {
  if (!ENABLED || loading) return;
  const loadNow = () => void load().catch(() => {});
  setTimeout(loadNow, LOAD_DELAY_MS);

  // Until the tracker listens itself, leaving the app must still end the session.
  let activeSince = Date.now();
  const unsubscribes = [
    onForeground(() => (activeSince = Date.now())),
    onBackground(() => {
      const activeMs = Date.now() - activeSince;
      whenReady((ready) => ready.endEarlyVisit(activeMs));
      loadNow();
    }),
  ];
  whenReady(() => unsubscribes.forEach((unsubscribe) => unsubscribe()));
}

/** Call once the persisted token has loaded, and whenever it is set or cleared. */
export function accountChanged(): void {
  tokenLoaded = true;
  tracker?.checkAccount();
}

export function trackScreen(name: string, params?: object | null): void {
  whenReady((ready) => ready.showScreen(name, params));
}

/** Returns the event's id; null if it wasn't recorded, or not yet. */
export function track(name: string, fields: EventFields = {}): string | null {
  let id: string | null = null;
  whenReady((ready) => {
    id = ready.record(name, fields);
  });
  return id;
}

interface SearchOutcome {
  trigger?: string;
  resultCount?: number;
  responseMs?: number;
  scope?: string;
}

/** Returns the correlation id that links later events to this search. */
export function searchExecuted(query: string, outcome: SearchOutcome = {}): string {
  const correlation_id = newId();
  track('search.executed', {
    module: 'search',
    correlation_id,
    props: {
      query: String(query ?? '').slice(0, 80),
      trigger: outcome.trigger ?? 'submit',
      result_count: outcome.resultCount,
      response_ms: outcome.responseMs,
      zero_result: outcome.resultCount === 0,
      scope: outcome.scope,
    },
  });
  return correlation_id;
}

export async function getConsent(): Promise<boolean> {
  return (await deviceStorage.usageConsent.read()) === 'granted';
}

export async function setConsent(granted: boolean): Promise<void> {
  // The calls that wait for the tracker are replayed first, under the consent they were made with.
  const ready = ENABLED ? await load().catch(() => null) : null;
  if (!ready) pendingCalls = [];
  await deviceStorage.usageConsent.write(granted ? 'granted' : 'denied');
  await ready?.changeConsent(granted);
}

export { newId, newId as newCorrelationId };
