import type { Uncaught } from './uncaught';

export type { Uncaught };

export function onUncaught(listener: (what: Uncaught) => void): void {
  if (typeof window === 'undefined' || !window.addEventListener) return;
  window.addEventListener('error', (event) => {
    // A picture that didn't load arrives here without an error.
    if (event.error || event.message)
      listener({ error: event.error ?? event.message, kind: 'error' });
  });
  window.addEventListener('unhandledrejection', (event) =>
    listener({ error: event.reason, kind: 'rejection' }),
  );
}
