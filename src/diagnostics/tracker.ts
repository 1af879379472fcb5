/**
 * Tracks sessions and views. Nothing is recorded without the user's consent, or on a screen that
 * isn't tracked.
 */
import { COMPANY_CODE } from '@/config';
import { encodeComponent } from '@/lib/uri';
import { isForeground, onBackground, onForeground } from '@/platform/appState';
import { deviceStorage } from '@/platform/deviceStorage';

import { accountHash, makeEvent, routeOf, type AnalyticsEvent, type EventFields } from './events';
import { newId } from './ids';
import { postEvents } from './post';
import { createOnce, createQueue, QCFG, type SendResult } from './queue';

const SESSION_IDLE_MS = 30 * 60_000;
/**
 * Checked on the 15 s tick, so in steady use a heartbeat covers roughly 30 to 45 s.
 */
const HEARTBEAT_MS = 30_000;
const TICK_MS = 15_000;
const SEND_TIMEOUT_MS = 8000;

/** Injected by the API clients, which this layer may not import. */
interface TrackerConnection {
  /** The storefront token; undefined until the persisted one has loaded. */
  token(): string | null | undefined;
  /** The origin that collects the events. */
  origin(): string;
}

/**
 * Until `startTracker` replaces it, the undefined token makes `checkAccount` return early and the
 * empty origin makes `send` answer `retry`, so events stay queued.
 */
let connection: TrackerConnection = { token: () => undefined, origin: () => '' };
let consent = false;
let anonymousId: string | null = null;
let session: { id: string; last: number } | null = null;
let route: string | null = null;
let view: string | null = null;
/** When the current foreground period began; 0 while not counting. */
let activeSince = 0;
let account: { hash: string; token: string | null } | null = null;
const impressions = createOnce();

const queue = createQueue<AnalyticsEvent>({
  storage: deviceStorage.usageQueue,
  // Reads the token when the batch leaves, so a retry uses whatever token is current by then.
  send: (batch) => send(batch, connection.token() ?? null),
});

async function send(batch: readonly AnalyticsEvent[], token: string | null): Promise<SendResult> {
  const origin = connection.origin();
  if (!origin) return 'retry';
  const company = COMPANY_CODE && `?ccode=${encodeComponent(COMPANY_CODE)}`;
  const url = `${origin}/api/activity/collect${company}`;
  const status = await postEvents(url, batch, { timeout: SEND_TIMEOUT_MS, token });
  if (status >= 200 && status < 300) return 'ok';
  // A falsy status, 429 and 5xx keep the batch for later. Another failure, such as 400, drops it,
  // because batches go oldest first and a refused one would hold up the events behind it.
  return !status || status === 429 || status >= 500 ? 'retry' : 'drop';
}

/** Returns the event's id, or null if consent or the current screen rules it out. */
export function record(name: string, fields: EventFields = {}): string | null {
  if (!consent || !anonymousId) return null;
  if (!route && !/^(session|consent|auth)\./.test(name)) return null;
  // Must come before `touchSession`: an account change clears the session, and this event then
  // opens the new one.
  checkAccount();
  if (touchSession()) {
    const tz = Intl.DateTimeFormat().resolvedOptions().timeZone ?? '';
    enqueue('session.start', { props: { lang: 'app', tz } });
  }
  return enqueue(name, fields);
}

/**
 * Takes session, view and route as they stand. `checkAccount` relies on this to file the logout
 * under the session that is ending.
 */
function enqueue(name: string, fields: EventFields = {}): string | null {
  if (!anonymousId) return null;
  const event = makeEvent(name, fields, {
    anonymous_id: anonymousId,
    session_id: session?.id ?? null,
    view_id: view,
    route,
  });
  queue.push(event);
  return event.event_id;
}

/** Every event keeps the session alive. Returns whether a new one began. */
function touchSession(): boolean {
  const now = Date.now();
  const current = session && now - session.last <= SESSION_IDLE_MS ? session.id : null;
  session = { id: current ?? newId(), last: now };
  // Saved so that a restart within half an hour can carry the session on.
  void deviceStorage.usageSession.write(session);
  return !current;
}

const startActiveTimer = () => {
  activeSince = isForeground() ? Date.now() : 0;
};

function recordActiveTime(atEnd = false): void {
  if (!activeSince) return;
  const now = Date.now();
  const active = now - activeSince;
  // Restarting the count here keeps periods from overlapping; the 0 at the end makes a second call
  // record nothing until the timer starts again.
  activeSince = atEnd ? 0 : now;
  recordPeriod(active, atEnd);
}

/** The user left the app before the tracker had loaded. */
export function endEarlyVisit(activeMs: number): void {
  recordPeriod(activeMs, true);
  void queue.flush({ force: true });
}

