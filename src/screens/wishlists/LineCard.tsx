/*
 * Shows one wishlist line as a card: its piece, remark, quantity, voice note, attachments and the
 * actions on it. The switches decide which of the optional parts appear. Changes go through the
 * `shown` list object or the shared wishlist store, so the card keeps only short-lived state, such
 * as an unsaved remark or a running quantity change. The piece and the copy action are exported
 * because the saved pieces use them without the rest of the card.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { getWishlist } from '@/context/shopping/wishlist';
import { asText } from '@/net/reading';
import { PieceCard, type PieceActions } from '@/screens/catalogue';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Group } from '@/ui/a11y/Group';
import { IconButton } from '@/ui/buttons/IconButton';
import { TextLink } from '@/ui/buttons/TextLink';
import { CheckRow, Field } from '@/ui/forms/Field';
import { Stepper } from '@/ui/forms/Stepper';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { useSafeWidth } from '@/ui/layout/insets';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { Act } from './Act';
import { useSwitches } from './switches';
import { moveToCart, type ShownList } from './useShownList';
import { VoiceNote } from './VoiceNote';
import { cardPiece, itemName, type WishlistItem } from './wishlist';

/**
 * Further attachments are left out without a hint: of six, the first four are shown.
 */
const MAX_THUMBS = 4;
/** The padding of the card around a piece. */
export const PADDING = 10;

interface LineProps {
  line: WishlistItem;
  shown: ShownList;
}

interface LineCardProps extends LineProps {
  actions: PieceActions;
  /**
   * Owned by the parent; the card only reports a change through `onMark`.
   */
  marked: boolean;
  onMark: (marked: boolean) => void;
}

export function LineCard({ line, shown, actions, marked, onMark }: LineCardProps) {
  const styles = useStyles(makeStyles);
  const { sub } = useTheme();
  const on = useSwitches();
  const name = itemName(line);
  // Built once because it has two places: inside the check row when bulk actions are on, and on
  // its own otherwise. The name is the user's or the shop's data, so it isn't translated.
  const title = (
    <Text variant="label" weight="700" numberOfLines={1} translate={false} style={styles.name}>
      {name}
    </Text>
  );
  return (
    <Group name={name}>
      <Card style={[styles.card, marked && styles.marked]}>
        <HStack style={styles.head}>
          <View style={styles.fill}>
            {on.bulk ? (
              <CheckRow checked={marked} onChange={onMark} label={`Mark ${name}`}>
                {title}
              </CheckRow>
            ) : (
              title
            )}
          </View>
          {on.remove ? (
            <IconButton
              icon="ellipsis-vertical"
              label={`Remove ${name}`}
              iconSize={18}
              color={sub}
              onPress={() => shown.remove([line])}
            />
          ) : null}
        </HStack>
        <LinePiece line={line} actions={actions} />
        {on.remarks ? <Remark line={line} shown={shown} /> : null}
        <HStack wrap gap={6} align="stretch">
          <Quantity line={line} shown={shown} />
          {on.voiceNotes ? (
            <VoiceNote url={line.voice_note} onRecorded={(uri) => shown.saveVoiceNote(line, uri)} />
          ) : null}
          {on.attachments ? (
            <Act icon="attach" label="Attach" onPress={() => shown.attach(line)} />
          ) : null}
        </HStack>
        <HStack wrap gap={8}>
          <CopyToList line={line} />
          {on.cart ? (
            <Act icon="bag-outline" label="Move to Cart" onPress={() => moveToCart([line])} />
          ) : null}
        </HStack>
        {line.attachments.length ? (
          <HStack gap={8}>
            {line.attachments.slice(0, MAX_THUMBS).map((url, index) => (
              <SafeImage key={index} uri={asText(url)} label="Attachment" style={styles.thumb} />
            ))}
          </HStack>
        ) : null}
      </Card>
    </Group>
  );
}

interface LinePieceProps {
  line: WishlistItem;
  actions: PieceActions;
}

/** The piece card of a line, as wide as the card around it allows. */
export function LinePiece({ line, actions }: LinePieceProps) {
  const { borderWidth } = useTheme();
  const { prices } = useSwitches();
  const { money } = useCurrency();
  const piece = cardPiece(line);
  // Takes off, on both sides, everything between the screen edge and the piece: the screen margin,
  // the card's padding and its border. With a usable width of 390, a margin of 16 and a border of
  // 1, that leaves 390 - 2 * (16 + 10 + 1) = 336. A caller with another card padding would need
  // another sum, which is why `PADDING` is shared.
  const width =
    Math.min(useSafeWidth(), SCREEN_WIDTH) - 2 * (SCREEN_MARGIN + PADDING + borderWidth);
  // This has to stay below the hooks, which must run in the same order on every render.
  if (!piece) return null;
  return <PieceCard row it={piece} a={{ ...actions, money }} priceVisible={prices} width={width} />;
}

/**
 * Opens the shared picker for the piece by its stock id, not by the line's key. The store is read
 * at the press, so this component doesn't subscribe to it.
 */
export const CopyToList = ({ line }: { line: WishlistItem }) => (
  <Act
    icon="swap-horizontal"
    label="Move / copy to…"
    onPress={() => getWishlist().promptSave({ id: line.stock_id, name: itemName(line) })}
  />
);

function Remark({ line, shown }: LineProps) {
  const styles = useStyles(makeStyles);
  // Null while there is no unsaved edit. One survives a reload of the list.
  const [edit, setEdit] = useState<string | null>(null);
  // Only null falls back to the stored note. An emptied field is '' and stays empty, so a remark
  // can be deleted.
  const text = edit ?? line.notes;
  async function save() {
    // The edit is dropped only if the field still holds the text that was saved. If "gift" is
    // being saved and the user types on to "gift box", the longer text stays as an unsaved edit. A
    // failed save keeps the edit too.
    if (await shown.saveRemark(line, text)) setEdit((typed) => (typed === text ? null : typed));
  }
  return (
    <Field
      autoCorrect
      autoCapitalize="sentences"
      placeholder="Add remark or note…"
      value={text}
      onChangeText={setEdit}
      right={
        <View style={styles.save}>
          <TextLink title="Save" onPress={save} />
        </View>
      }
    />
  );
}

/** Allows one change at a time, so that a failed one reverts to the quantity on the server. */
function Quantity({ line, shown }: LineProps) {
  const [busy, setBusy] = useState(false);
  async function change(qty: number) {
    setBusy(true);
    await shown.setQty(line, qty);
    setBusy(false);
  }
  // No quantity is kept here: the value comes from the line, and the stepper is locked until
  // `setQty` settles.
  return <Stepper min={0} value={line.qty} disabled={busy} onChange={change} />;
}

/**
 * The head brings its own height of 48, so the card needs no top padding. Its negative right
 * margin cancels the card's padding, which puts the remove button at the card's edge.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { gap: t.spacing.sm, padding: PADDING, paddingTop: 0 },
    marked: { borderColor: t.primary },
    head: { minHeight: 48, marginLeft: 2, marginRight: -PADDING, marginBottom: -6 },
    fill: { flex: 1 },
    name: { flexShrink: 1, marginLeft: 8 },
    save: { minWidth: 48, marginVertical: -8 },
    thumb: { width: 56, height: 56, borderRadius: t.radii.sm },
  });
