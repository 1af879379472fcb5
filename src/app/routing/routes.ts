/*
 * Maps route names to functions that import a screen's code on demand, and remembers what has been
 * loaded. Names pass through `resolveRoute` before they reach the table or the cache, so any
 * string is accepted and unknown ones end at `Splash`. `loadScreen` fills the cache and
 * `loadedScreen` reads it without waiting, which lets a caller render at once when the code is
 * already there.
 */
import type { ComponentType } from 'react';

import { cartRemoved } from '@/context/shopping/cart';
import { routes as account } from '@/screens/account/routes';
import { routes as auth } from '@/screens/auth/routes';
import { routes as business } from '@/screens/business/routes';
import { routes as care } from '@/screens/care/routes';
import { routes as catalogue } from '@/screens/catalogue/routes';
import { routes as chat } from '@/screens/chat/routes';
import { routes as counter } from '@/screens/counter/routes';
import { routes as home } from '@/screens/home/routes';
import { routes as main } from '@/screens/main/routes';
import { routes as orders } from '@/screens/orders/routes';
import { routes as product } from '@/screens/product/routes';
import { routes as register } from '@/screens/register/routes';
import { routes as salesDocs } from '@/screens/salesDocs/routes';
import { routes as scanning } from '@/screens/scanning/routes';
import { routes as staffTools } from '@/screens/staffTools/routes';
import { routes as viewer } from '@/screens/viewer/routes';
import type { Params } from '@/ui/navigation/nav';
import type { Loaders, NoParams, RouteName } from '@/ui/navigation/routeTypes';

/**
 * Merges these routes into the shared `RouteParams` interface, so the type of their params is
 * declared next to their loaders.
 */
declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    Splash: NoParams;
    Onboarding: NoParams;
    HrmPortal: NoParams;
    ErpPortal: { initial?: string; initialParams?: object };
    RiderPortal: NoParams;
    OnboardingPortal: NoParams;
  }
}

/**
 * One loader serves all four portal routes, and nothing is imported until one of them is opened.
 */
const portal = () => import('./PortalNotInThisBuild').then((m) => m.PortalNotInThisBuild);

/** Every screen by its route name. */
export const RouteTable: Readonly<Loaders> = {
  ...account,
  ...auth,
  ...business,
  ...care,
  ...catalogue,
  ...chat,
  ...counter,
  ...home,
  ...main,
  ...orders,
  ...product,
  ...register,
  ...salesDocs,
  ...scanning,
  ...staffTools,
  ...viewer,
  // In an object literal the last key wins, so the entries from here on would replace a route of
  // the same name from the spreads above.
  Splash: () => import('../start/SplashScreen').then((m) => m.SplashScreen),
  Onboarding: () => import('../start/OnboardingScreen').then((m) => m.OnboardingScreen),
  HrmPortal: portal,
  ErpPortal: portal,
  RiderPortal: portal,
  OnboardingPortal: portal,
};

/** Whether this build has the route; `Cart` is absent while the cart is switched off. */
export const isRoute = (name: string): name is RouteName =>
  Object.hasOwn(RouteTable, name) && !(name === 'Cart' && cartRemoved());

/** An unknown route shows the splash screen, which navigates on. */
export const resolveRoute = (name: string): RouteName => (isRoute(name) ? name : 'Splash');

type ScreenComponent = ComponentType<Params>;

/**
 * Keyed by the resolved route, so all unknown names share the entry of `Splash` instead of adding
 * their own.
 */
const loaded = new Map<RouteName, ScreenComponent>();
/**
 * Returns `undefined` until `loadScreen` has finished for that route; it never starts loading.
 */
export const loadedScreen = (name: string) => loaded.get(resolveRoute(name));

/** Loads a screen's code; also called ahead of time for the screen that is likely to come next. */
export async function loadScreen(name: string): Promise<ScreenComponent> {
  // Resolved once, before the wait, so the screen is stored under the route it was loaded for even
  // if the cart is switched off meanwhile.
  const route = resolveRoute(name);
  const screen = (await RouteTable[route]()) as ScreenComponent;
  // A failed import throws before this line, so it leaves no entry behind and the caller gets the
  // rejection.
  loaded.set(route, screen);
  return screen;
}
