/*
 * Renders what an expanded document holds, from a load that the parent component owns and passes
 * in. An error comes first, with a retry that calls the load's own `reload`; then a loading text
 * until there is data; then the panel. Only sales documents can show a header of delivery facts
 * above their lines. Each line becomes a row with its image, its details, and the amount and
 * status at the end.
 */
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles } from '@/theme/current';
import { fixedNumber } from '@/theme/money';
import type { Load } from '@/ui/data/useLoad';
import { InlineError } from '@/ui/feedback/InlineError';
import { Fill, HStack } from '@/ui/layout/HStack';
import { View } from '@/ui/View';

import { lineTint, type DocType, type PortalDocLine, type readDocLines } from './documents';
import { EmptyLine, Pill } from '../kit/blocks';
import { Detail, Divided, RowTitle, Thumb, Trailing } from '../kit/controls';
import { amt } from '../kit/figures';

interface DocLinesProps {
  type: DocType;
  /**
   * The load is held by the parent because this component unmounts on collapse; state kept here
   * would be lost each time.
   */
  load: Load<ReturnType<typeof readDocLines>>;
  symbol: string;
}

export function DocLines({ type, load: { data, error, reload }, symbol }: DocLinesProps) {
  // Must stay above the early returns, since React needs the same hooks to run on every render.
  const styles = useStyles(makeStyles);
  // Tested before `data`, so an error hides the lines even if the load still holds some.
  if (error !== null) return <InlineError message={error} action="Retry" onAction={reload} />;
  if (!data) return <EmptyLine text="Loading items…" />;

  const { lines, truncated } = data;
  const header = type === 'sales' ? data.header : null;
  return (
    <View style={styles.panel}>
      {header ? (
        <HStack wrap align="flex-start" style={styles.header}>
          <Fact label="Status" value={header.status} />
          <Fact label="Courier" value={header.courier} />
          <Fact label="Tracking" value={header.tracking_no} />
          <Fact label="Delivered" value={header.delivered_on} />
        </HStack>
      ) : null}
      {lines.map((line, index) => (
        <Divided key={index} first={index === 0 && !header}>
          <LineRow line={line} symbol={symbol} />
        </Divided>
      ))}
      {lines.length ? null : <EmptyLine text="No item lines on this document." />}
      {truncated ? <EmptyLine text={`Showing the first ${lines.length} lines.`} /> : null}
    </View>
  );
}

/**
 * An empty value shows a dash, so the fact keeps its place among the others.
 */
function Fact({ label, value }: { label: string; value: string }) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.fact}>
      <Detail translate>{label}</Detail>
      <Detail variant="label" tone="ink" selectable>
        {value || '—'}
      </Detail>
    </View>
  );
}

function LineRow({ line, symbol }: { line: PortalDocLine; symbol: string }) {
  const { design, code, weight, pcs, invoice_no, tracking_no, delivered_on, amount, status } = line;
  // Design "R1" with code "X9" gives "R1  X9"; when both are "R1" it is written once; when one is
  // empty the other stands alone, and a dash when both are.
  const title = design && code && design !== code ? `${design}  ${code}` : design || code || '—';
  return (
    <HStack wrap gap={10} align="flex-start">
      <Thumb image={line.image} size={40} />
      <Fill gap={2}>
        <RowTitle variant="label" numberOfLines={2}>
          {title}
        </RowTitle>
        <Detail>
          {joined(
            joined(line.category, line.karat) || '—',
            weight && `${fixedNumber(weight, 3)} g`,
            pcs && `${pcs} pcs`,
          )}
        </Detail>
        <Detail>
          {joined(
            invoice_no && `Invoice ${invoice_no}`,
            tracking_no && `Tracking ${tracking_no}`,
            delivered_on && `Delivered ${delivered_on}`,
          )}
        </Detail>
      </Fill>
      <Trailing>
        {amount > 0 ? <RowTitle variant="label">{amt(amount, symbol)}</RowTitle> : null}
        {status ? <Pill text={status} tint={lineTint(status)} /> : null}
      </Trailing>
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    panel: {
      marginTop: 4,
      marginBottom: 8,
      paddingHorizontal: 10,
      borderRadius: 12,
      backgroundColor: alpha(t.primary, 0.06),
    },
    header: { rowGap: 8, paddingVertical: 10 },
    fact: { width: '50%', paddingRight: 8 },
  });
