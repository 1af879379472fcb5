/*
 * Lets a customer tick pieces from their loaded invoices, narrowed by an invoice chip and a search
 * text. The ticked pieces belong to the caller: they come in as `value`, and a tick, an untick or
 * a new quantity goes out as a whole new list through `onChange`. The chosen invoice and the
 * search text are kept here. On each render `piecesOf` flattens the invoices and `filterPieces`
 * narrows them, then a `PieceTile` draws each match and leads its presses back to `toggle` and
 * `setQty`. Ticked pieces are also listed as tags below the tiles, whatever the filters hide.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import { titleCase } from '@/net/piece';
import { bizImg } from '@/net/portal';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { useLoad } from '@/ui/data/useLoad';
import { InlineError } from '@/ui/feedback/InlineError';
import { Chip } from '@/ui/forms/Chip';
import { ChipRow } from '@/ui/forms/ChipRow';
import { SearchField } from '@/ui/forms/Field';
import { Stepper } from '@/ui/forms/Stepper';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { filterPieces, loadInvoices, piecesOf, type PickedPiece } from './purchasedPieces';
import { EmptyLine } from '../kit/blocks';

/**
 * Applied after filtering, so a search still reaches pieces beyond the first 60: of 75 matches, 15
 * stay out of sight until the customer narrows the list.
 */
const MAX_TILES = 60;
/**
 * Both the size asked of `sizedImageUrl` and the side of the square in the styles, so the two
 * change together.
 */
const PICTURE = 72;
/**
 * Design first, then item code: the same choice that `pieceItem` makes for the code it sends.
 */
const nameOf = ({ design, code }: PickedPiece) => design || code;

interface PiecePickerProps {
  /**
   * Kept in the order of ticking, which is also the order of the items in the request.
   */
  value?: readonly PickedPiece[];
  onChange: (pieces: PickedPiece[]) => void;
  /**
   * Shows a stepper on ticked tiles and the count in the tags. Without it, pieces keep the
   * quantity of 1 that `piecesOf` gave them.
   */
  withQty?: boolean;
  hint?: string;
}

export function PiecePicker({
  value = [],
  onChange,
  withQty,
  hint = 'Tick the pieces this request is about.',
}: PiecePickerProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  // `invoices` is unset until a load succeeds, which the markup below tells apart from a loaded
  // but empty list.
  const { data: invoices, error, reload } = useLoad(loadInvoices, []);
  // An empty id stands for all invoices, both for the chips and in `filterPieces`.
  const [invoiceId, setInvoiceId] = useState('');
  const [search, setSearch] = useState('');
  const pieces = piecesOf(invoices ?? []);
  const matches = filterPieces(pieces, invoiceId, search).slice(0, MAX_TILES);

  // Compares keys, not objects: `piecesOf` builds new objects on each render and `setQty` copies
  // them, so a comparison by reference would lose the ticks.
  const pickedOf = (piece: PickedPiece) => value.find(({ key }) => key === piece.key);
  // A new piece goes to the end with its quantity of 1, so unticking one that was set to 3 and
  // ticking it again starts over at 1. The tags call this too; their pieces are in `value`, so a
  // press removes them.
  const toggle = (piece: PickedPiece) =>
    onChange(pickedOf(piece) ? value.filter(({ key }) => key !== piece.key) : [...value, piece]);
  // Copies the one changed piece and keeps the other objects, so the caller's list isn't mutated.
  // A key that isn't in `value` changes nothing.
  const setQty = (piece: PickedPiece, qty: number) =>
    onChange(value.map((picked) => (picked.key === piece.key ? { ...picked, qty } : picked)));

  // The order of the branches counts. The error is tested before the missing invoices, since a
  // failed first load can have both and would otherwise look like endless loading. An empty result
  // then has two texts: one for pieces that the filters hide, one for an account without pieces.
  // The invoice chips appear from two invoices on.
  return (
    <View style={styles.column}>
      {invoices && invoices.length > 1 ? (
        <ChipRow>
          <Chip label="All invoices" active={!invoiceId} onPress={() => setInvoiceId('')} />
          {invoices.map(({ id, no, date, items }) => (
            <Chip
              key={id}
              icon="receipt-outline"
              label={`${no} · ${date} · ${items.length}`}
              active={id === invoiceId}
              onPress={() => setInvoiceId(id)}
            />
          ))}
        </ChipRow>
      ) : null}
      <SearchField
        accessibilityLabel="Search purchased pieces"
        placeholder="Search design, item code, category…"
        value={search}
        onChangeText={setSearch}
      />
      <Text variant="caption" tone="sub">
        {value.length ? `${hint}  ·  ${value.length} selected` : hint}
      </Text>
      {error !== null ? (
        <InlineError
          message={error}
          action="Try again"
          label="Retry purchased pieces"
          onAction={reload}
        />
      ) : !invoices ? (
        <View accessible role="progressbar" aria-label="Loading purchased pieces">
          <EmptyLine text="Loading your pieces…" />
        </View>
      ) : matches.length ? (
        // Scrolls by itself, so that the rest of the form stays within reach.
        <ScrollView
          nestedScrollEnabled
          keyboardShouldPersistTaps="handled"
          style={styles.tiles}
          contentContainerStyle={styles.column}
        >
          {matches.map((piece) => (
            <PieceTile
              key={piece.key}
              piece={piece}
              qty={pickedOf(piece)?.qty}
              onToggle={() => toggle(piece)}
              onQty={withQty ? (qty) => setQty(piece, qty) : undefined}
            />
          ))}
        </ScrollView>
      ) : pieces.length ? (
        <EmptyLine text="No piece matches your search." />
      ) : (
        <EmptyLine text="No purchased pieces found on your account yet — type the code below or describe it in the note." />
      )}
      {value.length ? (
        <HStack wrap gap={8}>
          {value.map((piece) => (
            <Touchable key={piece.key} onPress={() => toggle(piece)} style={styles.tag}>
              <Text variant="label" translate={false}>
                {withQty ? `${nameOf(piece)} × ${piece.qty}` : nameOf(piece)}
              </Text>
              <Icon name="close" size={15} color={primary} />
            </Touchable>
          ))}
        </HStack>
      ) : null}
    </View>
  );
}

