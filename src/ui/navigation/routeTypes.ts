import type { ComponentType } from 'react';

/** Route name to params. Each area adds its own routes in its `routes.ts`. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- filled by declaration merging
export interface RouteParams {}

export type RouteName = keyof RouteParams;

export type NoParams = Record<string, never>;

/**
 * A screen's props. Callers in the app are held to `RouteParams`, but a notification can open any
 * route with any data, so a screen gets its params as `unknown` and parses them.
 */
export type ScreenProps<N extends RouteName> = { [K in keyof RouteParams[N]]?: unknown };

type Args<N extends RouteName> =
  Record<never, never> extends RouteParams[N]
    ? [params?: RouteParams[N]]
    : [params: RouteParams[N]];

export type Navigate = <N extends RouteName>(name: N, ...params: Args<N>) => void;

/** A route with its params, for menus and other tables of links. */
export type Destination = { [N in RouteName]: { route: N; params?: RouteParams[N] } }[RouteName];

/** Screens are loaded when they are first opened. */
export type Loaders = { [N in RouteName]: () => Promise<ComponentType<ScreenProps<N>>> };
