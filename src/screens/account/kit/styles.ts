import { StyleSheet } from 'react-native';

import { deepAccent } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';

export const FORM_WIDTH = 560;

export const accountStyles = (t: AppTheme) =>
  StyleSheet.create({
    content: { gap: t.spacing.lg },
    /** A card with fields. */
    form: { gap: 14, padding: t.spacing.lg },
    /** A card whose rows bring their own vertical padding. */
    list: { paddingVertical: 2 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: t.spacing.md,
      paddingVertical: t.spacing.md,
    },
    divider: { borderTopWidth: t.borderWidth, borderTopColor: t.divider },
    fill: { flex: 1, minWidth: 0 },
    centered: { textAlign: 'center' },
    accent: { color: deepAccent(t) },
  });
