/*
 * Declares the parameters of the chat's routes and maps each route to a dynamic import, so a
 * screen's code loads only when its loader is called.
 */
import type { ChatContext } from '@/net/chatContext';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

/**
 * Merges into the shared `RouteParams`; keep its keys the same as those of `routes`.
 */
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
