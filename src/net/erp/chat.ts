/** The team chat. */
import { encodeComponent } from '@/lib/uri';

import { erpUrl } from './core';
import { devicePushToken } from './pushSource';
import { get, post, posts, reads } from './requests';
import { path } from '../path';
import type { Fields, Id } from '../reading';
import type { ErpResult } from '../result';

const conversation = (id: Id) => path`/api/chat/conversations/${id}`;
/**
 * Message 42 of conversation 7 becomes /api/chat/conversations/7/messages/42; actions on it append
 * their own suffix.
 */
const message = (id: Id, messageId: Id) => conversation(id) + path`/messages/${messageId}`;

/** Reduces a response to its list and `success`; one without the list is returned unchanged. */
async function listOf(field: string, request: Promise<ErpResult>): Promise<ErpResult> {
  const response = await request;
  // Only null or undefined counts as missing, so an empty list is still a success, and an error
  // response keeps its `error` field. Other fields are dropped: { users: [], total: 0 } becomes {
  // success: true, users: [] }.
  return response[field] == null ? response : { success: true, [field]: response[field] };
}

export const chat = {
  ...reads({
    erpChatLangPrefs: '/api/chat/lang-prefs',
    erpChatNotifPrefs: '/api/chat/notif-prefs',
  }),
  ...posts({
    erpChatCreate: '/api/chat/conversations',
    erpChatSetLangPrefs: '/api/chat/lang-prefs',
    erpChatSetNotifPrefs: '/api/chat/notif-prefs',
    erpChatKbCreate: '/api/chat/kb',
  }),

  // People and channels
  erpChatMembers: () => listOf('users', get('/api/chat/users')),
  erpChatClients: () => listOf('clients', get('/api/chat/clients')),
  // Passing false lifts the block through the same endpoint; archive, pin and star below work the
  // same way.
  erpChatBlock: (user_id: Id, block = true) => post('/api/chat/block', { user_id, block }),
  erpChatChannels: () => listOf('channels', get('/api/chat/channels')),
  erpChatJoin: (id: Id) => post(path`/api/chat/channels/${id}/join`),
  erpChatLeave: (id: Id) => post(path`/api/chat/channels/${id}/leave`),

  // Conversations
  erpChat: () => listOf('conversations', get('/api/chat/conversations')),
  erpChatArchive: (id: Id, archived = true) => post(`${conversation(id)}/archive`, { archived }),
  erpChatRead: (id: Id, last_id: Id) => post(`${conversation(id)}/read`, { last_id }),
  erpChatMute: (id: Id, muted: boolean) => post(`${conversation(id)}/mute`, { muted }),
  erpChatPins: (id: Id) => listOf('pins', get(`${conversation(id)}/pins`)),
  erpChatSearch: (id: Id, q: string) => listOf('results', get(`${conversation(id)}/search`, { q })),
  // The text is encoded into the URL by hand, so `q` is present even when there is no text: null
  // gives `?q=`.
  erpChatSearchAll: (q?: string | null) =>
    get(`/api/chat/search-all?q=${encodeComponent(q ?? '')}`),
  // Without an id the path carries 0 in its place: /api/chat/conversations/0/tasks.
  erpChatTasks: (id?: Id | null) => get(`${conversation(id || 0)}/tasks`),
  erpChatTaskCreate: (id: Id, task: object) => post(`${conversation(id)}/tasks`, task),
  erpChatMeetingNotes: (id: Id, notes: string) =>
    post(`${conversation(id)}/meeting-notes`, { notes }),
  erpChatSlash: (id: Id, text: string) => post(`${conversation(id)}/slash`, { text }),

  // Messages
  async erpChatMessages(id: Id, after: Id = 0): Promise<ErpResult> {
    const response = await get(`${conversation(id)}/messages`, { after });
    // Unlike `listOf`, this keeps the response's other fields, and a `success` sent by the server
    // wins because it is spread last. An empty array is truthy, so a conversation with nothing new
    // also succeeds.
    return response.messages ? { success: true, ...response } : response;
  },
  // The conversation's id goes into the path and is taken out of the body; the other fields are
  // sent as given.
  erpChatSend: ({ conversation_id, ...fields }: Fields & { conversation_id: Id }) =>
    post(`${conversation(conversation_id)}/messages`, fields),
  async erpChatUpload(file: object): Promise<ErpResult> {
    const response = await post('/api/chat/upload', file);
    const { url } = response;
    // A URL relative to the server, such as /files/a.m4a, gets the ERP base in front so that it
    // can be opened outside the ERP site. An absolute URL, or a response without one, passes
    // through unchanged.
    return typeof url === 'string' && url.startsWith('/')
      ? { ...response, url: erpUrl(url) }
      : response;
  },
  erpChatEdit: (id: Id, messageId: Id, body: string) =>
    post(`${message(id, messageId)}/edit`, { body }),
  erpChatDelete: (id: Id, messageId: Id) => post(`${message(id, messageId)}/delete`),
  erpChatReact: (id: Id, messageId: Id, emoji: string) =>
    post(`${message(id, messageId)}/react`, { emoji }),
  erpChatPin: (id: Id, messageId: Id, pin = true) => post(`${message(id, messageId)}/pin`, { pin }),
  erpChatStar: (id: Id, messageId: Id, star = true) =>
    post(`${message(id, messageId)}/star`, { star }),
  erpChatCardAction: (id: Id, messageId: Id, action: string) =>
    post(`${message(id, messageId)}/card-action`, { action }),

  // Language, voice and AI
  erpChatTranslate: (text: string, to?: string) =>
    post('/api/chat/translate', { text, ...(to && { to }) }),
  // An empty or missing `to` is left out of the body, as in the single translation above.
  erpChatTranslateBatch: (items: readonly unknown[], to?: string) =>
    post('/api/chat/translate-batch', { items, ...(to && { to }) }),
  erpChatRewrite: (text: string, tone: string) => post('/api/chat/rewrite', { text, tone }),
  erpChatAI: (id: Id, action: string, instruction?: string) =>
    post(`${conversation(id)}/ai`, { action, instruction }),
  // The defaults describe an m4a voice recording, so a caller with another format must pass both
  // `mime` and `filename`. `to_english` is sent as a boolean in every request, but `lang` only
  // when it is set.
  erpChatTranscribe: (
    dataUrl: string,
    mime = 'audio/m4a',
    filename = 'voice.m4a',
    { toEnglish, lang }: { toEnglish?: boolean; lang?: string } = {},
  ) =>
    post('/api/chat/transcribe', {
      dataUrl,
      mime,
      filename,
      to_english: toEnglish === true,
      ...(lang && { lang }),
    }),
  // The voice and auto-reply methods live under /api/erpapp/chat/, so they cannot use the
  // `conversation` helper.
  erpChatVoice: (id: Id, recording: object) => post(path`/api/erpapp/chat/${id}/voice`, recording),
  erpChatAutoReply: (id: Id) => get(path`/api/erpapp/chat/${id}/autoreply`),
  erpChatAutoReplySet: (id: Id, mode: string) =>
    post(path`/api/erpapp/chat/${id}/autoreply`, { mode }),

  // Knowledge base
  erpChatKbList: (q?: string | null) => get(`/api/chat/kb?q=${encodeComponent(q ?? '')}`),
  erpChatKbUse: (id: Id) => post(path`/api/chat/kb/${id}/use`),
  // Deletes with a POST to a `/delete` path, as `erpChatDelete` does for messages.
  erpChatKbDelete: (id: Id) => post(path`/api/chat/kb/${id}/delete`),

  async erpChatPushRegister(platform?: string): Promise<ErpResult> {
    const token = await devicePushToken();
    // Without a device token nothing is sent, and the caller gets `ok: false` instead of an error.
    if (!token) return { ok: false };
    // Expo's push tokens start with this prefix; any other token is registered as a Firebase one.
    const provider = token.startsWith('ExponentPushToken') ? 'expo' : 'fcm';
    return post('/api/chat/push/register', { token, provider, platform: platform || '' });
  },
};
