/*
 * Stacks the bars under the messages and decides which of them show. It holds no state itself: the
 * topic, the reply target and the sending flag come from the outbox's store, the recording from
 * the recorder's. The bars report back through callbacks, and closing one patches its field to
 * null, which makes it vanish on the next render.
 */
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset } from '@/ui/layout/insets';
import { SafeImage } from '@/ui/media/SafeImage';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Composer, RecordingBar } from './Composer';
import type { ReplyTarget } from './message';
import type { SupportChat } from './supportChat';
import { topicLine, type Topic } from './topic';
import { chatStyles } from '../kit/chatStyles';
import { QuickChips } from '../kit/QuickChips';

/**
 * Sent as they stand when picked, and used as the chips' keys, so no two may be equal.
 */
const QUICK_QUESTIONS = [
  'Is this piece available?',
  'What is the best price?',
  'Please share more photos',
  'I want to reserve this',
];

/** Everything below the messages: topic, quick questions, reply target and composer. */
export function BottomBlock({ chat }: { chat: SupportChat }) {
  const { outbox, attachments } = chat;
  const shared = useStyles(chatStyles);
  // The topic and the reply are independent: closing one bar leaves the other in place. `sending`
  // disables the quick questions so that a second one can't be picked meanwhile.
  const { topic, reply, sending } = useStore(outbox.state);
  // While recording, `RecordingBar` replaces the composer and the quick questions hide, but the
  // topic and reply bars stay. The typed text survives the swap because it lives in
  // `outbox.draft`, not in the composer.
  const { recording, seconds } = useStore(attachments.recorder);
  return (
    <View style={[shared.bottomBlock, { paddingBottom: useBottomInset(4) }]}>
      {topic ? <TopicBar topic={topic} onDrop={() => outbox.state.patch({ topic: null })} /> : null}
      {topic?.hasQuickQuestions && !recording ? (
        <QuickChips texts={QUICK_QUESTIONS} disabled={sending} onPick={outbox.sendQuick} />
      ) : null}
      {reply ? <ReplyBar reply={reply} onDrop={() => outbox.state.patch({ reply: null })} /> : null}
      {recording ? (
        <RecordingBar seconds={seconds} onStop={attachments.stopRec} />
      ) : (
        <Composer chat={chat} />
      )}
    </View>
  );
}

/**
 * The close button sits beside the touchable and not inside it, so removing the topic doesn't also
 * open it.
 */
function TopicBar({ topic, onDrop }: { topic: Topic; onDrop: () => void }) {
  const nav = useNav();
  const { primary, sub } = useTheme();
  const styles = useStyles(makeStyles);
  // A document topic opens the documents screen with its type and id; another topic opens its
  // product. Without a `productId`, or without a navigator, a tap does nothing.
  const open = () => {
    if (topic.kind === 'document') {
      nav?.navigate('BizDocs', { type: topic.docType, po: topic.docId });
    } else if (topic.productId) nav?.navigate('Product', { id: topic.productId });
  };
  return (
    <HStack style={styles.topicBar}>
      <Touchable onPress={open} style={styles.topic}>
        {topic.image ? (
          <SafeImage
            uri={topic.image}
            label=""
            iconName="pricetag-outline"
            iconColor={primary}
            style={styles.image}
          />
        ) : (
          <Icon name="pricetag-outline" size={20} color={primary} />
        )}
        <View style={styles.texts}>
          <Text variant="overline" tone="primary" numberOfLines={1} style={styles.caption}>
            Asking about this product · tap to view
          </Text>
          <Text variant="label" translate={false} numberOfLines={1}>
            {topicLine(topic)}
          </Text>
        </View>
      </Touchable>
      <IconButton
        icon="close"
        label="Remove topic"
        size={40}
        iconSize={18}
        color={sub}
        onPress={onDrop}
      />
    </HStack>
  );
}

/**
 * Shows which message the next one answers, cut to a single line. `reply.mine` only picks the
 * heading; closing the bar drops the reply target and leaves the draft alone.
 */
function ReplyBar({ reply, onDrop }: { reply: ReplyTarget; onDrop: () => void }) {
  const { sub } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <HStack style={styles.replyBar}>
      <View style={styles.texts}>
        <Text variant="caption" tone="primary" weight="700">
          {reply.mine ? 'Replying to yourself' : 'Replying to Support'}
        </Text>
        <Text variant="small" tone="sub" translate={false} numberOfLines={1}>
          {reply.text}
        </Text>
      </View>
      <IconButton
        icon="close"
        label="Cancel reply"
        size={40}
        iconSize={18}
        color={sub}
        onPress={onDrop}
      />
    </HStack>
  );
}

/**
 * Shared by both bars. `minWidth: 0` in `texts` lets the column get narrower than its text on the
 * web, so a long line is cut short instead of pushing the close button out.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    topicBar: { paddingLeft: 12, paddingRight: 4, backgroundColor: t.fill },
    topic: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 54 },
    image: { width: 38, height: 38, borderRadius: 8 },
    texts: { flex: 1, minWidth: 0 },
    caption: { fontSize: 10, letterSpacing: 0.2 },
    replyBar: {
      marginTop: 8,
      marginLeft: 12,
      paddingLeft: 10,
      paddingRight: 4,
      borderLeftWidth: 3,
      borderLeftColor: t.primary,
    },
  });
