/*
 * Maps the route names of this area to loaders and adds their parameter types to the shared
 * RouteParams interface. MyRequests alone takes parameters, which prefill its form.
 */
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

import type { RequestPrefill } from './requests/request';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    MyRequests: RequestPrefill;
    TalkToUs: NoParams;
    MyOutstanding: NoParams;
    ForYou: NoParams;
    Appointments: NoParams;
    Tasks: NoParams;
    Activity: NoParams;
  }
}

/**
 * Each screen's module is imported when its loader is called. satisfies checks the map against
 * Loaders without widening its keys.
 */
export const routes = {
  MyRequests: () => import('./requests/MyRequestsScreen').then((m) => m.MyRequestsScreen),
  TalkToUs: () => import('./talk/TalkToUsScreen').then((m) => m.TalkToUsScreen),
  MyOutstanding: () =>
    import('./outstanding/MyOutstandingScreen').then((m) => m.MyOutstandingScreen),
  ForYou: () => import('./forYou/ForYouScreen').then((m) => m.ForYouScreen),
  Appointments: () => import('./appointments/AppointmentsScreen').then((m) => m.AppointmentsScreen),
  Tasks: () => import('./tasks/TasksScreen').then((m) => m.TasksScreen),
  Activity: () => import('./activity/ActivityScreen').then((m) => m.ActivityScreen),
} satisfies Partial<Loaders>;
