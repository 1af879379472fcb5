/*
 * Draws the inside of a chat bubble for one message. Deletion is checked first and hides all
 * content; after that the kind picks a card, a voice player, a photo, a file row, a link line or
 * plain text. Most kinds use the text colour handed in by the row, while cards and voice notes
 * choose theirs from the theme and the side the message is on. Photos are opened by the caller
 * through a callback, whereas files and links go straight to the platform's link helpers.
 */
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import { openLink, openWebLink } from '@/platform/links';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SafeImage } from '@/ui/media/SafeImage';
import { VoiceNotePlayer } from '@/ui/media/VoiceNotePlayer';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { ChatMessage, MessageMeta } from './message';
import { DownloadPdf } from '../kit/DownloadPdf';

interface MessageContentProps {
  message: ChatMessage;
  /**
   * Text and icon colour that suits the bubble's background. The card and voice kinds don't
   * receive it.
   */
  color: string;
  onPhoto: (url: string) => void;
  /** For photos, files and links, which handle their touches in place of the bubble. */
  onLongPress: () => void;
}

export function MessageContent({ message, color, onPhoto, onLongPress }: MessageContentProps) {
  const { kind, mine, meta, attachment_url: url } = message;
  // Must come before the switch, so that a deleted photo, file or card loses its content and its
  // touch handling along with it.
  if (message.deleted) {
    return (
      <Text variant="body" style={[styles.italic, { color }]}>
        This message was deleted
      </Text>
    );
  }
  switch (kind) {
    case 'card':
      return <CardBubble meta={meta} mine={mine} />;
    case 'voice':
      return <VoiceBubble url={url} mine={mine} meta={meta} />;
    case 'image':
      // The list recycles its rows, so the key remounts the image when the URL changes and nothing
      // kept for one photo carries over to the next.
      return (
        <Touchable
          accessibilityLabel="View photo"
          onPress={() => onPhoto(url)}
          onLongPress={onLongPress}
        >
          <SafeImage key={url} uri={url} label="" iconSize={36} style={styles.photo} />
        </Touchable>
      );
    case 'file':
      return (
        <Touchable onPress={() => openWebLink(url)} onLongPress={onLongPress} style={styles.file}>
          <Icon name="document-outline" size={22} color={color} />
          <Text
            variant="body"
            weight="600"
            translate={false}
            numberOfLines={1}
            style={[styles.shrink, { color }]}
          >
            {message.attachment_name || 'Attachment'}
          </Text>
        </Touchable>
      );
    // Both kinds differ only in their label. With a link, the line reads "📞 Call: " and the link,
    // and a tap opens it. With an empty link the label stands alone and handles no touches, so a
    // long press reaches the bubble around it.
    case 'meeting':
    case 'call': {
      const text = kind === 'meeting' ? '📅 Meeting' : '📞 Call';
      return meta.link ? (
        <Touchable
          accessibilityRole="link"
          onPress={() => openLink(meta.link)}
          onLongPress={onLongPress}
        >
          <Text variant="body" translate={false} style={[styles.link, { color }]}>
            {`${text}: ${meta.link}`}
          </Text>
        </Touchable>
      ) : (
        <Text variant="body" style={{ color }}>
          {text}
        </Text>
      );
    }
    // Also takes messages whose kind was unknown, since readMessage turns those into "text".
    default:
      return (
        <Text variant="body" translate={false} style={{ color }}>
          {message.body}
        </Text>
      );
  }
}

/** A transcript or a translation. */
export function Aside({ icon, text, color }: { icon: IconName; text: string; color: string }) {
  // Aligned to the top, so the icon stays beside the first line when the text wraps.
  return (
    <HStack gap={6} align="flex-start">
      <Icon name={icon} size={13} color={color} style={styles.asideIcon} />
      <Text variant="small" translate={false} style={[styles.italic, styles.shrink, { color }]}>
        {text}
      </Text>
    </HStack>
  );
}

/**
 * On the customer's own side the player and the transcript both take the colour meant for the
 * primary background. On the other side the player gets no colour and uses its own default. The
 * transcript arrives trimmed, so one made of spaces counts as missing.
 */
function VoiceBubble({ url, mine, meta }: { url: string; mine: boolean; meta: MessageMeta }) {
  const { onPrimary, sub } = useTheme();
  return (
    <>
      <VoiceNotePlayer url={url} duration={meta.duration} color={mine ? onPrimary : undefined} />
      {meta.transcript ? (
        <Aside icon="text-outline" text={meta.transcript} color={mine ? onPrimary : sub} />
      ) : null}
    </>
  );
}

/**
 * Whatever is neither "approve" nor "reject" reads as a request for changes, the empty string
 * included, so the caller has to rule out a missing decision first.
 */
function decisionOf(decision: string) {
  if (decision === 'approve') return { text: '✅ Approved', color: '#16a34a' };
  if (decision === 'reject') return { text: '❌ Rejected', color: '#dc2626' };
  return { text: '✏️ Changes requested', color: '#d97706' };
}

/**
 * Paints its own background on either side, so its texts take their colours from the card and not
 * from the bubble. Empty fields leave out their line instead of a gap. The PDF is titled by the
 * reference, then by the title, so a card with neither gives "Document".
 */
function CardBubble({ meta, mine }: { meta: MessageMeta; mine: boolean }) {
  const theme = useTheme();
  const title = meta.title || 'Document';
  const figures = joined(meta.amount, meta.status);
  const decision = meta.decision ? decisionOf(meta.decision) : null;
  // The decision colours are fixed values, so in the dark theme they are first matched to the
  // card's background.
  return (
    <View style={[styles.card, mine && styles.inset, { backgroundColor: theme.card }]}>
      <HStack gap={6}>
        <Icon name="document-text-outline" size={18} color={theme.primary} />
        <Text variant="subheading" translate={false} numberOfLines={1} style={styles.shrink}>
          {title}
        </Text>
      </HStack>
      {meta.ref ? (
        <Text variant="caption" tone="faint" translate={false}>
          {meta.ref}
        </Text>
      ) : null}
      {figures ? (
        <Text variant="label" translate={false}>
          {figures}
        </Text>
      ) : null}
      {meta.note ? (
        <Text variant="small" tone="sub" translate={false} style={styles.italic}>
          {meta.note}
        </Text>
      ) : null}
      {decision ? (
        <Text
          variant="label"
          style={{ color: theme.dark ? legible(decision.color, theme.card) : decision.color }}
        >
          {decision.text}
        </Text>
      ) : null}
      {meta.doc_id ? <DownloadPdf id={meta.doc_id} title={meta.ref || title} /> : null}
    </View>
  );
}

/**
 * React Native items don't shrink by default, so `shrink` is what lets a long text be cut inside a
 * row instead of running past its edge.
 */
const styles = StyleSheet.create({
  italic: { fontStyle: 'italic' },
  shrink: { flexShrink: 1 },
  link: { textDecorationLine: 'underline' },
  photo: { width: 200, height: 200, borderRadius: 10, backgroundColor: 'rgba(128,128,128,0.12)' },
  file: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 40 },
  asideIcon: { marginTop: 3 },
  card: { minWidth: 190, gap: 3 },
  inset: { padding: 10, borderRadius: 10 },
});
