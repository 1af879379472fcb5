/** Session events, for code that holds data of the signed-in user. */
import { createEmitter } from '@/lib/emitter';

type SessionEvent =
  /** A sign-out, expiry or refusal: the user is about to leave `session`. */
  | 'end'
  /** The staff session has ended; the same person's customer session may go on. */
  | 'staffEnd'
  /** A user other than this phone's previous one has signed in. */
  | 'newUser'
  /** The server ended the session. */
  | 'lost'
  /** A session that couldn't be restored at startup has been restored since. */
  | 'found';

const events = createEmitter<[SessionEvent]>();
export const emitSession = events.emit;

/** Subscribes to one kind of event; returns the unsubscribe function. */
export const onSession = (event: SessionEvent, listener: () => void): (() => void) =>
  events.subscribe((emitted) => void (emitted === event && listener()));