interface PieceTileProps {
  /**
   * The freshly built piece, not the ticked copy: its own `qty` is 1 whatever was set. The
   * separate `qty` prop holds the customer's number.
   */
  piece: PickedPiece;
  /** Set while the piece is ticked. */
  qty?: number;
  onToggle: () => void;
  /**
   * Left out when quantities aren't asked for, which hides the stepper.
   */
  onQty?: (qty: number) => void;
}

/**
 * Keeps no state: `qty` says both whether the piece is ticked and how many are wanted. It has to
 * stay above 0 for a ticked piece, as 0 would draw it unticked while it is still in the picker's
 * `value`.
 */
function PieceTile({ piece, qty, onToggle, onQty }: PieceTileProps) {
  const { onPrimary } = useTheme();
  const styles = useStyles(makeStyles);
  const name = nameOf(piece);
  // The stepper sits beside the checkbox, not inside it, so changing the quantity isn't also a
  // press on the checkbox. The image fills its box absolutely, which leaves the tick mark in the
  // normal flow on top of it. A single space holds the category line open when there is nothing to
  // show.
  return (
    <View style={[styles.tile, !!qty && styles.ticked]}>
      <Touchable
        accessibilityRole="checkbox"
        accessibilityLabel={`Select ${name}`}
        accessibilityState={{ checked: !!qty }}
        onPress={onToggle}
        style={styles.piece}
      >
        <View style={styles.picture}>
          <SafeImage
            uri={sizedImageUrl(bizImg(piece.image), PICTURE)}
            label=""
            resizeMode="contain"
            iconName="diamond-outline"
            style={StyleSheet.absoluteFill}
          />
          <View style={[styles.tick, !!qty && styles.tickOn]}>
            {qty ? <Icon name="checkmark" size={14} color={onPrimary} /> : null}
          </View>
        </View>
        <View style={styles.texts}>
          <Text variant="body" weight="700" numberOfLines={1} translate={false}>
            {name || '—'}
          </Text>
          <Text variant="caption" tone="sub">
            {joined(titleCase(piece.category), piece.karat) || ' '}
          </Text>
          <Text variant="caption" tone="sub" translate={false}>
            {joined(piece.invoice_no, piece.invoice_date)}
          </Text>
        </View>
      </Touchable>
      {qty && onQty ? (
        <HStack gap={12} justify="flex-end" style={styles.qty}>
          <Text variant="label" tone="sub">
            Qty
          </Text>
          <Stepper value={qty} onChange={onQty} label={`quantity of ${name}`} />
        </HStack>
      ) : null}
    </View>
  );
}

/**
 * The heights depend on each other. A picture of 72 with a padding of 8 on both sides gives the
 * row's minimum of 88, and the borders make a tile 90.6. Three such tiles with their gaps take
 * 295.8 of the 326, so about 30 of a fourth shows that the list scrolls.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    column: { gap: 8 },
    tiles: { maxHeight: 326 },
    tile: { borderWidth: 1.3, borderRadius: 13, borderColor: t.line },
    ticked: { borderColor: t.primary },
    piece: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 88, padding: 8 },
    picture: {
      width: PICTURE,
      height: PICTURE,
      overflow: 'hidden',
      borderRadius: 9,
      backgroundColor: '#fff',
    },
    tick: {
      width: 20,
      height: 20,
      alignItems: 'center',
      justifyContent: 'center',
      margin: 3,
      borderWidth: 1.3,
      borderRadius: 10,
      borderColor: t.faint,
      backgroundColor: '#fff',
    },
    tickOn: { borderColor: t.primary, backgroundColor: t.primary },
    texts: { flex: 1, minWidth: 0, gap: 2 },
    qty: { paddingHorizontal: 8, paddingBottom: 8 },
    tag: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      minHeight: 44,
      paddingHorizontal: 14,
      borderRadius: 22,
      backgroundColor: t.goldSoft,
    },
  });
