/*
 * Draws one message together with its surroundings: the action chips when it is selected, then the
 * bubble with its quote, topic, content, translation and time. System messages are a centred
 * caption instead of a bubble. A long press toggles the selection in the thread, which comes back
 * as a prop and reveals the chips; Reply then goes to the outbox and Translate to the thread. The
 * row holds no state of its own, which suits a list that recycles its rows.
 */
import { Pressable, StyleSheet } from 'react-native';

import { useStyles, useTheme } from '@/theme/current';
import { useCornerShape } from '@/ui/displayPrefs';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Chip } from '@/ui/forms/Chip';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { clock, type ChatMessage } from './message';
import { Aside, MessageContent } from './MessageContent';
import type { SupportChat } from './supportChat';
import { topicLine } from './topic';
import { AnimBubble } from '../kit/AnimBubble';
import { chatStyles } from '../kit/chatStyles';

interface MessageRowProps {
  chat: SupportChat;
  message: ChatMessage;
  selected: boolean;
  translating: boolean;
  /**
   * Undefined while there is no translation for this message; an empty one is treated the same
   * way.
   */
  translation: string | undefined;
  onPhoto: (url: string) => void;
}

export function MessageRow(props: MessageRowProps) {
  const { chat, message, selected, translation } = props;
  const shared = useStyles(chatStyles);
  // A deleted message gets no chips even while it is selected. Translation is offered for text
  // messages only, and the chip calls the same method whether it reads "Translate" or "Hide".
  return (
    <AnimBubble item={message}>
      <View testID="message" style={shared.row}>
        {selected && !message.deleted ? (
          <HStack gap={6} justify={message.mine ? 'flex-end' : 'flex-start'} style={styles.actions}>
            <Chip
              label="Reply"
              icon="arrow-undo-outline"
              onPress={() => chat.outbox.startReply(message)}
            />
            {message.kind === 'text' ? (
              <Chip
                label={translation ? 'Hide' : 'Translate'}
                icon="language-outline"
                onPress={() => void chat.thread.translateMsg(message)}
              />
            ) : null}
          </HStack>
        ) : null}
        {message.kind === 'system' ? (
          <Text variant="caption" tone="faint" translate={false} style={styles.system}>
            {message.body}
          </Text>
        ) : (
          <Bubble {...props} />
        )}
      </View>
    </AnimBubble>
  );
}

/**
 * Offers the long press as an accessibility action, so that screen reader users can select a
 * message too.
 */
const LONG_PRESS = [{ name: 'longpress' }];

function Bubble({ chat, message, translating, translation, onPhoto }: MessageRowProps) {
  const theme = useTheme();
  const shared = useStyles(chatStyles);
  const { id, mine, deleted, meta } = message;
  // The customer's own side uses one colour for both strengths of text; the other side has a full
  // one for the content and a softer one for the quote, topic and time.
  const color = mine ? theme.onPrimary : theme.ink;
  const muted = mine ? theme.onPrimary : theme.sub;
  // Handed to the content as well, because a photo, file or link takes the touch for itself and
  // the bubble's own long press would not fire there.
  const select = () => chat.thread.toggleSelected(id);
  // Quote and topic are left out of a deleted message, as they would still show part of it.
  // useCornerShape is a hook although it is called within the markup, so no early return may be
  // placed above this one. The quote's border and the spinner use the primary colour only on the
  // other side and fall back to the text colour on the customer's own.
  return (
    <Pressable
      onLongPress={select}
      accessibilityActions={LONG_PRESS}
      onAccessibilityAction={select}
      style={useCornerShape([shared.bubble, styles.bubble, mine ? shared.mine : shared.theirs])}
    >
      {mine ? null : (
        <Text variant="caption" tone="primary" weight="700">
          Support
        </Text>
      )}
      {meta.reply_text && !deleted ? (
        <View style={[styles.quote, { borderColor: mine ? color : theme.primary }]}>
          <Text
            variant="small"
            translate={false}
            numberOfLines={1}
            style={[shared.italic, { color: muted }]}
          >
            {meta.reply_text}
          </Text>
        </View>
      ) : null}
      {meta.context && !deleted ? (
        <HStack gap={5} style={styles.topic}>
          <Icon name="pricetag-outline" size={12} color={muted} />
          <Text
            variant="caption"
            translate={false}
            numberOfLines={1}
            style={[shared.shrink, { color: muted }]}
          >
            {topicLine(meta.context)}
          </Text>
        </HStack>
      ) : null}
      <MessageContent message={message} color={color} onPhoto={onPhoto} onLongPress={select} />
      {translating ? <GlowSpinner size={16} color={mine ? color : theme.primary} /> : null}
      {translation ? (
        <View style={styles.translation}>
          <Aside icon="language-outline" text={translation} color={muted} />
        </View>
      ) : null}
      <Text translate={false} style={[shared.time, { color: muted }]}>
        {clock(message.at)}
      </Text>
    </Pressable>
  );
}

/** Shows on either side's bubble, in both themes. */
const VEIL = 'rgba(128,128,128,0.2)';

/**
 * The bubble's maximum width keeps even a long message from filling the row, so the side it
 * belongs to stays visible.
 */
const styles = StyleSheet.create({
  actions: { marginBottom: 6 },
  system: { paddingHorizontal: 24, paddingVertical: 4, textAlign: 'center' },
  bubble: { maxWidth: '78%' },
  quote: { paddingLeft: 8, borderLeftWidth: 2 },
  topic: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 8, backgroundColor: VEIL },
  translation: { paddingTop: 6, borderTopWidth: 1, borderTopColor: VEIL },
});
