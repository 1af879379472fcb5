/**
 * The signed-in user, their storefront and ERP tokens, and sign-out. Nothing else in the app sets
 * these tokens; only the ERP client clears its own, when the server refuses it.
 */
import { APP_MODE, ERP_VIA_EXPRESS, IS_EMBED } from '@/config';
import { accountChanged } from '@/diagnostics/analytics';
import { reportError, setErrorReporterUser } from '@/diagnostics/errors';
import { isStale } from '@/lib/dates';
import { createStore } from '@/lib/store';
import { setAuthNotice, consumeAuthNotice } from '@/net/authNotice';
import { secretStorage } from '@/net/credentials';
import { waitEmbedToken } from '@/net/embed';
import { ereq, getErpToken, loadErpToken, onErpAuthExpired, setErpToken } from '@/net/erp/core';
import { holdHrmToken } from '@/net/hrm/core';
import { asRecord, asText } from '@/net/reading';
import { api, getToken, loadToken, onSessionExpired, setToken } from '@/net/storefront';
import { statusOf } from '@/net/storefront/core';
import { clearDeviceStorage } from '@/platform/deviceStorage';

import { emitSession, onSession } from './events';
import { rememberUser } from './lastUser';
import type { SessionUser } from './types';
import { isAdministrator, userFromResponse, readUser, toCachedUser } from './user';
import { reloadAfterSessionChange } from '../config/configuration';
import { resetErpStack, resetMyAccess } from '../staff/erpAccess';

/** A user signs in as a customer or as staff; the app can hold a token for each. */
type Side = 'customer' | 'staff';
const other = (side: Side): Side => (side === 'staff' ? 'customer' : 'staff');

interface Session {
  user: SessionUser | null;
  /** Which of the two tokens `user` came from. */
  side: Side | null;
  /** Why the saved session could not be restored. */
  error: string | null;
  erpSeq: number;
}

export const session = createStore<Session>({ user: null, side: null, error: null, erpSeq: 0 });

const keyOf = (side: Side | null, user: SessionUser) =>
  `${side}:${user.id || user.customer_id || user.email || ''}`;

/** A key that is stable while the same user is signed in; null when signed out. */
export function identity(): string | null {
  const { user, side } = session.get();
  return user && keyOf(side, user);
}

/**
 * For code that awaits a response. Returns a function that checks whether the user is the same:
 * `const isSameUser = sameUser(); await …; if (!isSameUser()) return;`
 */
export function sameUser(): () => boolean {
  const user = identity();
  return () => identity() === user;
}

/** True for administrators and for everybody with a staff session. */
export function isStaff(): boolean {
  const { user } = session.get();
  return isAdministrator(user) || (user !== null && getErpToken() !== null);
}

/** Staff have an account on each server, with different ids but the same email address. */
const emailOf = (user: SessionUser | null) => user?.email?.trim().toLowerCase();

function isCurrentUser(side: Side, user: SessionUser) {
  const hasSameEmail = !!emailOf(user) && emailOf(user) === emailOf(session.get().user);
  return hasSameEmail || identity() === keyOf(side, user);
}

// ---- Token verification ----

interface TokenCheck {
  user: SessionUser | null;
  /** The server refused the token for good. */
  dropToken: boolean;
  /** The server refused it, but may accept it later. Gateway, network and rate errors don't count. */
  keepToken: boolean;
  message: string;
}

const isAnswer = (status = 500) => status < 500 && status !== 429;

/** Only a 401 drops a token, unless this check confirms an earlier 401: then any refusal does. */
async function verifyCustomerToken(token: string, afterExpiry = false): Promise<TokenCheck> {
  const response = await api.meWith(token);
  // Any other refusal without a JSON body may be a proxy's, and says nothing about the token.
  const isProxys = response._status !== undefined && response._status !== 401;
  const status = isProxys ? undefined : statusOf(response);
  const user = response.success === true ? userFromResponse(response) : null;
  const isRefusal = !user && isAnswer(status);
  const dropToken = status === 401 || (afterExpiry && response.success === false && isRefusal);
  return {
    user,
    dropToken,
    keepToken: isRefusal && !dropToken,
    message: asText(response.message),
  };
}

