import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

import type { ChatContext } from './support/topic';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    ClientChat: { context?: ChatContext; ai?: boolean };
    VoiceCommand: NoParams;
  }
}

export const routes = {
  ClientChat: () => import('./ClientChatScreen').then((m) => m.ClientChatScreen),
  VoiceCommand: () => import('./voice/VoiceCommandScreen').then((m) => m.VoiceCommandScreen),
} satisfies Partial<Loaders>;
