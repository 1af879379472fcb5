/** The signed-in user, their tickets and their chats. */
import { businessReads, get, post, queries, reads } from './requests';
import type { Id } from '../reading';

/**
 * One endpoint takes new tickets, status changes and replies. `action` tells them apart;
 * `ticketCreate` adds none and sends the caller's body unchanged.
 */
const saveTicket = (body: object) => post('/api/saas/tickets/save', body);

export const account = {
  ...reads({
    me: '/api/me',
    notifications: '/api/notifications',
    chatThreads: '/api/chat/threads',
  }),
  ...queries({ ticketsList: '/api/saas/tickets/list' }),
  ...businessReads({
    chatMessages: '/api/chat/messages',
    visitorChatConversations: '/api/visitor-chat/conversations',
  }),

  /** Leaves the stored cookie; clear it with `setOnboardingCookie(null)`. */
  logout: () => post('/api/auth/logout'),
  changePassword: (current: string, next: string) =>
    post('/api/profile/password', { current, next }),

  ticketDetail: (id: Id) => get('/api/saas/tickets/detail', { id }),
  ticketCreate: saveTicket,
  ticketUpdateStatus: (id: Id, status: string) => saveTicket({ action: 'status', id, status }),
  // A reply names its ticket in `ticket_id`, while a status change uses `id`; the two are not
  // interchangeable in the body.
  ticketReply: (ticket_id: Id, body: string) => saveTicket({ action: 'reply', ticket_id, body }),

  // Addressed by business, with no thread id, unlike the visitor chat below, which reads and
  // replies by conversation `id`.
  chatSend: (business: Id, message: string) => post('/api/chat/messages', { business, message }),
  visitorChatMessages: (id: Id) => get('/api/visitor-chat/messages', { id }),
  visitorChatReply: (id: Id, message: string) =>
    post('/api/visitor-chat/messages', { id, message }),
};
