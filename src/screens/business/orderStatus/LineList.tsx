/*
 * Flattens the lines of many purchase orders into one filtered list, in which each row carries the
 * number of the order it came from. The list component picks the rows, and the row component turns
 * a single line into its title, details and two pills. No state is kept here: the orders and the
 * filter come in as props, and other values for them give another list.
 */
import { joined } from '@/lib/text';
import { Fill, HStack } from '@/ui/layout/HStack';

import { passesFilter, statePill, whereabouts } from './lines';
import type { PortalPoItem, StatusFilter } from './lines';
import type { PortalPo } from './orders';
import { EmptyLine, Pill, Section } from '../kit/blocks';
import { Detail, Divided, RowTitle, Thumb, Trailing } from '../kit/controls';
import { dmy } from '../kit/figures';
import { TINT } from '../kit/tints';

/** The lines of all orders on the page, as one list. */
export function LineList({
  orders,
  filter,
}: {
  orders: readonly PortalPo[];
  filter: StatusFilter;
}) {
  // Keeps the sequence of the orders and of the lines within them. An order without a passing line
  // adds no row, so orders with 3 and 0 matches give 3 rows.
  const rows = orders.flatMap(({ no, lines }) =>
    lines.filter((line) => passesFilter(line, filter)).map((line) => ({ no, line })),
  );
  return (
    <Section>
      {rows.map((row, index) => (
        <Divided key={index} first={index === 0}>
          <LineRow {...row} />
        </Divided>
      ))}
      {rows.length ? null : <EmptyLine text="No items match this filter." />}
    </Section>
  );
}

/**
 * Cancelled is tested first, so a line that is both cancelled and confirmed shows as cancelled.
 */
function confirmationPill({ cancelled, confirmed, confirm_date }: PortalPoItem) {
  if (cancelled) return { text: 'Cancelled', tint: TINT.red };
  if (!confirmed) return { text: 'Awaiting', tint: TINT.orange };
  return { text: confirm_date ? `✓ ${dmy(confirm_date)}` : '✓ Confirmed', tint: TINT.leaf };
}

function LineRow({ no, line }: { no: string; line: PortalPoItem }) {
  const { design, qty, worksheet_no, size } = line;
  // Empty fields drop out of the text; if all four are empty, the row shows a dash in their place.
  const piece = joined(line.category, line.karat, line.gold_color, size && `Size ${size}`);
  return (
    <HStack wrap gap={10} align="flex-start">
      <Thumb image={line.image} size={44} />
      <Fill gap={2}>
        <RowTitle>{(design || '—') + (qty > 1 ? ` × ${qty}` : '')}</RowTitle>
        <Detail>{joined(`PO ${no}`, worksheet_no && `WS ${worksheet_no}`, piece || '—')}</Detail>
        <Detail>{whereabouts(line)}</Detail>
      </Fill>
      <Trailing>
        <Pill {...statePill(line)} />
        <Pill {...confirmationPill(line)} />
      </Trailing>
    </HStack>
  );
}
