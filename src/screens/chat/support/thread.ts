import { playNotifySound } from '@/context/notifications/notifySound';
import { createStore } from '@/lib/store';
import { asList, asText } from '@/net/reading';
import { api } from '@/net/storefront';
import type { LoadState } from '@/ui/data/useLoad';

import { readMessage, type ChatMessage } from './message';

const POLL_MS = 3000;

export type Thread = ReturnType<typeof createThread>;

/** The messages of the support chat, kept up to date by polling. */
export function createThread() {
  const messages = createStore<readonly ChatMessage[]>([]);
  /** The newest message from the showroom that came in while the chat was open. */
  const received = createStore<ChatMessage | null>(null);
  /** Null once the conversation has loaded; later failures wait for the next poll. */
  const state = createStore<LoadState | null>({ loading: true });
  const marks = createStore({
    selected: 0,
    translating: 0,
    translations: {} as Record<number, string | undefined>,
  });
  let cursor = 0;
  let isOpen = false;

  async function pollMessages(full = false) {
    const response = await api.custChat(full ? 0 : cursor);
    // A poll has loaded the messages already; this older response may lack the newest.
    if (!isOpen || (full && !state.get())) return;
    if (!response.success) {
      if (state.get()) state.set({ error: true, message: asText(response.message) });
      return;
    }
    const listed = asList(response.messages, readMessage);
    if (full) messages.set(listed);
    else append(listed);
    cursor = listed.at(-1)?.id ?? cursor;
    state.set(null);
  }

  function append(listed: ChatMessage[]) {
    if (!listed.length) return;
    const known = new Set(messages.get().map(({ id }) => id));
    const news = listed.filter(({ id }) => !known.has(id));
    if (news.length) messages.set([...messages.get(), ...news]);
    if (listed.some(({ mine }) => !mine)) playNotifySound();
    received.set(news.findLast(({ mine }) => !mine) ?? received.get());
  }

  /** Loads and polls, also while the screen is covered; returns the function that stops it. */
  function open() {
    isOpen = true;
    void pollMessages(true);
    const timer = setInterval(() => void pollMessages(), POLL_MS);
    return () => {
      isOpen = false;
      clearInterval(timer);
    };
  }

  const setTranslation = (id: number, text?: string) =>
    marks.patch({ translations: { ...marks.get().translations, [id]: text } });

  /** Shows a message's English translation, or hides it again. */
  async function translateMsg({ id, body }: ChatMessage) {
    marks.patch({ selected: 0 });
    if (marks.get().translations[id]) return setTranslation(id);
    marks.patch({ translating: id });
    const response = await api.custChatTranslate(body, 'en');
    if (marks.get().translating === id) marks.patch({ translating: 0 });
    if (response.ok && asText(response.text)) setTranslation(id, asText(response.text));
  }

  const toggleSelected = (id: number) =>
    marks.patch({ selected: marks.get().selected === id ? 0 : id });

  return {
    messages,
    received,
    state,
    marks,
    open,
    isOpen: () => isOpen,
    pollMessages,
    translateMsg,
    toggleSelected,
  };
}
