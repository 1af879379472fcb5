/*
 * Builds the styles that the bar and ring charts share from the palette, so that they follow the
 * theme.
 */
import { StyleSheet } from 'react-native';

import type { ErpPalette } from '@/theme/erpPalette';

export function makeChartStyles(erp: ErpPalette) {
  // `flex: 1` gives the label the space the value leaves, so a long label is cut instead of
  // pushing the value out. `as const` keeps the weight a literal type, which the style sheet
  // requires.
  const label = { flex: 1, color: erp.sub, fontSize: 12, fontWeight: '600' } as const;
  const value = { color: erp.ink, fontSize: 12, fontWeight: '800' } as const;
  return StyleSheet.create({
    legendRow: { flexDirection: 'row', alignItems: 'center', marginBottom: 7 },
    dot: { width: 9, height: 9, borderRadius: 3, marginRight: 8 },
    roundDot: { borderRadius: 5 },
    legendLbl: label,
    legendVal: { ...value, marginLeft: 6 },
    legendBeside: { flex: 1, marginLeft: 14 },
    legendBelow: { alignSelf: 'stretch', marginTop: 10 },
    centered: { alignItems: 'center' },
    barRow: { marginBottom: 11 },
    barTop: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      alignItems: 'center',
      marginBottom: 4,
    },
    barLbl: label,
    barVal: { ...value, marginLeft: 8 },
    barTrack: { height: 9, borderRadius: 5, backgroundColor: erp.line, overflow: 'hidden' },
    barFill: { height: '100%', borderRadius: 5 },
  });
}