async function verifyStaffToken(token: string): Promise<TokenCheck> {
  const response = await ereq('/auth/me', {
    auth: false,
    extraHeaders: { Authorization: `Bearer ${token}` },
  });
  const denied = Boolean(response.platform_denied);
  const hasUser = response.user || response.id || response.user_id || response.email;
  const user = !response.error && hasUser ? readUser(asRecord(response.user || response)) : null;
  // An unreadable response fails whatever its status: a hotel's sign-in page has status 200.
  const status = response._status ?? (response._network || response._timeout ? 500 : 400);
  const dropToken = response._status === 401 || denied;
  return {
    user,
    dropToken,
    keepToken: !dropToken && !user && status >= 400 && isAnswer(status),
    message: denied ? asText(response.error) : '',
  };
}

const tokens = {
  customer: { get: getToken, set: setToken, verify: verifyCustomerToken },
  staff: { get: getErpToken, set: setErpToken, verify: verifyStaffToken },
};

export const verifyToken = (side: Side, token: string) => tokens[side].verify(token);

/** Takes effect immediately. If the secure store fails, only the next launch loses the session. */
async function storeToken(side: Side, token: string | null): Promise<void> {
  try {
    await tokens[side].set(token);
  } catch (error) {
    reportError({ source: 'session', message: `The key store failed: ${String(error)}` });
  }
}

// ---- Signing in ----

function setUser(side: Side, user: SessionUser) {
  loadedAt = Date.now();
  session.patch({ user, side, error: null });
  setErrorReporterUser({ email: user.email, id: user.id });
}

function resetStaffAccess() {
  resetMyAccess();
  resetErpStack();
}
onSession('staffEnd', resetStaffAccess);

/**
 * Starts a session with a token that the server accepted. `exclusive` is for a user who may be
 * somebody else: it ends the previous user's session, and clears the other side's token.
 */
export async function startSession(
  side: Side,
  token: string,
  user: SessionUser,
  exclusive = false,
) {
  const hadUser = session.get().user !== null;
  const writes = exclusive && hadUser && !isCurrentUser(side, user) ? endSession() : [];
  if (side === 'staff') {
    resetStaffAccess();
    session.patch({ erpSeq: session.get().erpSeq + 1 });
  }
  writes.push(storeToken(side, token));
  // Without a current user, the other side's token belongs to one whom the server refused.
  const keepsOther = hadUser && !exclusive;
  if (!keepsOther) {
    if (tokens[other(side)].get()) writes.push(storeToken(other(side), null));
    // Otherwise the section switcher would use it. The staff sign-in sets the new user's own later.
    holdHrmToken(null);
    writes.push(rememberUser(emailOf(user) || keyOf(side, user)));
  }
  isVerified = Boolean(user.id || user.customer_id);
  setUser(side, user);
  await Promise.all(writes);
  void cacheUser(side, token, user);
  void reloadAfterSessionChange();
}

/** Staff also sign in to the storefront, with the same password; their session works without it. */
export async function addStoreToken(erpToken: string, token: string) {
  if (getErpToken() !== erpToken) return;
  const stored = storeToken('customer', token);
  // A new user object makes subscribers load the user's storefront access.
  const { user } = session.get();
  session.patch({ user: user && { ...user } });
  await stored;
  if (user) void cacheUser('customer', token, user);
}

/** Updates the signed-in user's profile. */
export function updateUser(user: SessionUser) {
  const { side } = session.get();
  const token = side && tokens[side].get();
  session.patch({ user });
  if (side && token) void cacheUser(side, token, user);
}

// ---- Cached user, for an offline start ----

