import { lazy, type ComponentType } from 'react';

const pages: Record<string, () => Promise<ComponentType>> = __DEV__
  ? {
      kit: () => import('@/ui/dev/KitScreen').then((m) => m.KitScreen),
      fonts: () => import('./FontDebug').then((m) => m.FontDebug),
    }
  : {};

/** In place of the app, by an address such as `?dev=kit`; only development builds have such pages. */
export function devScreen(): ComponentType | null {
  const name = new URLSearchParams(globalThis.location?.search).get('dev');
  const load = name && pages[name];
  return load ? lazy(() => load().then((page) => ({ default: page }))) : null;
}
