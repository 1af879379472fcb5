/*
 * Shows a conversation owned by the parent as a list of turns above a composer. A missing history
 * counts as loading and makes the effect request it; the result comes back through the state store
 * and redraws the list. The composer reads the draft by itself and asks through the same
 * conversation.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset } from '@/ui/layout/insets';
import { useNav } from '@/ui/navigation/nav';
import { View } from '@/ui/View';

import type { PaneConversation } from './conversation';
import { TurnList } from './TurnList';
import { chatStyles } from '../kit/chatStyles';
import { ComposerInput } from '../kit/ComposerInput';

/** The assistant's pane of the chat screen. */
export function AssistantPane({ conversation }: { conversation: PaneConversation }) {
  const nav = useNav();
  const { primary } = useTheme();
  const { history, recent, waiting } = useStore(conversation.state);
  // An empty array is a loaded history without turns, so it doesn't count as loading.
  const isLoading = !history;
  // Tied to the loading state and not to mounting, so a history that goes missing again is
  // requested again. What `loadHistory` returns becomes the clean-up, run when loading ends or the
  // pane is removed.
  useEffect(() => (isLoading ? conversation.loadHistory() : undefined), [conversation, isLoading]);

  // An empty history shows the welcome, while a missing one shows no earlier turns beside the
  // spinner. This way the welcome doesn't flash up before a history that has turns.
  const earlier = history?.length === 0 ? [conversation.welcome] : (history ?? []);
  return (
    <>
      <TurnList
        name={conversation.label}
        earlier={earlier}
        recent={recent}
        onProduct={(id) => nav?.navigate('Product', { id })}
      >
        {waiting || isLoading ? <GlowSpinner color={primary} style={styles.spinner} /> : null}
      </TurnList>
      <PaneComposer conversation={conversation} waiting={waiting} />
    </>
  );
}

function PaneComposer({
  conversation,
  waiting,
}: {
  conversation: PaneConversation;
  waiting: boolean;
}) {
  const { primary, onPrimary } = useTheme();
  const shared = useStyles(chatStyles);
  const text = useStore(conversation.draft);
  // Wrapped so that the press or submit event isn't passed on as the question.
  const askAi = () => void conversation.ask();
  return (
    <View style={[shared.bottomBlock, { paddingBottom: useBottomInset(4) }]}>
      <HStack style={[shared.composer, styles.composer]}>
        <ComposerInput
          accessibilityLabel="Question"
          placeholder={`Ask ${conversation.label}…`}
          returnKeyType="send"
          submitBehavior="submit"
          blurOnSubmit={false}
          value={text}
          onChangeText={conversation.draft.set}
          onSubmitEditing={askAi}
        />
        <IconButton
          icon="send"
          label="Send"
          size={42}
          iconSize={18}
          color={onPrimary}
          disabled={waiting}
          onPress={askAi}
          style={[styles.send, { backgroundColor: primary }, waiting && styles.waiting]}
        />
      </HStack>
    </View>
  );
}

/**
 * The send button's radius of 21 is half its size of 42, which makes it a circle.
 */
const styles = StyleSheet.create({
  spinner: { marginHorizontal: 24, marginVertical: 12 },
  composer: { gap: 8, paddingHorizontal: 12 },
  send: { borderRadius: 21 },
  waiting: { opacity: 0.6 },
});
