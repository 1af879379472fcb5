import { createLatest } from '@/lib/latest';
import { createStore } from '@/lib/store';
import { asText, firstText } from '@/net/reading';
import { isFailure } from '@/net/result';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { unconfirmed, warnIfUnanswered } from '@/ui/data/unconfirmed';
import { createVoiceRecorder } from '@/ui/media/voiceRecorder';
import type { NavActions } from '@/ui/navigation/nav';

import {
  assignment,
  parseVoiceIntent,
  type ActionIntent,
  type AppUser,
  type TaskIntent,
} from './intent';
import { timeText, toSql } from './when';
import { transcribe } from '../kit/upload';

export type Phase =
  'idle' | 'listening' | 'ready' | 'understanding' | 'confirm' | 'processing' | 'done' | 'error';

interface CommandState {
  phase: Phase;
  text: string;
  pending: ActionIntent | null;
  result: string;
  error: string;
}
type Outcome = Partial<CommandState>;

const IDLE: CommandState = { phase: 'idle', text: '', pending: null, result: '', error: '' };

export const HELP = [
  'I can:',
  '• open screens — “show me the collection”, “open my wishlist”',
  '• find your things — “show my orders”, “show certificates”',
  '• set reminders — “remind me tomorrow at 10 am”',
  '• answer questions about our jewellery and your orders',
].join('\n');

const done = (result: string): Outcome => ({ phase: 'done', result });
const failed = (error: string): Outcome => ({ phase: 'error', error });

async function ask(question: string) {
  const response = await api.assistantChat(question);
  const answer = isFailure(response) ? '' : firstText(response, 'reply', 'message', 'answer');
  return answer
    ? done(answer)
    : failed(asText(response.message) || 'The assistant could not answer that.');
}

async function save(intent: TaskIntent, created_by: string): Promise<Outcome> {
  const { kind, title, when } = intent;
  const { assignee = '', assignee_id = null } = intent.kind === 'task' ? intent : {};
  const due_at = when && toSql(when);
  const response = await api.appTaskCreate({
    title,
    kind,
    assignee,
    assignee_id,
    due_at,
    created_by,
  });
  // "idle" keeps the command without asking to try again, as "error" would.
  if (warnIfUnanswered(response, unconfirmed(`the ${kind}`, 'saved', 'under Tasks'))) {
    return { phase: 'idle' };
  }
  if (!response.success) return failed(asText(response.message) || 'Could not save that.');
  if (kind === 'task') return done(`Task assigned${assignment(assignee, when)}.`);
  return done(when ? `Reminder saved for ${timeText(when)}.` : 'Reminder saved.');
}

function open(intent: Exclude<ActionIntent, TaskIntent>, nav: NavActions | null) {
  if (intent.kind === 'catalogue') nav?.navigate('ImageCatalogue', { q: intent.query });
  else if (intent.screen) nav?.navigate(intent.screen);
  else nav?.reset('Main', { tab: intent.tab });
}

/** The voice command screen's state, from the recording to the result. */
export function createCommandCenter() {
  const state = createStore(IDLE);
  const recorder = createVoiceRecorder();
  const steps = createLatest();

  /** Starts a step and ends any recording. Its `finish` is ignored once a newer step has begun. */
  function begin(change: Outcome) {
    const isLatest = steps.start();
    recorder.cancel();
    state.patch(change);
    return function finish(outcome: Outcome) {
      if (isLatest()) state.patch(outcome);
      return isLatest();
    };
  }

  async function listen() {
    const finish = begin({ ...IDLE, phase: 'listening' });
    const result = await recorder.start();
    if (result.started) return;
    finish(
      failed(result.denied ? 'Microphone permission denied.' : 'Could not start the microphone.'),
    );
  }

  async function sendRecording() {
    const stopped = recorder.stop();
    const finish = begin({ phase: 'understanding', pending: null, result: '', error: '' });
    try {
      const recording = await stopped;
      if (!recording) return finish(failed('Recording failed.'));
      const text = await transcribe(recording, 'command');
      const error = 'Could not make out the audio. Type it instead.';
      finish({ phase: 'ready', ...(text ? { text } : { error }) });
    } catch {
      finish(failed('Recording failed.'));
    }
  }

  async function send(users: readonly AppUser[] | undefined) {
    const intent = parseVoiceIntent(state.get().text, { users });
    if (intent.kind === 'none' || state.get().phase === 'processing') return;
    const finish = begin({ phase: 'processing', error: '' });
    if (intent.kind === 'help') finish(done(HELP));
    else if (intent.kind === 'ask') finish(await ask(intent.question));
    else finish({ phase: 'confirm', pending: intent });
  }

  async function confirm(nav: NavActions | null, author: string) {
    const intent = state.get().pending;
    if (!intent) return;
    const finish = begin({ phase: 'processing', pending: null });
    try {
      if (intent.kind === 'catalogue' || intent.kind === 'open') {
        finish({ phase: 'done' });
        return open(intent, nav);
      }
      const outcome = await save(intent, author);
      // The user has moved on, but must still learn that it wasn't saved.
      if (!finish(outcome) && outcome.error) showAlert('Not saved', outcome.error);
    } catch {
      finish(failed('Something went wrong.'));
    }
  }

  return {
    state,
    send,
    confirm,
    tapMic: () => (state.get().phase === 'listening' ? sendRecording() : listen()),
    setText: (text: string) => state.patch({ text }),
    suggest: (text: string) => void begin({ phase: 'ready', text }),
    reset: () => void begin(IDLE),
  };
}
