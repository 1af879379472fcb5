import type { Uncaught } from './uncaught';

export type { Uncaught };

export function onUncaught(listener: (event: Uncaught) => void): void {
  if (typeof window === 'undefined' || !window.addEventListener) return;
  window.addEventListener('error', ({ error }) => {
    // Failed image loads and browser warnings arrive without an `error`.
    if (error) listener({ error, kind: 'error' });
  });
  window.addEventListener('unhandledrejection', (event) =>
    listener({ error: event.reason, kind: 'rejection' }),
  );
}
