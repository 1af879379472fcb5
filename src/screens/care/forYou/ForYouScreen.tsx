import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { asList, asNumber, asText, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { useTheme } from '@/theme/current';
import { succeeded } from '@/ui/data/succeeded';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { useLoad } from '@/ui/data/useLoad';
import { useWrite } from '@/ui/data/useWrite';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { FirstRows } from '@/ui/layout/BelowFold';
import { Screen } from '@/ui/layout/Screen';

import { PickCard } from './PickCard';
import { readPick } from './picks';

async function loadPicks() {
  const { items, unseen } = await succeeded(api.forYou(), 'Could not load.');
  if (unseen === true || asNumber(unseen)) void api.forYouOpened();
  return asList(items, readPick);
}

async function requestOn(id: Id, action: string) {
  const { message } = await succeeded(api.forYouAction(id, action), 'Please try again.');
  return { id, action, action_at: new Date().toISOString(), reply: asText(message) || 'Sent.' };
}

export function ForYouScreen() {
  const theme = useTheme();
  const { data: picks, state, error, reload, setData } = useLoad(loadPicks, []);
  const [tapped, setTapped] = useState<{ id: Id; action: string }>();
  const request = useWrite(requestOn, {
    onDone: ({ reply, ...change }) => {
      setData((all) => all.map((pick) => (pick.id === change.id ? { ...pick, ...change } : pick)));
      showAlert('Sent', reply);
    },
    onFailed: (message) => showAlert('Not sent', message),
    unconfirmed: unconfirmed('your answer', 'sent', 'at the piece'),
    onUnconfirmed: reload,
  });

  function act(id: Id, action: string) {
    setTapped({ id, action });
    void request.run(id, action);
  }

  return (
    <Screen
      title="For you ✨"
      subtitle="Pieces our team picked for you"
      onRefresh={reload}
      style={styles.content}
    >
      <InlineError message={picks && error} action="Retry" onAction={reload} />
      {picks ? (
        <FirstRows name="For you" rows={picks}>
          {(pick) => (
            <PickCard
              key={pick.id}
              pick={pick}
              disabled={request.busy}
              busyAction={request.busy && tapped?.id === pick.id ? tapped.action : undefined}
              onAct={(action) => act(pick.id, action)}
            />
          )}
        </FirstRows>
      ) : null}
      {state || (picks.length === 0 && !error) ? (
        <FeedbackState
          state={state}
          onRetry={reload}
          color={theme.gold}
          icon="sparkles-outline"
          title="Nothing here yet"
          message="When our team picks pieces for you, they appear here — with your price."
        />
      ) : null}
    </Screen>
  );
}

const styles = StyleSheet.create({ content: { gap: 12 } });
