/*
 * Shows two read-only lists: the pieces on hold and the customer's own requests. The rows arrive
 * parsed, and no state is kept here. `OwnRequests` splits its rows by `converted` and has
 * `RequestBlock` draw each one, with progress, item chips and a reply where the row has them. The
 * colours follow the status: through a fixed map for holds, and through `itemChip` for items.
 */
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles } from '@/theme/current';
import { FirstRows } from '@/ui/layout/BelowFold';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { HoldRow } from './lists';
import { progressLine, type EnquiryRow } from '../enquiries/enquiries';
import { itemChip } from '../enquiries/thread';
import { EmptyLine, Pill, Section } from '../kit/blocks';
import { TintedText } from '../kit/controls';
import { FigureRow } from '../kit/FigureRow';
import { dmy } from '../kit/figures';
import { IconDisc } from '../kit/IconDisc';
import { TINT } from '../kit/tints';

/**
 * Caps the chips of one request: of 12 items the first 8 are shown, without a count of the other
 * 4.
 */
const MAX_CHIPS = 8;
/**
 * The keys have to match the status text exactly; any other status falls back to amber.
 */
const HOLD_TINTS = new Map([
  ['Expired', TINT.grey],
  ['Held for you', TINT.green],
]);

/**
 * Without holds the whole section disappears, title included, whereas the requests section stays
 * and says that it is empty. The rows carry no id, so their position serves as the key.
 */
export function Holds({ holds }: { holds: readonly HoldRow[] }) {
  if (!holds.length) return null;
  return (
    <Section title="Pieces on hold" index={1}>
      {holds.map(({ title, term, status }, index) => (
        <FigureRow
          key={index}
          left={<IconDisc icon="time-outline" />}
          title={title}
          sub={term}
          right={<Pill text={status} tint={HOLD_TINTS.get(status) ?? TINT.amber} />}
        />
      ))}
    </Section>
  );
}

/** Converted requests come first, in a list of their own: a new one isn't hidden below them all. */
export function OwnRequests({ rows }: { rows: readonly EnquiryRow[] }) {
  const styles = useStyles(makeStyles);
  // The render function for both lists. The position stands in as the key for a row without an id.
  const block = (row: EnquiryRow, index: number) => (
    <RequestBlock key={row.id ?? index} row={row} />
  );
  // The two filters are exact opposites, so a row is in one list and never in both. The empty line
  // depends on all rows, so it doesn't appear when just one of the lists is empty.
  return (
    <Section title="Your requests" index={2}>
      <FirstRows
        name="Converted to order"
        rows={rows.filter(({ converted }) => converted)}
        buttonStyle={styles.detail}
      >
        {block}
      </FirstRows>
      <FirstRows name="Open requests" rows={rows.filter(({ converted }) => !converted)}>
        {block}
      </FirstRows>
      {rows.length ? null : <EmptyLine text="No requests yet." />}
    </Section>
  );
}

function RequestBlock({ row }: { row: EnquiryRow }) {
  const styles = useStyles(makeStyles);
  const progress = progressLine(row.progress);
  // One item with a status is enough to show the chips, and then items without a status get one
  // too, within the cap. A missing subject falls back to the request number, and a missing status
  // to `Open`. The reply is kept out of translation and can be selected for copying.
  return (
    <View>
      <FigureRow
        title={row.subject || `Request #${row.id ?? ''}`}
        sub={dmy(row.at)}
        right={
          row.converted ? (
            <Pill text="Converted to order" tint={TINT.blue} />
          ) : (
            <Pill text={row.status || 'Open'} />
          )
        }
      />
      {progress ? (
        <TintedText variant="caption" weight="700" tint={TINT.blue} style={styles.detail}>
          {progress}
        </TintedText>
      ) : null}
      {row.items.some(({ status }) => status) ? (
        <HStack wrap gap={6} style={styles.detail}>
          {row.items.slice(0, MAX_CHIPS).map((item, index) => {
            // One tint colours both the text and, at 12% opacity, the chip behind it.
            const { text, tint } = itemChip(item);
            return (
              <View key={index} style={[styles.chip, { backgroundColor: alpha(tint, 0.12) }]}>
                <TintedText variant="caption" weight="600" tint={tint}>
                  {joined(item.code, text)}
                </TintedText>
              </View>
            );
          })}
        </HStack>
      ) : null}
      {row.answer ? (
        <View style={[styles.detail, styles.reply]}>
          <TintedText variant="caption" weight="700" tint={TINT.green}>
            Our reply
          </TintedText>
          <Text variant="small" translate={false} selectable>
            {row.answer}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

/**
 * `detail` sets nothing but the space below, so it combines with other styles, as it does with
 * `reply`.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    detail: { marginBottom: 10 },
    chip: { flexShrink: 1, paddingHorizontal: 8, paddingVertical: 3, borderRadius: 8 },
    reply: {
      gap: 2,
      padding: 10,
      borderRadius: t.radii.md,
      backgroundColor: alpha(TINT.green, 0.08),
    },
  });