const CACHED_USER_KEY = 'qv_person';
const tokenSuffix = (token: string) => token.slice(-16);

async function cacheUser(side: Side, token: string, user: SessionUser) {
  // The next launch checks the customer token first, and would find no user for it.
  if (side === 'staff' && getToken()) return;
  const text = JSON.stringify({ side, of: tokenSuffix(token), person: toCachedUser(user) });
  if (tokens[side].get() !== token) return;
  await secretStorage.setItem(CACHED_USER_KEY, text).catch(() => undefined);
}

async function readCachedUser(side: Side, token: string): Promise<SessionUser | null> {
  try {
    const cached = asRecord(JSON.parse((await secretStorage.getItem(CACHED_USER_KEY)) ?? 'null'));
    const matchesToken = cached.side === side && cached.of === tokenSuffix(token);
    return matchesToken ? readUser(asRecord(cached.person)) : null;
  } catch {
    return null;
  }
}

// ---- Restoring and revalidating ----

/** How long startup waits for the server before it uses the cached user. */
const STARTUP_WAIT_MS = 1500;
const EXPIRED = 'Your session expired — please sign in again.';
const UNREADABLE = 'Unable to restore your session. Please sign in again.';

/** Whether the server confirmed who is signed in. */
let isVerified = false;
/** When the current user came from the server. */
let loadedAt = 0;
let isRestoring = false;
/** Whether the secure store could be read. */
let tokensLoaded = false;

const staffAllowed = ERP_VIA_EXPRESS && APP_MODE !== 'hrms';

/** Sets the user for the stored token, from the server or else from the cache. */
async function resolveUser(): Promise<void> {
  const side = getToken() ? 'customer' : 'staff';
  const token = tokens[side].get();
  if (!token || (side === 'staff' && !staffAllowed)) return;

  const verification = verifyToken(side, token).then((check) =>
    applyTokenCheck(side, token, check),
  );
  const cachedUser = session.get().user ? null : await readCachedUser(side, token);
  const timeout = new Promise<boolean>((resolve) => setTimeout(resolve, STARTUP_WAIT_MS, false));
  const isConclusive = await (cachedUser ? Promise.race([verification, timeout]) : verification);
  if (isConclusive || !cachedUser || session.get().user || tokens[side].get() !== token) return;
  setUser(side, cachedUser);
}

/** Applies the result of a token check; returns false when it was inconclusive. */
async function applyTokenCheck(side: Side, token: string, check: TokenCheck): Promise<boolean> {
  // A sign-in or sign-out during the request wins.
  if (tokens[side].get() !== token) return true;
  if (check.user) {
    isVerified = true;
    setUser(side, check.user);
    void cacheUser(side, token, check.user);
    return true;
  }
  if (check.dropToken) await dropToken(side, check.message);
  else if (check.keepToken) signOutKeepingToken(side, check.message);
  return check.dropToken || check.keepToken;
}

async function dropToken(side: Side, reason: string) {
  if (side === 'staff') {
    await storeToken('staff', null);
    return handleStaffTokenLoss(reason);
  }
  // Nearly every screen needs the storefront's token, so staff can't go on without it either.
  const { user } = session.get();
  const loggedOut = logout();
  setAuthNotice(EXPIRED);
  if (user) emitSession('lost');
  await loggedOut;
}

/** The refusal may be temporary. */
function signOutKeepingToken(side: Side, reason: string) {
  const { user, side: currentSide } = session.get();
  if (currentSide === other(side)) return;
  if (user || isRestoring) setAuthNotice(reason || UNREADABLE);
  clearUser();
  emitSession('staffEnd');
  if (user) emitSession('lost');
}

/** Falls back to the storefront token's user, or signs out. */
async function handleStaffTokenLoss(reason: string) {
  const { user, side } = session.get();
  const isOver = () => !getErpToken() && session.get().user === user;
  if (side === 'customer' || !isOver()) return;
  isVerified = false;
  emitSession('staffEnd');
  await resolveUser();
  if (!isOver()) return;
  clearUser();
  setAuthNotice(reason || EXPIRED);
  if (user) emitSession('lost');
}

