/**
 * Who is signed in, with which credential, on which server, and what ends with a sign-out. Nothing
 * else in the app sets or clears a credential.
 */
import { APP_MODE, ERP_VIA_EXPRESS, IS_EMBED } from '@/config';
import { accountChanged } from '@/diagnostics/analytics';
import { reportError, setErrorReporterUser } from '@/diagnostics/errors';
import { createStore } from '@/lib/store';
import { leaveAuthNotice, takeAuthNotice } from '@/net/authNotice';
import { secretStorage } from '@/net/credentials';
import { waitEmbedToken } from '@/net/embed';
import { erpapi, getErpToken, loadErpToken, onErpAuthExpired, setErpToken } from '@/net/erp';
import { asRecord, asText } from '@/net/reading';
import { api, getToken, loadToken, onSessionExpired, setToken } from '@/net/storefront';
import { statusOf } from '@/net/storefront/core';
import { clearDeviceStorage } from '@/platform/deviceStorage';

import { personIn, readPerson, shortened } from './user';
import { resetErpStack, resetMyAccess } from '../access/erpAccess';
import { copyForOffline } from '../config/configuration';
import type { SessionUser } from '../types';

/** A person comes in as a customer of the store or as a member of staff; both can be held. */
export type Side = 'customer' | 'staff';
const other = (side: Side): Side => (side === 'staff' ? 'customer' : 'staff');

interface Session {
  user: SessionUser | null;
  /** Which of the two credentials `user` came with. */
  side: Side | null;
  /** Why the saved session could not be restored. */
  error: string | null;
  erpSeq: number;
}

export const session = createStore<Session>({ user: null, side: null, error: null, erpSeq: 0 });

/** The same text for as long as the same person is signed in; null for nobody. */
export function identity(): string | null {
  const { user, side } = session.get();
  return user && `${side}:${user.id || user.customer_id || user.email || ''}`;
}

// ---- Whose credential is it? ----

interface Owner {
  person: SessionUser | null;
  /** The server itself turned the credential down; a gateway or a dead line doesn't count. */
  refused: boolean;
  message: string;
}

async function askStore(token: string): Promise<Owner> {
  const answer = await api.meWith(token);
  return {
    person: answer.success === true ? personIn(answer) : null,
    refused: answer.success === false && (statusOf(answer) ?? 500) < 500,
    message: asText(answer.message),
  };
}

async function askStaffServer(token: string): Promise<Owner> {
  const answer = await erpapi._req('/auth/me', {
    auth: false,
    extraHeaders: { Authorization: `Bearer ${token}` },
  });
  const denied = Boolean(answer.platform_denied);
  const named = answer.user || answer.id || answer.user_id || answer.email;
  return {
    person: !answer.error && named ? readPerson(asRecord(answer.user || answer)) : null,
    refused: answer._status === 401 || denied,
    message: denied ? asText(answer.error) : '',
  };
}

const credentials = {
  customer: { held: getToken, set: setToken, ask: askStore },
  staff: { held: getErpToken, set: setErpToken, ask: askStaffServer },
};

export const verifyToken = (side: Side, token: string) => credentials[side].ask(token);

/** In force at once. A key store that fails costs the next start its session, not this one. */
async function hold(side: Side, token: string | null): Promise<void> {
  try {
    await credentials[side].set(token);
  } catch (error) {
    reportError({ source: 'session', message: `The key store failed: ${String(error)}` });
  }
}

// ---- Coming in ----

function show(side: Side, user: SessionUser) {
  session.patch({ user, side, error: null });
  setErrorReporterUser({ email: user.email, id: user.id });
}

const endings = new Set<() => void>([resetMyAccess, resetErpStack]);
/** For services that start late, such as the staff's chat: how they end with a sign-out. */
export const atSignOut = (end: () => void) => void endings.add(end);

function endStaffWork() {
  for (const end of endings) {
    try {
      end();
    } catch (error) {
      reportError({ source: 'session', message: `Signing out: ${String(error)}` });
    }
  }
}

/**
 * Signs a person in with a credential that their server accepted. `alone`: they proved who they
 * are, so a credential that is left from somebody else goes.
 */
export async function startSession(side: Side, token: string, user: SessionUser, alone = false) {
  if (side === 'staff') {
    resetMyAccess();
    resetErpStack();
    session.patch({ erpSeq: session.get().erpSeq + 1 });
  }
  const changes = [hold(side, token)];
  if (alone && credentials[other(side)].held()) changes.push(hold(other(side), null));
  isSure = Boolean(user.id || user.customer_id);
  show(side, user);
  await Promise.all(changes);
  void remember(side, token, user);
  void copyForOffline();
}

/** Staff sign in at the store too, with the same password; the staff session stands without it. */
export async function addStoreToken(erpToken: string, token: string) {
  if (getErpToken() !== erpToken) return;
  const held = hold('customer', token);
  // A new record of the same person: what the store knows about them is asked for now.
  const { user } = session.get();
  session.patch({ user: user && { ...user } });
  await held;
  // The next start asks the store first.
  if (user) void remember('customer', token, user);
}

/** The same person, with a changed profile. */
export function updateUser(user: SessionUser) {
  const { side } = session.get();
  const token = side && credentials[side].held();
  session.patch({ user });
  if (side && token) void remember(side, token, user);
}

// ---- The person of last time, for a start without the server ----

const PERSON = 'qv_person';
const endOf = (token: string) => token.slice(-16);

