/**
 * How customers use the app, recorded only with their consent. This is the part that pages call;
 * the tracker behind it is loaded once the first page is up, and catches up on what it missed.
 */
import { APP_KEY, APP_MODE } from '@/config';
import { deviceStorage } from '@/platform/deviceStorage';

import type { EventFields } from './events';
import { newId } from './ids';

type Tracker = typeof import('./tracker');

/** What analytics needs of the server clients, which lie above it. */
export interface AnalyticsConnection {
  /** The storefront credential held in memory. */
  token(): string | null;
  /** The business portal's site, which collects the events. */
  origin(): string;
}

const ENABLED = APP_MODE === 'storefront' && !/-(erp|hrms|rider)$/i.test(APP_KEY);
const AFTER_FIRST_PAGE = 1000;
const MOST_EARLY_CALLS = 200;

let connection: AnalyticsConnection = { token: () => null, origin: () => '' };
let credentialRead = false;
let tracker: Tracker | null = null;
let loading: Promise<Tracker> | null = null;
let early: ((tracker: Tracker) => void)[] = [];

export function connectAnalytics(to: AnalyticsConnection): void {
  connection = to;
}

function load(): Promise<Tracker> {
  loading ??= loadTracker();
  // In a browser it comes over the network, and may have to be asked for again.
  loading.catch(() => (loading = null));
  return loading;
}

async function loadTracker(): Promise<Tracker> {
  const loaded = await import('./tracker');
  await loaded.startTracker({
    // Before the stored credential has been read, nobody knows whether somebody is signed in.
    token: () => connection.token() ?? (credentialRead ? null : undefined),
    origin: () => connection.origin(),
  });
  tracker = loaded;
  for (const call of early) call(loaded);
  early = [];
  return loaded;
}

/** Does it now, or as soon as the tracker is there. */
export function whenReady(call: (tracker: Tracker) => void): void {
  if (!ENABLED) return;
  if (tracker) call(tracker);
  else if (early.length < MOST_EARLY_CALLS) early.push(call);
}

export function startTracking(): void {
  if (ENABLED && !loading) setTimeout(() => void load().catch(() => {}), AFTER_FIRST_PAGE);
}

/** To be told once the stored credential has been read, and whenever it is set or cleared. */
export function accountChanged(): void {
  credentialRead = true;
  tracker?.checkAccount();
}

export function trackScreen(name: string, params?: object | null): void {
  whenReady((ready) => ready.showScreen(name, params));
}

/** The new event's id; null when nothing has been recorded by now. */
export function track(name: string, fields: EventFields = {}): string | null {
  let id: string | null = null;
  whenReady((ready) => {
    id = ready.record(name, fields);
  });
  return id;
}

export interface SearchOutcome {
  trigger?: string;
  resultCount?: number;
  responseMs?: number;
  scope?: string;
}

/** Answers the id that ties later events to this search. */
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

export async function setConsent(on: boolean): Promise<void> {
  await deviceStorage.usageConsent.write(on ? 'granted' : 'denied');
  if (ENABLED)
    await load().then(
      (ready) => ready.changeConsent(on),
      () => {},
    );
}

export { newId, newId as newCorrelationId };
