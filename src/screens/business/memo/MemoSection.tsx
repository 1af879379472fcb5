/*
 * Draws one memo as a section, with a box in the header that ticks all its pieces and rows that
 * tick, keep or return a single one. It holds no state of its own: ticks are read from the request
 * object, and presses go back to it. Ticking only changes the selection, while Keep and Return in
 * a row send that piece at once, whatever else is ticked.
 */
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Fill, HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import type { Memo, MemoPiece } from './memo';
import type { MemoRequest } from './useMemoRequest';
import { Section } from '../kit/blocks';
import { Detail, Divided, RowTitle, SmallButton, Thumb, Trailing } from '../kit/controls';
import { dmy } from '../kit/figures';
import { TINT } from '../kit/tints';

/**
 * The limit itself is not marked: 30 days keeps the normal tint and 31 turns red.
 */
const LONG_OUT_DAYS = 30;

interface MemoSectionProps {
  memo: Memo;
  index: number;
  request: MemoRequest;
}

export function MemoSection({ memo: { no, date, pieces }, index, request }: MemoSectionProps) {
  // Derived from the rows, so ticking the last open piece also ticks the header. With two of three
  // pieces ticked it is false, and a press on the header adds the third instead of clearing the
  // two.
  const checked = pieces.every(request.isSelected);
  const selectAll = (
    <Touchable
      accessibilityRole="checkbox"
      accessibilityLabel={`Select all of memo ${no}`}
      accessibilityState={{ checked }}
      onPress={() => request.toggle(pieces)}
      style={styles.all}
    >
      <Detail>{`${dmy(date)} · `}</Detail>
      <TickBox checked={checked} />
      <Text variant="label">All</Text>
    </Touchable>
  );
  return (
    <Section title={`Memo ${no}`} right={selectAll} index={index}>
      {pieces.map((piece, row) => (
        <PieceRow key={row} piece={piece} request={request} />
      ))}
    </Section>
  );
}

function PieceRow({ piece, request }: { piece: MemoPiece; request: MemoRequest }) {
  const { code, days_out } = piece;
  // The comparison uses a key made of memo number and stock id, so the same piece on another memo
  // has its own tick.
  const checked = request.isSelected(piece);
  // An accessible touchable is announced as one element, so Keep and Return stand beside the tick
  // area and not inside it. Their labels include the code, because the titles are the same in
  // every row.
  return (
    <Divided>
      <Touchable
        accessibilityRole="checkbox"
        accessibilityLabel={`Select memo piece ${code}`}
        accessibilityState={{ checked }}
        onPress={() => request.toggle([piece])}
      >
        <HStack wrap gap={10}>
          <TickBox checked={checked} />
          <Thumb image={piece.image} size={48} />
          <Fill gap={2}>
            <RowTitle>{code}</RowTitle>
            <Detail>
              {`${piece.category} · sent ${piece.quantity} · returned ${piece.returned}`}
            </Detail>
          </Fill>
          <Trailing>
            <Text variant="label" weight="700">{`${piece.balance} with you`}</Text>
            <Detail
              tint={days_out > LONG_OUT_DAYS ? TINT.red : undefined}
            >{`${days_out} days`}</Detail>
          </Trailing>
        </HStack>
      </Touchable>
      <HStack wrap gap={8} justify="flex-end" style={styles.actions}>
        <SmallButton
          title="Keep"
          accessibilityLabel={`Keep ${code}`}
          onPress={() => request.send('memo_keep', piece)}
        />
        <SmallButton
          variant="outline"
          title="Return"
          accessibilityLabel={`Return ${code}`}
          onPress={() => request.send('memo_return', piece)}
        />
      </HStack>
    </Divided>
  );
}

/**
 * Only draws the box. The press, the role and the checked state for screen readers belong to the
 * touchable around it.
 */
function TickBox({ checked }: { checked: boolean }) {
  const { primary, sub } = useTheme();
  return <Icon name={checked ? 'checkbox' : 'square-outline'} color={checked ? primary : sub} />;
}

/**
 * The minimum height gives the short 'All' label a larger area to tap.
 */
const styles = StyleSheet.create({
  all: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 4 },
  actions: { marginTop: 6 },
});
