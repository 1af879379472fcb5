import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { HStack } from '@/ui/layout/HStack';
import { Text, type TextProps } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

/** Text in a status colour, shaded until it is readable on a card. */
export function TintedText({ tint, style, ...text }: TextProps & { tint?: string }) {
  const { card } = useTheme();
  return <Text {...text} style={[style, !!tint && { color: legible(tint, card) }]} />;
}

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
  noteTint?: string;
  left?: ReactNode;
  right?: ReactNode;
  /** A button of its own at the far end, outside the row's press area. */
  action?: ReactNode;
  onPress?: () => unknown;
  accessibilityLabel?: string;
  expanded?: boolean;
  divider?: boolean;
}

/** A row of a `Section`: what it is on the left, its figure on the right. */
export function FigureRow({ action, onPress, divider = true, ...row }: FigureRowProps) {
  const styles = useStyles(makeStyles);
  const lines = typeof row.sub === 'string' ? [row.sub] : (row.sub ?? []);
  const content = (
    <>
      {row.left}
      <View style={styles.texts}>
        <TintedText
          variant="label"
          weight="700"
          translate={false}
          numberOfLines={1}
          tint={row.titleTint}
        >
          {row.title}
        </TintedText>
        {lines.filter(Boolean).map((line, index) => (
          <Text key={index} variant="caption" tone="sub" translate={false}>
            {line}
          </Text>
        ))}
      </View>
      <View style={styles.figures}>
        {row.value ? (
          <TintedText
            variant="label"
            weight="800"
            translate={false}
            tint={row.tint}
            style={styles.digits}
          >
            {row.value}
          </TintedText>
        ) : null}
        {row.note ? (
          <TintedText
            variant="caption"
            tone="sub"
            weight={row.noteTint ? '700' : undefined}
            translate={!/\d/.test(row.note)}
            tint={row.noteTint}
            style={styles.digits}
          >
            {row.note}
          </TintedText>
        ) : null}
      </View>
      {row.right}
    </>
  );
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
    texts: { flex: 1, minWidth: 0, gap: 2 },
    figures: { alignItems: 'flex-end', gap: 2 },
    digits: { fontVariant: ['tabular-nums'] },
  });
