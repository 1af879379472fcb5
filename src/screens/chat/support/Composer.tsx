/*
 * Holds the two forms of the chat's bottom row: the composer for text and photos, and the bar that
 * replaces it during a recording. Both only show state and forward presses; the draft, the flags
 * and the actions belong to the outbox and the attachments. Handlers such as `outbox.send` and
 * `outbox.draft.set` are passed on without their object, so they must not rely on `this`.
 */
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { useStore } from '@/lib/store';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { HStack } from '@/ui/layout/HStack';
import { mmss } from '@/ui/media/mmss';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { SupportChat } from './supportChat';
import { chatStyles } from '../kit/chatStyles';
import { ComposerInput } from '../kit/ComposerInput';
import { Disc } from '../kit/Disc';
import { SEND_SIZE, SendButton } from '../kit/SendButton';

export function Composer({ chat: { outbox, attachments } }: { chat: SupportChat }) {
  // Each optional button has its own feature flag. With `voice_notes` off, an empty draft leaves
  // no button at the end of the row.
  const { feat } = useConfig();
  const { primary, onPrimary } = useTheme();
  const shared = useStyles(chatStyles);
  // Text of spaces alone counts as empty, so the microphone shows instead of the send button.
  // Their different keys make React mount a new button at the change, which keeps a press
  // animation from carrying over.
  const text = useStore(outbox.draft);
  // `sending` disables only the send button, so the next message can be typed meanwhile.
  // `uploading` locks the field and the photo buttons and puts a spinner in the last place.
  const { sending, uploading } = useStore(outbox.state);
  // A height of 36 with 6 below puts the centre at 24, level with the 48 high send button.
  const attach = { size: 36, color: primary, disabled: uploading, style: styles.attach };
  return (
    <HStack align="flex-end" style={shared.composer}>
      {feat('clientchat', 'photo_attach') ? (
        <IconButton
          {...attach}
          icon="image-outline"
          label="Attach a photo"
          onPress={attachments.pickPhoto}
        />
      ) : null}
      {feat('clientchat', 'camera') ? (
        <IconButton
          {...attach}
          icon="camera-outline"
          label="Take a photo"
          onPress={attachments.takePhoto}
        />
      ) : null}
      <ComposerInput
        multiline
        accessibilityLabel="Message"
        placeholder={uploading ? 'Uploading…' : 'Type a message…'}
        editable={!uploading}
        value={text}
        onChangeText={outbox.draft.set}
      />
      {uploading ? (
        <Disc size={SEND_SIZE} style={styles.uploading}>
          <GlowSpinner size={18} color={onPrimary} />
        </Disc>
      ) : text.trim() ? (
        <SendButton key="send" disabled={sending} onPress={outbox.send} />
      ) : feat('clientchat', 'voice_notes') ? (
        <SendButton key="mic" icon="mic" onPress={attachments.startRec} />
      ) : null}
    </HStack>
  );
}

export function RecordingBar({
  seconds,
  onStop,
}: {
  seconds: number;
  /**
   * True discards the recording; false finishes it, as the send button does.
   */
  onStop: (cancel: boolean) => unknown;
}) {
  const { danger } = useTheme();
  const shared = useStyles(chatStyles);
  return (
    <HStack style={[shared.composer, styles.recording]}>
      <IconButton
        icon="trash-outline"
        label="Discard voice note"
        size={40}
        color={danger}
        onPress={() => onStop(true)}
      />
      <View style={styles.dot} />
      <Text variant="subheading" translate={false} style={styles.elapsed}>
        {mmss(seconds)}
      </Text>
      <Text variant="caption" tone="sub" numberOfLines={2} style={shared.fill}>
        Recording… tap send to finish
      </Text>
      <SendButton onPress={() => onStop(false)} />
    </HStack>
  );
}

/**
 * The margin of 5 makes the spinner's disc 38 + 10 = 48 wide, like the button it replaces, so the
 * field keeps its width. Tabular digits are equally wide, which stops the elapsed time from
 * shifting the text beside it each second.
 */
const styles = StyleSheet.create({
  attach: { marginBottom: 6 },
  uploading: { margin: 5 },
  recording: { gap: 8 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '#ef4444' },
  elapsed: { fontVariant: ['tabular-nums'] },
});
