/*
 * Gives the detail screen's cards one padding, radius and thin border, and exports the border
 * colour so that other components can match it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { Card } from '@/ui/layout/Card';

export const panelBorder = ({ dark }: AppTheme) => (dark ? 'rgba(255,255,255,0.08)' : ACC.a(0.12));

/** A bordered card on the piece detail screen. */
export function Panel({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const styles = useStyles(makeStyles);
  // The caller's style comes last so that it can override these values.
  return <Card style={[styles.panel, style]}>{children}</Card>;
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    panel: { padding: 16, borderWidth: 1, borderRadius: 16, borderColor: panelBorder(t) },
  });
