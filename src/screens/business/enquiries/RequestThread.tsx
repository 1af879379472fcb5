/*
 * Shows a request as a header that unfolds into its pieces, its note, the messages and a reply
 * box. `threadOf` splits the row's text into these parts on each render, so a reloaded row brings
 * the new conversation with it. The text being typed belongs to the parent's draft, while this
 * component holds only the expanded state and the running post. After a reply is sent the draft is
 * cleared and the parent reloads the list; nothing is added to the messages here.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { counted, joined } from '@/lib/text';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { IconButton } from '@/ui/buttons/IconButton';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Field } from '@/ui/forms/Field';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { progressLine, requestText, type EnquiryRow } from './enquiries';
import { itemChip, threadOf, threadPill } from './thread';
import type { ThreadMessage, ThreadPiece } from './thread';
import { Pill } from '../kit/blocks';
import { Chevron } from '../kit/controls';
import { dmy } from '../kit/figures';
import { TINT } from '../kit/tints';
import type { Draft } from '../kit/useDrafts';
import { usePortalPost } from '../kit/usePortalPost';

/**
 * Handed to the post for the case where it stays unknown whether the reply got through.
 */
const MAYBE_REPLIED = unconfirmed('your reply', 'sent', 'at this conversation');

interface RequestThreadProps {
  row: EnquiryRow;
  /** The reply being typed. */
  draft: Draft;
  /** Called after a reply was sent; reload the list, which then holds it. */
  onReplied: () => unknown;
}

/** One request as an expandable conversation with a reply box. */
export function RequestThread({ row, draft, onReplied }: RequestThreadProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  // A thread that mounts with an unfinished reply starts open, so the customer sees that text
  // again. The draft is looked at only on the first render; later typing or clearing doesn't fold
  // or unfold the thread.
  const [expanded, setExpanded] = useState(draft.value !== '');
  // An unconfirmed reply also reloads the list, because the reply may be in it already. The draft
  // is not cleared in that callback.
  const reply = usePortalPost('enquiries/reply', {
    unconfirmed: MAYBE_REPLIED,
    onUnconfirmed: onReplied,
  });
  const { pieces, note, messages } = threadOf(row);
  // A request without an id gives a bare "#".
  const number = `#${row.id ?? ''}`;
  const progress = progressLine(row.progress);
  // Stays `false` for an open request, so the header leaves it out. The `trim` removes the
  // trailing space when the order has no number.
  const converted = row.converted && `✓ Converted to order ${row.converted_ref}`.trim();
  // A request whose text names no pieces shows that text as it was written. With pieces it stays
  // empty, because the rows already say the same.
  const plainText = pieces.length ? '' : requestText(row.body);

  // Both the button and the keyboard's send key end here. The key doesn't pass through the
  // button's `disabled`, so blank text has to be refused here as well.
  const send = async () => {
    const text = draft.value.trim();
    // Stops here when the post doesn't succeed, which leaves the typed text in the box for another
    // try.
    if (!text || !(await reply.run({ id: row.id, text }))) return;
    // Clears only after the post has succeeded, and names the text that was sent. The reload that
    // follows is not awaited, so `send` ends without it.
    draft.clear(text);
    void onReplied();
  };

  // The header's second text line appears only when the request is converted or has progress, and
  // the dot between the two only when both are there. The prompt that the team will reply stands
  // until the row has an answer. Pieces and messages are keyed by index, as neither carries an id.
  return (
    <View style={styles.thread}>
      <Touchable
        accessibilityState={{ expanded }}
        onPress={() => setExpanded(!expanded)}
        style={styles.header}
      >
        <HStack gap={8}>
          <Text variant="body" weight="700" numberOfLines={2} translate={false} style={styles.fill}>
            {row.subject || row.title || `Request ${number}`}
          </Text>
          <Pill {...threadPill(row)} />
          <Chevron expanded={expanded} />
        </HStack>
        <Text variant="caption" tone="sub">
          {joined(number, dmy(row.at), pieces.length && counted(pieces.length, 'piece'))}
        </Text>
        {converted || progress ? (
          <Text variant="caption" tone="sub" weight="700">
            {converted ? <Text style={styles.converted}>{converted}</Text> : null}
            {converted && progress ? ' · ' : ''}
            {progress}
          </Text>
        ) : null}
      </Touchable>
      {expanded ? (
        <View style={styles.body}>
          {pieces.map((piece, index) => (
            <PieceRow key={index} {...piece} />
          ))}
          {note ? (
            <Text variant="small" translate={false}>
              <Text weight="700">Note: </Text>
              {note}
            </Text>
          ) : null}
          {plainText ? (
            <Text variant="small" translate={false}>
              {plainText}
            </Text>
          ) : null}
          {messages.map((message, index) => (
            <Bubble key={index} {...message} />
          ))}
          {row.answer ? null : (
            <Text variant="caption" tone="sub">
              Our team will reply here.
            </Text>
          )}
          <HStack gap={8} align="flex-end">
            <View style={styles.fill}>
              <Field
                accessibilityLabel="Reply"
                placeholder="Reply to our team…"
                autoCapitalize="sentences"
                autoCorrect
                maxLength={2000}
                value={draft.value}
                onChangeText={draft.onChangeText}
                onSubmitEditing={send}
                returnKeyType="send"
              />
            </View>
            <IconButton
              icon="send"
              label="Send"
              size={50}
              iconSize={18}
              color={theme.onPrimary}
              disabled={reply.busy || !draft.value.trim()}
              onPress={send}
              style={styles.send}
            />
          </HStack>
        </View>
      ) : null}
    </View>
  );
}

