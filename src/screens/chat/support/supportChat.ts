/*
 * Ties the message thread, the outbox and the attachments of one support chat together and gives
 * them a common start and end. The outbox works on the thread and the attachments on the outbox,
 * hence the order of creation.
 */
import { track } from '@/diagnostics/analytics';

import { createAttachments } from './attachments';
import { createOutbox } from './outbox';
import { createThread } from './thread';
import type { Topic } from './topic';

const AUTOSEND_MS = 400;

export type SupportChat = ReturnType<typeof createSupportChat>;

/** The support chat's state while its screen is open, also while the assistant pane shows. */
export function createSupportChat(topic: Topic | null, ai: boolean) {
  const thread = createThread();
  const outbox = createOutbox(thread, topic);
  const attachments = createAttachments(outbox);

  /** Returns the function that closes it. */
  function open() {
    const openedAt = Date.now();
    track('chat.open', {
      module: 'chat',
      props: { source: topic?.kind || (ai ? 'ai' : 'direct') },
    });
    const stopPolling = thread.open();
    // Stays undefined when nothing is to be sent, which clearTimeout accepts.
    const autosend =
      topic?.autosend && !ai ? setTimeout(() => void outbox.send(), AUTOSEND_MS) : undefined;
    // Closing within 400 ms also cancels the automatic message.
    return () => {
      track('chat.close', { module: 'chat', props: { dwell_ms: Date.now() - openedAt } });
      stopPolling();
      clearTimeout(autosend);
      void attachments.stopRec(true);
    };
  }

  return { thread, outbox, attachments, open };
}
