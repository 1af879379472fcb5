import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    MyRequests: { kind?: string; subject?: string; body?: string };
    TalkToUs: NoParams;
    MyOutstanding: NoParams;
    ForYou: NoParams;
    Appointments: NoParams;
    Tasks: NoParams;
    Activity: NoParams;
  }
}

export const routes = {
  MyRequests: comingSoon('MyRequests'),
  TalkToUs: comingSoon('TalkToUs'),
  MyOutstanding: comingSoon('MyOutstanding'),
  ForYou: comingSoon('ForYou'),
  Appointments: comingSoon('Appointments'),
  Tasks: comingSoon('Tasks'),
  Activity: comingSoon('Activity'),
} satisfies Partial<Loaders>;
