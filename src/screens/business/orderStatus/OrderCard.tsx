/*
 * Draws one purchase order as a card: a summary that reacts to a press and, while the card is
 * expanded, the order's lines below it. The parent owns the expanded flag, and a press only
 * reports back through the callback. Heading, tint, lateness and progress are worked out by the
 * helpers in `orders`, and most texts of a line by those in `lines`, so the components here mainly
 * arrange results. While the card is collapsed, none of its line rows are rendered.
 */
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { Fill, HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { benchLine, dispatchLine, specification, statePill } from './lines';
import type { PortalPoItem } from './lines';
import { isLate, orderTint, poHead, progressSegments, type PortalPo } from './orders';
import { EmptyLine, Pill, Section } from '../kit/blocks';
import { Chevron, Detail, Divided, RowTitle, Thumb } from '../kit/controls';
import { dmy } from '../kit/figures';
import { TINT } from '../kit/tints';

interface OrderCardProps {
  order: PortalPo;
  /**
   * The card keeps no copy of this flag: after `onToggle` it changes only when the parent passes
   * the new value.
   */
  expanded: boolean;
  onToggle: () => void;
}

export function OrderCard({ order, expanded, onToggle }: OrderCardProps) {
  const styles = useStyles(makeStyles);
  // `ordered` is shown twice, as a count of its own and as the denominator of Confirmed, for
  // example 3/4.
  const { ordered, due_date, erp_status, lines } = order;
  // Without a due date this is ''. `isLate` is false for an empty date, so the plain branch below
  // is taken and "(late)" can't appear without a date before it.
  const due = due_date && ` · due ${dmy(due_date)}`;
  return (
    <Section>
      <Touchable accessibilityState={{ expanded }} onPress={onToggle} style={styles.summary}>
        <HStack gap={8}>
          <HStack wrap gap={8} style={styles.heading}>
            <Fill gap={2}>
              <RowTitle variant="subheading">{`PO ${order.no}`}</RowTitle>
            </Fill>
            <Pill text={order.status} tint={orderTint(order)} />
          </HStack>
          <Chevron expanded={expanded} />
        </HStack>
        <Text variant="label">{poHead(order)}</Text>
        <Detail>
          {dmy(order.date)}
          {isLate(order) ? <Detail tint={TINT.red} weight="700">{`${due} (late)`}</Detail> : due}
          {erp_status && ` · ERP ${erp_status}`}
        </Detail>
        <Progress order={order} />
        <HStack style={styles.counts}>
          <Count label="Ordered" value={String(ordered)} />
          <Count label="Pending" value={String(order.pending)} tint={TINT.amber} />
          <Count label="Confirmed" value={`${order.confirmed}/${ordered}`} tint={TINT.violet} />
        </HStack>
      </Touchable>
      {expanded ? (
        <View style={styles.lines}>
          {lines.map((line, index) => (
            <LineRow key={index} line={line} />
          ))}
          {lines.length ? null : <EmptyLine text="No lines on this PO." />}
        </View>
      ) : null}
    </Section>
  );
}

/**
 * Draws the same segments twice, as coloured widths in the bar and as a legend with their counts.
 * Widths are shares of the pieces ordered, so 3 of 4 in work fill 75% and the track's background
 * shows in the rest. Each share is capped at 100, but their sum isn't: 50 and 100 ask for 150%,
 * which is why the track hides its overflow.
 */
function Progress({ order }: { order: PortalPo }) {
  const styles = useStyles(makeStyles);
  // Segments with a count of 0 are already gone, so an order without any counted pieces gives a
  // bare track and no legend. The labels are distinct, which lets them serve as keys in both
  // loops.
  const segments = progressSegments(order);
  return (
    <>
      <HStack align="stretch" style={styles.track}>
        {segments.map(({ label, percent, color }) => (
          <View key={label} style={{ width: `${percent}%`, backgroundColor: color }} />
        ))}
      </HStack>
      <HStack wrap style={styles.legend}>
        {segments.map(({ label, count, color }) => (
          <HStack key={label} gap={4}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <Detail>
              <Text>{label}</Text>{' '}
              <Detail tone="ink" weight="700">
                {String(count)}
              </Detail>
            </Detail>
          </HStack>
        ))}
      </HStack>
    </>
  );
}

/**
 * Takes the value as text because one of the figures is a fraction. Only the label is marked for
 * translation.
 */
const Count = ({ label, value, tint }: { label: string; value: string; tint?: string }) => (
  <Fill gap={2}>
    <Detail variant="subheading" tone="ink" tint={tint}>
      {value}
    </Detail>
    <Detail translate maxFontSizeMultiplier={1.6}>
      {label}
    </Detail>
  </Fill>
);

/**
 * Tests in the same order as the function of this name in `LineList`, with other words and tints.
 * Cancelled wins over confirmed, and the date is added only when there is one.
 */
function confirmationPill({ cancelled, confirmed, confirm_date }: PortalPoItem) {
  if (cancelled) return { text: 'Cancelled', tint: TINT.red };
  if (!confirmed) return { text: 'Not confirmed', tint: TINT.grey };
  return { text: confirm_date ? `Confirmed ${dmy(confirm_date)}` : 'Confirmed', tint: TINT.violet };
}

/**
 * Shows a line in more detail than the row in `LineList`. Several of these texts can be '':
 * `benchLine` has words only for a line in state `wip`, and a worksheet number or note may not be
 * set. Only the design falls back to a dash.
 */
function LineRow({ line }: { line: PortalPoItem }) {
  const styles = useStyles(makeStyles);
  return (
    <Divided>
      <HStack gap={12} align="flex-start">
        <Thumb image={line.image} size={56} />
        <Fill gap={2}>
          <RowTitle>{line.design || '—'}</RowTitle>
          <Detail>{joined(line.category, line.karat, line.gold_color)}</Detail>
          <Detail>{line.worksheet_no && `Worksheet ${line.worksheet_no}`}</Detail>
          <Detail>{specification(line)}</Detail>
          <Detail style={styles.note}>{line.note}</Detail>
          <Detail tint={TINT.amber} weight="700">
            {benchLine(line)}
          </Detail>
          <Detail>{dispatchLine(line)}</Detail>
          <HStack wrap gap={6} style={styles.pills}>
            <Pill {...statePill(line)} />
            <Pill {...confirmationPill(line)} />
          </HStack>
        </Fill>
      </HStack>
    </Divided>
  );
}

/**
 * Needs the theme for the track's background, the colour that remains visible where no segment
 * covers the bar. The card, its progress bar and its line rows all use this one sheet, so check
 * all three before changing a key.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    summary: { gap: 3 },
    heading: { flex: 1 },
    track: {
      height: 8,
      marginVertical: 5,
      borderRadius: 4,
      overflow: 'hidden',
      backgroundColor: t.fill,
    },
    legend: { columnGap: 12 },
    dot: { width: 8, height: 8, borderRadius: 4 },
    counts: { marginTop: 6 },
    lines: { marginTop: 10, marginBottom: -6 },
    note: { fontStyle: 'italic' },
    pills: { marginTop: 4 },
  });
