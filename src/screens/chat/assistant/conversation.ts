/** The chat's assistant pane and the assistant sheet: two views of one conversation on the server. */
import { formatDate } from '@/lib/dates';
import { createStore } from '@/lib/store';
import { asText, firstText, type Fields } from '@/net/reading';
import { isFailure } from '@/net/result';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { confirm } from '@/platform/confirm';

import { readHistory, turnOf, withoutOverlap, type AssistantTurn } from './turn';

/**
 * What sets the two conversations apart: how a response becomes the answer's text, and what is
 * added to a turn before it is stored.
 */
interface Rules {
  answerText: (response: Fields) => string;
  stamp?: (turn: AssistantTurn) => AssistantTurn;
}

interface ConversationState {
  /** Null until the history has loaded; empty when there is none. */
  history: AssistantTurn[] | null;
  /** What was asked and answered here; the history never replaces it. */
  recent: AssistantTurn[];
  /**
   * True while an answer or a clearing is pending; `ask` refuses to start meanwhile.
   */
  waiting: boolean;
}

function createConversation({ answerText, stamp = (turn) => turn }: Rules) {
  const state = createStore<ConversationState>({ history: null, recent: [], waiting: false });
  const draft = createStore('');
  const add = (turn: AssistantTurn, waiting: boolean) =>
    state.patch({ recent: [...state.get().recent, stamp(turn)], waiting });

  /** Returns a function that cancels it. */
  function loadHistory() {
    // Cancelling does not stop the request; it only makes its response count for nothing.
    let dropped = false;
    void api.assistantHistory().then((response) => {
      // An empty array is truthy, so after `reset` a response still on its way can't bring the
      // cleared turns back.
      if (dropped || state.get().history) return;
      // A failed response gives an empty history, not null, so it counts as loaded.
      const turns = response.success ? readHistory(response.messages) : [];
      // Blank turns go before the comparison: one at the end of the history would keep the turns
      // before it from matching `recent`.
      const spoken = turns.filter(({ text }) => text.trim());
      state.patch({ history: withoutOverlap(spoken, state.get().recent).map(stamp) });
    });
    return () => void (dropped = true);
  }

  /** Resolves to the answer's text, or to '' when nothing was asked. */
  async function ask(text = draft.get()) {
    const question = text.trim();
    // `add` below sets `waiting` before the first await, so of two calls in a row only the first
    // gets past this line.
    if (!question || state.get().waiting) return '';
    draft.set('');
    add(turnOf('user', question), true);
    const response = await api.assistantChat(question);
    const answer = answerText(response);
    add(turnOf('assistant', answer, response), false);
    return answer;
  }

  // Sets `history` to [] and not to null, which makes `loadHistory` ignore a late response.
  const reset = () => state.set({ history: [], recent: [], waiting: false });
  return { state, draft, loadHistory, ask, reset };
}

export type PaneConversation = ReturnType<typeof createPaneConversation>;

export function createPaneConversation(label: string) {
  const conversation = createConversation({
    // Does not look at `success`, so the `message` of a failed response can become the answer.
    answerText: (response) =>
      firstText(response, 'reply', 'text', 'message') ||
      'Sorry, I could not get an answer right now.',
  });
  // Kept outside the state, so it never takes part in the comparison with the history.
  const welcome = turnOf(
    'assistant',
    `Hi! I'm ${label} — ask me about products, prices, your orders or anything in the store.`,
  );

  async function clearAi() {
    const question =
      'Clear this AI conversation? Your previous questions and results will be removed.';
    if (!(await confirm('Clear chat', question, { yes: 'Clear', destructive: true }))) return;
    // Keeps `ask` from adding a turn that the reset would then wipe. A refused clearing lifts this
    // again and leaves the turns as they were.
    conversation.state.patch({ waiting: true });
    const response = await api.assistantClear();
    if (!isFailure(response)) return conversation.reset();
    conversation.state.patch({ waiting: false });
    showAlert('Clear chat', asText(response.message) || 'Could not clear the conversation.');
  }

  return { ...conversation, label, welcome, clearAi };
}

export const timeOfDay = () => formatDate(new Date(), 'HH:mm');

export type SheetConversation = ReturnType<typeof createSheetConversation>;

export const createSheetConversation = () =>
  createConversation({
    // A success without text becomes '…', so the bubble isn't empty. Unlike in the pane, a
    // failure's own message is not shown.
    answerText: ({ success, reply }) =>
      success ? asText(reply) || '…' : 'Sorry, I had trouble responding. Please try again.',
    stamp: (turn) => ({ ...turn, at: timeOfDay() }),
  });
