import type { Uncaught } from './uncaught';

export type { Uncaught };

export function onUncaught(listener: (what: Uncaught) => void): void {
  if (typeof window === 'undefined' || !window.addEventListener) return;
  window.addEventListener('error', ({ error }) => {
    // A picture that didn't load, and the browser's own remarks, arrive without an error.
    if (error) listener({ error, kind: 'error' });
  });
  window.addEventListener('unhandledrejection', (event) =>
    listener({ error: event.reason, kind: 'rejection' }),
  );
}
