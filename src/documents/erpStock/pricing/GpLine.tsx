/*
 * Shows what a price leaves over cost, as one line for an item and as a total for a list. Both
 * components take ready figures from `g` or work them out through `gpOf` or `gpTotals`, then pass
 * them to the shared colour hook and to `gpText`. They draw nothing when `show` is falsy or there
 * are no figures, for example without a cost.
 */
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { counted } from '@/lib/text';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Text } from '@/ui/Text';

import { gpColor, gpOf, gpText, gpTotals, type GpResult, type ProfitLine } from './profit';

interface ProfitProps {
  /** Whether the user may see profits. */
  show?: boolean;
  /** Figures that are already worked out. */
  g?: GpResult | null;
  sym?: string;
  style?: StyleProp<TextStyle>;
}

interface GpLineProps extends ProfitProps {
  net?: unknown;
  cost?: unknown;
  withCost?: boolean;
  suffix?: string;
}

/** "Cost $160 · Profit $40 (20%)", coloured by how good that is. */
export function GpLine({ show, net, cost, g, style, withCost, suffix = '', sym }: GpLineProps) {
  // A null `g` also falls back to `net` and `cost`. Net 200 over cost 160 gives 40, or 20%, which
  // is under the target of 25 and so amber.
  const figures = g ?? gpOf(net, cost);
  // A hook, so it has to run before the early return; otherwise the number of hooks would change
  // between renders.
  const color = useProfitColor(figures);
  if (!show || !figures) return null;
  return (
    <Text translate={false} numberOfLines={1} style={[styles.line, { color }, style]}>
      {gpText(figures, { withCost, sym }) + suffix}
    </Text>
  );
}

interface GpTotalProps extends ProfitProps {
  lines?: readonly ProfitLine[];
  label?: string;
}

export function GpTotal({ show, lines, g, style, sym, label = 'Total' }: GpTotalProps) {
  const figures = g ?? gpTotals(lines);
  const color = useProfitColor(figures);
  if (!show || !figures) return null;
  const { missing } = figures;
  // Only `gpTotals` sets `missing`, so ready figures from `gpOf` get no note.
  const note = missing ? ` · ${counted(missing, 'line')} without cost` : '';
  return (
    <Text translate={false} numberOfLines={2} style={[styles.total, { color }, style]}>
      {`${label} ${gpText(figures, { sym })}${note}`}
    </Text>
  );
}

function useProfitColor(figures: GpResult | null) {
  const { dark, card } = useTheme();
  return dark ? legible(gpColor(figures), card) : gpColor(figures);
}

const styles = StyleSheet.create({
  line: { fontSize: 11.5, fontWeight: '700' },
  total: { fontSize: 12.5, fontWeight: '800' },
});
