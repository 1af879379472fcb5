/*
 * Maps the dev query parameter to a screen whose code is imported only when it renders.
 */
import { lazy, type ComponentType } from 'react';

const screens: Record<string, () => Promise<ComponentType>> = __DEV__
  ? {
      kit: () => import('@/ui/dev/KitScreen').then((m) => m.KitScreen),
      erp: () => import('./erp/ErpKitScreen').then((m) => m.ErpKitScreen),
      fonts: () => import('./FontDebug').then((m) => m.FontDebug),
    }
  : {};

/** The development-only screen that the URL selects, such as `?dev=kit`. */
export function devScreen(): ComponentType | null {
  // Without a browser location the query is empty, so the result is null, as it is for an unlisted
  // name.
  const name = new URLSearchParams(globalThis.location?.search ?? '').get('dev');
  const load = name && screens[name];
  return load ? lazy(() => load().then((screen) => ({ default: screen }))) : null;
}
