/** The events after which what is on screen is loaded again. */
import { createEmitter } from '@/lib/emitter';
import { onForeground, onOnline } from '@/platform/appState';

import { identity, session } from './session/session';

const returns = createEmitter<[]>();
let started = false;

/** Calls back each time the app returns to the foreground or comes back online. */
export function onReturn(listener: () => void): () => void {
  // One subscription for all: each costs the phone a native call.
  if (!started) {
    started = true;
    onForeground(returns.emit);
    onOnline(returns.emit);
  }
  return returns.subscribe(listener);
}

/** Calls back after each sign-in: the expired session may have been refused what is on screen. */
export function onSignIn(listener: () => unknown): () => void {
  let user = identity();
  return session.subscribe(() => {
    const last = user;
    user = identity();
    if (user && user !== last) listener();
  });
}
