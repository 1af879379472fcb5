import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

import type { ChatContext } from './support/topic';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    ClientChat: { context?: ChatContext; ai?: boolean };
    VoiceCommand: NoParams;
  }
}

export const routes = {
  ClientChat: comingSoon('ClientChat'),
  VoiceCommand: comingSoon('VoiceCommand'),
} satisfies Partial<Loaders>;
