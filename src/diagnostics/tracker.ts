/**
 * Sessions, views and the gate that every event passes: nothing is recorded without the
 * customer's consent, nor while a page shows that isn't on the list.
 */
import { COMPANY_CODE } from '@/config';
import { isForeground, onBackground, onForeground } from '@/platform/appState';
import { deviceStorage } from '@/platform/deviceStorage';

import { accountHash, makeEvent, routeOf, type AnalyticsEvent, type EventFields } from './events';
import { newId } from './ids';
import { postEvents } from './post';
import { createOnce, createQueue, QCFG, type SendAnswer } from './queue';

const SESSION_IDLE = 30 * 60_000;
const HEARTBEAT = 30_000;
const TICK = 15_000;
const SEND_LIMIT = 8000;

/** What the tracker needs of the server clients. */
export interface Link {
  /** The storefront credential; undefined until the stored one has been read. */
  token(): string | null | undefined;
  /** The site that collects the events. */
  origin(): string;
}

let link: Link = { token: () => undefined, origin: () => '' };
let consent = false;
let anonymousId: string | null = null;
let session: { id: string; last: number } | null = null;
let route: string | null = null;
let view: string | null = null;
/** Foreground time is counted from here; 0 while it isn't. */
let activeSince = 0;
let account: { hash: string; token: string | null } | null = null;
const impressions = createOnce();

const queue = createQueue<AnalyticsEvent>({
  storage: deviceStorage.usageQueue,
  send: (batch) => send(batch, link.token() ?? null),
});

async function send(batch: readonly AnalyticsEvent[], token: string | null): Promise<SendAnswer> {
  const origin = link.origin();
  if (!origin) return 'retry';
  const company = COMPANY_CODE && `?ccode=${encodeURIComponent(COMPANY_CODE)}`;
  const address = `${origin}/api/activity/collect${company}`;
  const status = await postEvents(address, batch, { limit: SEND_LIMIT, token });
  if (status >= 200 && status < 300) return 'ok';
  return !status || status === 429 || status >= 500 ? 'retry' : 'drop';
}

/** The gate. Answers the new event's id, or null when it didn't pass. */
export function record(name: string, fields: EventFields = {}): string | null {
  if (!consent || !anonymousId) return null;
  if (!route && !/^(session|consent|auth)\./.test(name)) return null;
  checkAccount();
  if (touchSession()) {
    const tz = Intl.DateTimeFormat().resolvedOptions().timeZone ?? '';
    enqueue('session.start', { props: { lang: 'app', tz } });
  }
  return enqueue(name, fields);
}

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

/** Every event keeps the session alive. Answers whether a new one began. */
function touchSession(): boolean {
  const now = Date.now();
  const current = session && now - session.last <= SESSION_IDLE ? session.id : null;
  session = { id: current ?? newId(), last: now };
  void deviceStorage.usageSession.write(session);
  return !current;
}

const startCounting = () => {
  activeSince = isForeground() ? Date.now() : 0;
};

function countActive(atEnd = false): void {
  if (!activeSince) return;
  const now = Date.now();
  const active = now - activeSince;
  activeSince = atEnd ? 0 : now;
  if (active < 500) return;
  if (atEnd) {
    record('session.end', { props: { active_ms: Math.min(active, 3_600_000), reason: 'hidden' } });
  } else {
    record('session.heartbeat', { props: { active_ms: Math.min(active, 60_000) } });
  }
}

export function showScreen(name: string, params?: object | null): void {
  const next = routeOf(name, params);
  if (next === route) return;
  if (view) countActive();
  const previous = route;
  route = next;
  view = next && newId();
  if (!next) return;
  impressions.reset();
  const source = previous ? 'spa' : 'landing';
  record('page.view', { props: { prev_route: previous, source, title_key: name.slice(0, 60) } });
}

/** Pieces that have been in view long enough: each once for every list and view. */
export function recordSeen(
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

/** Another account ends the session; what the former one left is sent in its own name. */
export function checkAccount(): void {
  const token = link.token();
  if (token === undefined) return;
  const former = account;
  account = { hash: accountHash(token), token };
  if (!former || former.hash === account.hash) return;
  if (former.hash) {
    if (consent) enqueue('auth.logout');
    const events = queue.peek();
    void queue.clear();
    for (let i = 0; i < events.length; i += QCFG.maxBatch) {
      void send(events.slice(i, i + QCFG.maxBatch), former.token);
    }
  }
  session = view = null;
  void deviceStorage.usageAccount.write(account.hash);
}

/** Follows the choice that the person has made; a refusal removes every trace. */
export async function changeConsent(on: boolean): Promise<void> {
  consent = on;
  if (on) {
    anonymousId ??= makeAnonymousId();
    startCounting();
    record('consent.update', { props: { analytics: true } });
    void queue.flush({ force: true });
    return;
  }
  anonymousId = session = null;
  activeSince = 0;
  await Promise.all([
    queue.clear(),
    deviceStorage.usagePerson.remove(),
    deviceStorage.usageSession.remove(),
  ]);
}

function tick() {
  if (!consent) return;
  if (isForeground() && activeSince && Date.now() - activeSince >= HEARTBEAT) countActive();
  checkAccount();
  void queue.flush();
}

/** Takes up what the last run left, then follows the app. */
export async function startTracker(to: Link): Promise<void> {
  link = to;
  const [storedConsent, storedId, storedSession, storedAccount] = await Promise.all([
    deviceStorage.usageConsent.read(),
    deviceStorage.usagePerson.read(),
    deviceStorage.usageSession.read(),
    deviceStorage.usageAccount.read(),
  ]);
  consent = storedConsent === 'granted';
  if (consent) anonymousId = storedId || makeAnonymousId();
  if (storedSession && Date.now() - storedSession.last < SESSION_IDLE) session = storedSession;
  if (storedAccount != null) {
    const token = link.token() ?? null;
    const same = accountHash(token) === storedAccount;
    account = { hash: storedAccount, token: same ? token : null };
  }
  await queue.load();
  if (!consent) await queue.clear();
  startCounting();
  checkAccount();

  onForeground(() => {
    if (consent) startCounting();
    void queue.flush({ force: true });
  });
  onBackground(() => {
    countActive(true);
    void queue.flush({ force: true });
  });
  setInterval(tick, TICK);
}

function makeAnonymousId(): string {
  const id = newId();
  void deviceStorage.usagePerson.write(id);
  return id;
}
