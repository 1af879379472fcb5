/*
 * Lays out one row with a title and lines of detail on the left and a figure with a note on the
 * right. The same content goes into a pressable or a plain container, depending on `onPress`, and
 * an optional action sits beside that container.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { Fill, HStack } from '@/ui/layout/HStack';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Detail } from './controls';

interface FigureRowProps {
  /** A number, code or name; never translated. */
  title: string;
  titleTint?: string;
  /** One or more lines below the title. */
  sub?: string | readonly string[];
  value?: string;
  tint?: string;
  /** Below the value. */
  note?: string;
  /**
   * Also makes the note bold.
   */
  noteTint?: string;
  left?: ReactNode;
  /**
   * Inside the press area, unlike `action`.
   */
  right?: ReactNode;
  /** A button of its own at the far end, outside the row's press area. */
  action?: ReactNode;
  /**
   * Without it the row is a plain view, and `accessibilityLabel` and `expanded` have no effect.
   */
  onPress?: () => unknown;
  accessibilityLabel?: string;
  expanded?: boolean;
  divider?: boolean;
}

/** A row of a `Section`: what it is on the left, its figure on the right. */
export function FigureRow({ action, onPress, divider = true, ...row }: FigureRowProps) {
  const styles = useStyles(makeStyles);
  // A single text becomes one line, a list gives a line per entry, and without `sub` there are
  // none.
  const lines = typeof row.sub === 'string' ? [row.sub] : (row.sub ?? []);
  // Built once, as both containers below use it. The texts and the figures may wrap; `marginLeft:
  // 'auto'` keeps the figures at the right edge even on a line of their own.
  const content = (
    <>
      {row.left}
      <HStack wrap gap={8} style={styles.texts}>
        <Fill gap={2}>
          <Detail variant="label" tone="ink" weight="700" numberOfLines={1} tint={row.titleTint}>
            {row.title}
          </Detail>
          {lines.map((line, index) => (
            <Detail key={index}>{line}</Detail>
          ))}
        </Fill>
        <View style={styles.figures}>
          <Detail variant="label" tone="ink" weight="800" tint={row.tint} style={styles.digits}>
            {row.value}
          </Detail>
          <Detail
            translate
            weight={row.noteTint ? '700' : undefined}
            tint={row.noteTint}
            style={styles.digits}
          >
            {row.note}
          </Detail>
        </View>
      </HStack>
      {row.right}
    </>
  );
  // `action` is a sibling of the touchable, not its child, so pressing it doesn't also trigger the
  // row's `onPress`.
  return (
    <HStack style={divider && styles.divider}>
      {onPress ? (
        <Touchable
          accessibilityLabel={row.accessibilityLabel}
          accessibilityState={{ expanded: row.expanded }}
          onPress={onPress}
          style={styles.row}
        >
          {content}
        </Touchable>
      ) : (
        <View style={styles.row}>{content}</View>
      )}
      {action}
    </HStack>
  );
}

/**
 * `tabular-nums` gives the digits equal width, so that figures line up from row to row.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    divider: { borderTopWidth: t.borderWidth, borderTopColor: t.divider },
    row: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      minHeight: 48,
      paddingVertical: 10,
    },
    texts: { flex: 1 },
    figures: { marginLeft: 'auto', alignItems: 'flex-end', gap: 2 },
    digits: { fontVariant: ['tabular-nums'] },
  });