/** Another phone may have changed the profile, or the shop the reward points. */
async function refreshUser() {
  const { user, side } = session.get();
  const token = side && tokens[side].get();
  if (!token || !isStale(loadedAt)) return;
  loadedAt = Date.now();
  const check = await verifyToken(side, token);
  // A profile saved meanwhile is newer.
  if (session.get().user !== user || JSON.stringify(check.user) === JSON.stringify(user)) return;
  // Any other refusal may be temporary, and a sign-out would close what the user is working on.
  if (check.user || check.dropToken) await applyTokenCheck(side, token, check);
  else loadedAt = 0;
}

/** Retries a restore that a locked secure store or an unreachable server prevented. */
export async function revalidateSession(): Promise<void> {
  if (isRestoring || IS_EMBED) return;
  if (isVerified) return refreshUser();
  const wasSignedIn = session.get().user !== null;
  if (!tokensLoaded) await loadTokens();
  const currentToken = () => getToken() ?? getErpToken();
  const token = currentToken();
  await resolveUser();
  if (!wasSignedIn && isVerified && currentToken() === token) emitSession('found');
}

async function checkExpiry() {
  const token = getToken();
  if (!token) return;
  const check = await verifyCustomerToken(token, true);
  // An accepted token changes nothing: its user may be a staff member's storefront account.
  if (check.dropToken) await applyTokenCheck('customer', token, check);
}

/** Subscribes to token expiry on both clients; returns the unsubscribe function. */
export function watchTokenExpiry(): () => void {
  onSessionExpired(checkExpiry);
  // The ERP client has already cleared its token, and may have left a reason.
  onErpAuthExpired(() => void handleStaffTokenLoss(consumeAuthNotice()));
  return () => {
    onSessionExpired(null);
    onErpAuthExpired(null);
  };
}

async function loadTokens() {
  const read = await Promise.allSettled([loadToken(), loadErpToken()]);
  tokensLoaded = read.every(({ status }) => status === 'fulfilled');
  accountChanged();
}

/** When embedded in the staff site, only the host page's session counts, never a persisted one. */
async function restoreEmbeddedSession(): Promise<void> {
  const token = await waitEmbedToken();
  const check = token && (await verifyToken('staff', token));
  if (check && check.user) await startSession('staff', token, check.user);
  else session.patch({ error: 'embed-auth' });
}

export async function restoreSession(): Promise<void> {
  if (IS_EMBED) return restoreEmbeddedSession();
  isRestoring = true;
  await loadTokens();
  await resolveUser();
  isRestoring = false;
  if (session.get().user || tokensLoaded) return;
  session.patch({ error: UNREADABLE });
  setAuthNotice(UNREADABLE);
}

// ---- Signing out ----

function clearUser() {
  // Invalid tokens are cleared by now.
  emitSession('end');
  session.patch({ user: null, side: null });
  setErrorReporterUser(null);
  void secretStorage.removeItem(CACHED_USER_KEY).catch(() => undefined);
  void clearDeviceStorage('sign-out');
}

/** Ends the storefront session and keeps the ERP token, as when leaving "view as customer". */
export async function endCustomerSession(): Promise<void> {
  void api.logout();
  const write = storeToken('customer', null);
  clearUser();
  await write;
}

/** Takes effect immediately; returns the writes to the secure store. */
function endSession(): Promise<void>[] {
  // Must be sent before the next line clears the token.
  void api.logout();
  const writes = [storeToken('customer', null), storeToken('staff', null)];
  clearUser();
  emitSession('staffEnd');
  return writes;
}

/** Never fails, and doesn't wait for the server. */
export async function logout(): Promise<void> {
  await Promise.all(endSession());
  void reloadAfterSessionChange();
}