async function remember(side: Side, token: string, person: SessionUser) {
  const text = JSON.stringify({ side, of: endOf(token), person: shortened(person) });
  if (credentials[side].held() !== token) return;
  await secretStorage.setItem(PERSON, text).catch(() => undefined);
}

async function recall(side: Side, token: string): Promise<SessionUser | null> {
  try {
    const known = asRecord(JSON.parse((await secretStorage.getItem(PERSON)) ?? 'null'));
    const isTheirs = known.side === side && known.of === endOf(token);
    return isTheirs ? readPerson(asRecord(known.person)) : null;
  } catch {
    return null;
  }
}

// ---- Being known ----

/** How long a start waits for the server when it knows the person from last time. */
const PATIENCE = 1500;
const EXPIRED = 'Your session expired — please sign in again.';
const UNREADABLE = 'Unable to restore your session. Please sign in again.';

/** Whether the server confirmed who is signed in. */
let isSure = false;
let isRestoring = false;
/** Whether the key store could be read. */
let isRead = false;

const turns = new Set<(turn: 'lost' | 'found') => void>();

/**
 * Hears what happened to the session without the person's doing, while the app was in use: the
 * server ended it (`lost`), or what could not be restored at the start now is (`found`).
 */
export function onSessionChange(listener: (turn: 'lost' | 'found') => void): () => void {
  turns.add(listener);
  return () => void turns.delete(listener);
}

const tell = (turn: 'lost' | 'found') => [...turns].forEach((listener) => listener(turn));

const staffAllowed = ERP_VIA_EXPRESS && APP_MODE !== 'hrms';

/** Finds out who the held credential belongs to; done when the person is known or assumed. */
async function identify(): Promise<void> {
  const side = getToken() ? 'customer' : 'staff';
  const token = credentials[side].held();
  if (!token || (side === 'staff' && !staffAllowed)) return;

  const isDecided = verifyToken(side, token).then((owner) => decide(side, token, owner));
  const before = session.get().user ? null : await recall(side, token);
  const later = new Promise<boolean>((end) => setTimeout(end, PATIENCE, false));
  const known = await (before ? Promise.race([isDecided, later]) : isDecided);
  if (known || !before || session.get().user || credentials[side].held() !== token) return;
  show(side, before);
}

/** Takes in what the server said about a credential; false when it said nothing that counts. */
async function decide(side: Side, token: string, owner: Owner): Promise<boolean> {
  // Who signed in or out while the server thought about it has the last word.
  if (credentials[side].held() !== token) return true;
  if (owner.person) {
    isSure = true;
    show(side, owner.person);
    void remember(side, token, owner.person);
    return true;
  }
  if (!owner.refused) return false;
  await hold(side, null);
  await afterLoss(side, (side === 'staff' && owner.message) || EXPIRED);
  return true;
}

/** A credential is gone, and only that one: whoever the other belongs to is signed in now. */
async function afterLoss(lost: Side, why = EXPIRED) {
  const { user, side } = session.get();
  const isOver = () => !credentials[lost].held() && session.get().user === user;
  if (side === other(lost) || !isOver()) return;
  isSure = false;
  if (lost === 'staff') endStaffWork();
  await identify();
  if (!isOver()) return;
  showNobody();
  leaveAuthNotice(why);
  if (user) tell('lost');
}

/** Finds out what a locked key store or a server out of reach kept from the start. */
export async function revalidateSession(): Promise<void> {
  if (isSure || isRestoring || IS_EMBED) return;
  const wasHere = session.get().user !== null;
  if (!isRead) await readCredentials();
  const held = () => getToken() ?? getErpToken();
  const token = held();
  await identify();
  if (!wasHere && isSure && held() === token) tell('found');
}

async function checkExpiry() {
  const token = getToken();
  if (token) await decide('customer', token, await askStore(token));
}

/** Keeps an eye on the credentials; answers how to stop. */
export function watchCredentials(): () => void {
  onSessionExpired(checkExpiry);
  // This client has dropped the credential already, and may have said why.
  onErpAuthExpired(() => void afterLoss('staff', takeAuthNotice() || EXPIRED));
  return () => {
    onSessionExpired(null);
    onErpAuthExpired(null);
  };
}

async function readCredentials() {
  const read = await Promise.allSettled([loadToken(), loadErpToken()]);
  isRead = read.every(({ status }) => status === 'fulfilled');
  accountChanged();
}

/** Inside a page of the staff site only the session of that page counts, none of an earlier run. */
async function joinStaffSite(): Promise<void> {
  const token = await waitEmbedToken();
  const owner = token && (await verifyToken('staff', token));
  if (owner && owner.person) await startSession('staff', token, owner.person);
  else session.patch({ error: 'embed-auth' });
}

export async function restoreSession(): Promise<void> {
  if (IS_EMBED) return joinStaffSite();
  isRestoring = true;
  await readCredentials();
  await identify();
  isRestoring = false;
  if (session.get().user || isRead) return;
  session.patch({ error: UNREADABLE });
  leaveAuthNotice(UNREADABLE);
}

// ---- Going out ----

function showNobody() {
  session.patch({ user: null, side: null });
  setErrorReporterUser(null);
  void secretStorage.removeItem(PERSON).catch(() => undefined);
  void clearDeviceStorage('sign-out');
}

/** Always runs to its end, and waits for no server. */
export async function logout(): Promise<void> {
  // Goes out with the credential that is dropped on the next line.
  void api.logout();
  const changes = [hold('customer', null), hold('staff', null)];
  showNobody();
  endStaffWork();
  await Promise.all(changes);
  void copyForOffline();
}
