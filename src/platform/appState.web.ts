/*
 * Reports visibility, colour scheme, reduced motion and reconnects in a browser. Visibility
 * changes are emitted as 'app' events, which update the shared `foreground` flag and reach the
 * subscribers; the rest is read from media queries and window events. Where there is no DOM, the
 * optional calls fall through to defaults: foreground, light and full motion.
 */
import { emit, on } from './device';
import type { ColourScheme, Unsubscribe } from './types';

/**
 * Without a document, `hidden` is undefined and the app counts as being in the foreground.
 */
let foreground = !globalThis.document?.hidden;
on('app', 'foreground', () => (foreground = true));
on('app', 'background', () => (foreground = false));
globalThis.document?.addEventListener('visibilitychange', () =>
  emit('app', document.hidden ? 'background' : 'foreground'),
);

export const isForeground = () => foreground;
export const onForeground = (listener: () => void) => on('app', 'foreground', listener);
export const onBackground = (listener: () => void) => on('app', 'background', listener);

const prefers = (feature: string) => globalThis.matchMedia?.(`(prefers-${feature})`);

function watchMediaQuery(feature: string, listener: (matches: boolean) => void): Unsubscribe {
  const query = prefers(feature);
  const handler = (event: MediaQueryListEvent) => listener(event.matches);
  query?.addEventListener('change', handler);
  return () => query?.removeEventListener('change', handler);
}

const schemeOf = (dark = false): ColourScheme => (dark ? 'dark' : 'light');
export const colourScheme = () => schemeOf(prefers('color-scheme: dark')?.matches);
export const onColourScheme = (listener: (scheme: ColourScheme) => void) =>
  watchMediaQuery('color-scheme: dark', (dark) => listener(schemeOf(dark)));

export const reduceMotion = async () => prefers('reduced-motion: reduce')?.matches ?? false;
export const onReduceMotion = (listener: (reduced: boolean) => void) =>
  watchMediaQuery('reduced-motion: reduce', listener);

export function setRootBackground(colour: string) {
  const root = globalThis.document?.documentElement;
  if (!root) return;
  root.style.backgroundColor = colour;
  // The computed colour has its channels as numbers, whatever notation was set: #202020 becomes
  // rgb(32, 32, 32), whose weighted sum of 32 is below 128, so dark. Missing channels count as
  // white.
  const [red = 255, green = 255, blue = 255] =
    getComputedStyle(root).backgroundColor.match(/\d+/g)?.map(Number) ?? [];
  // Makes scroll bars and the alert dialog match the background.
  root.style.colorScheme = red * 0.3 + green * 0.6 + blue * 0.1 < 128 ? 'dark' : 'light';
}

export function onOnline(listener: () => void): Unsubscribe {
  // A function of its own for each subscription, so that removing one leaves another with the same
  // listener in place.
  const handler = () => listener();
  globalThis.addEventListener?.('online', handler);
  return () => globalThis.removeEventListener?.('online', handler);
}
