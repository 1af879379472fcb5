/** What happens to a session, for code that holds something of its user. */
import { createEmitter } from '@/lib/emitter';

type SessionEvent =
  /** A sign-out, expiry or refusal: the user is about to leave `session`. */
  | 'end'
  /** The staff session has ended; the same person's customer session may go on. */
  | 'staffEnd'
  /** Somebody else than this phone's last user has signed in. */
  | 'newUser'
  /** The server ended the session. */
  | 'lost'
  /** A session that couldn't be restored at startup now has been. */
  | 'found';

const events = createEmitter<[SessionEvent]>();
export const emitSession = events.emit;

/** Subscribes to one kind of event; returns the unsubscribe function. */
export const onSession = (event: SessionEvent, listener: () => void): (() => void) =>
  events.subscribe((emitted) => void (emitted === event && listener()));
