/*
 * Turns a `PageState` into the card that a screen shows in place of its content. The state's
 * `kind` picks an icon and default wording from a table, and a non-empty title or message in the
 * state replaces that wording. The buttons depend on both the kind and a callback: retrying goes
 * with `error`, asking for a link with `ledger`. A screen can therefore pass both callbacks
 * whatever the state is.
 */
import { ActionButton } from '@/ui/buttons/ActionButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import type { IconName } from '@/ui/Icon';
import { Reveal } from '@/ui/motion/Reveal';

import type { PageState } from './state';

interface StateCardProps {
  state: PageState;
  /** Called by "Ask us to link it", which is hidden without it. */
  onRequest?: () => unknown;
  /** Called by "Try again", which is hidden without it. */
  onRetry?: () => unknown;
}

/**
 * Keyed by `PageState['kind']`, so a new kind doesn't compile until it has a card here.
 */
const CARDS: Record<PageState['kind'], { icon: IconName; title: string; message?: string }> = {
  disabled: {
    icon: 'lock-closed-outline',
    title: 'Not available on your account',
    message: 'Your account manager has switched this off.',
  },
  ledger: {
    icon: 'link-outline',
    title: 'Your account is not linked yet',
    message:
      'Once we link your login to your business account, your orders, bills and production appear here.',
  },
  error: {
    icon: 'cloud-offline-outline',
    title: 'Could not load this',
    message: 'Pull down to try again.',
  },
  empty: { icon: 'file-tray-outline', title: 'Nothing here yet' },
};

/** Replaces a business screen's content: disabled, not linked, failed or empty. */
export function StateCard({ state, onRequest, onRetry }: StateCardProps) {
  const { icon, title, message } = CARDS[state.kind];
  // Decides the error look and also whether `onRetry` is passed on at all.
  const isError = state.kind === 'error';
  return (
    <Reveal>
      <FeedbackState
        card
        error={isError}
        icon={icon}
        title={state.title || title}
        message={state.message || message}
        retryTitle="Try again"
        onRetry={isError ? onRetry : undefined}
      >
        {state.kind === 'ledger' && onRequest ? (
          <ActionButton title="Ask us to link it" onPress={onRequest} />
        ) : null}
      </FeedbackState>
    </Reveal>
  );
}