/**
 * `tracked` is undefined when no item of the row matched the piece; the row then has no status
 * chip.
 */
function PieceRow({ code, name, qty, note, tracked }: ThreadPiece) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <HStack gap={8} align="flex-start">
      <Icon name="diamond-outline" size={15} color={primary} style={styles.glyph} />
      <View style={styles.piece}>
        <Text variant="label" translate={false}>
          {name ? `${code}  ${name}` : code}
        </Text>
        {note ? (
          <Text variant="caption" tone="sub" translate={false} style={styles.italic}>
            {`“${note}”`}
          </Text>
        ) : null}
        {tracked ? <ItemChip item={tracked} /> : null}
      </View>
      <Text variant="label" tone="sub" translate={false}>{`× ${qty}`}</Text>
    </HStack>
  );
}

const ItemChip = ({ item }: { item: EnquiryRow['items'][number] }) => <Pill {...itemChip(item)} />;

/**
 * The side, the colour and the name under the text all follow from `mine`. `at` is printed as
 * `threadOf` wrote it, and may be empty for an answer without a date.
 */
function Bubble({ mine, at, text }: ThreadMessage) {
  const styles = useStyles(makeStyles);
  return (
    <View style={[styles.bubble, mine ? styles.mine : styles.theirs]}>
      <Text variant="small" translate={false} selectable>
        {text}
      </Text>
      <Text variant="caption" tone="sub">
        {joined(mine ? 'You' : 'Our team', at)}
      </Text>
    </View>
  );
}

/**
 * `flex: 1` with `minWidth: 0` lets a long title become narrower than its content instead of
 * pushing the pill and the chevron out. The bubbles' limit of 85% keeps a gap on the far side, so
 * it stays visible who is speaking.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    thread: { borderTopWidth: t.borderWidth, borderTopColor: t.divider },
    header: { gap: 2, paddingVertical: 10 },
    fill: { flex: 1, minWidth: 0 },
    converted: { color: legible(TINT.leaf, t.card) },
    body: { gap: 10, paddingBottom: 12 },
    glyph: { marginTop: 2 },
    piece: { flex: 1, minWidth: 0, gap: 3 },
    italic: { fontStyle: 'italic' },
    bubble: {
      maxWidth: '85%',
      gap: 2,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderRadius: 14,
    },
    mine: { alignSelf: 'flex-end', backgroundColor: alpha(t.primary, 0.1) },
    theirs: { alignSelf: 'flex-start', backgroundColor: alpha(TINT.green, 0.12) },
    send: { borderRadius: 13, backgroundColor: t.primary },
  });