function recordPeriod(active: number, atEnd: boolean): void {
  if (active < 500) return;
  // The caps limit what one period can claim: a heartbeat of 90,000 ms is recorded as 60,000,
  // while a closing period may count up to an hour.
  if (atEnd) {
    record('session.end', { props: { active_ms: Math.min(active, 3_600_000), reason: 'hidden' } });
  } else {
    record('session.heartbeat', { props: { active_ms: Math.min(active, 60_000) } });
  }
}

export function showScreen(name: string, params?: object | null): void {
  const next = routeOf(name, params);
  if (next === route) return;
  // Runs before `route` and `view` change, so the elapsed time is credited to the screen being
  // left.
  if (view) recordActiveTime();
  const previous = route;
  route = next;
  view = next && newId();
  if (!next) return;
  // Old keys hold an old view id and couldn't match; removing them keeps a long visit from
  // reaching the limit, where the set would be cleared in mid-view.
  impressions.reset();
  const source = previous ? 'spa' : 'landing';
  record('page.view', { props: { prev_route: previous, source, title_key: name.slice(0, 60) } });
}

/** Records each piece at most once per list and view. */
export function recordImpressions(
  list: string,
  pieces: readonly { id: string | number; index: number }[],
): void {
  if (!view) return;
  for (const { id, index } of pieces) {
    if (!impressions.first(`${view}|${list}|${id}`)) continue;
    const props = { list, position: index + 1 };
    record('product.impression', { product_id: id, module: 'catalog', props });
  }
}

/** An account change ends the session and flushes the queue with the previous token. */
export function checkAccount(): void {
  const token = connection.token();
  // Undefined means not loaded yet. Taking it for a sign-out could end a restored session at
  // startup.
  if (token === undefined) return;
  const previous = account;
  account = { hash: accountHash(token), token };
  if (!previous || previous.hash === account.hash) return;
  if (previous.hash) {
    if (consent) enqueue('auth.logout');
    // The logout queued above is in this copy, which `clear` leaves alone. The batches bypass the
    // queue because it would send them with the new token; 100 events go out as 40, 40 and 20.
    const events = queue.peek();
    void queue.clear();
    for (let i = 0; i < events.length; i += QCFG.maxBatch) {
      void send(events.slice(i, i + QCFG.maxBatch), previous.token);
    }
  }
  session = view = null;
  void deviceStorage.usageAccount.write(account.hash);
}

/** Applies the user's choice; revoking consent deletes all analytics data. */
export async function changeConsent(granted: boolean): Promise<void> {
  consent = granted;
  if (granted) {
    anonymousId ??= makeAnonymousId();
    startActiveTimer();
    record('consent.update', { props: { analytics: true } });
    void queue.flush({ force: true });
    return;
  }
  // With no id, `enqueue` refuses events too, so none can join the queue while the removals run.
  anonymousId = session = null;
  activeSince = 0;
  await Promise.all([
    queue.clear(),
    deviceStorage.usageAnonId.remove(),
    deviceStorage.usageSession.remove(),
  ]);
}

function tick() {
  if (!consent) return;
  if (isForeground() && activeSince && Date.now() - activeSince >= HEARTBEAT_MS) recordActiveTime();
  checkAccount();
  void queue.flush();
}

/** Restores the persisted state, then subscribes to app state changes. */
export async function startTracker(next: TrackerConnection): Promise<void> {
  connection = next;
  const [storedConsent, storedId, storedSession, storedAccount] = await Promise.all([
    deviceStorage.usageConsent.read(),
    deviceStorage.usageAnonId.read(),
    deviceStorage.usageSession.read(),
    deviceStorage.usageAccount.read(),
  ]);
  consent = storedConsent === 'granted';
  if (consent) anonymousId = storedId || makeAnonymousId();
  if (storedSession && Date.now() - storedSession.last < SESSION_IDLE_MS) session = storedSession;
  if (storedAccount != null) {
    const token = connection.token() ?? null;
    const same = accountHash(token) === storedAccount;
    // If the current token doesn't match the stored account, the earlier token is unknown. The old
    // hash is kept with a null token, so that `checkAccount` can notice the change once a token
    // has loaded.
    account = { hash: storedAccount, token: same ? token : null };
  }
  // Has to finish before `checkAccount`, which on an account change may send and clear what the
  // earlier run left in the queue.
  await queue.load();
  if (!consent) await queue.clear();
  startActiveTimer();
  checkAccount();

  onForeground(() => {
    if (consent) startActiveTimer();
    void queue.flush({ force: true });
  });
  onBackground(() => {
    // Queues `session.end` first so that the flush can take it along.
    recordActiveTime(true);
    void queue.flush({ force: true });
  });
  setInterval(tick, TICK_MS);
}

function makeAnonymousId(): string {
  const id = newId();
  void deviceStorage.usageAnonId.write(id);
  return id;
}
