/** The parts of a document as it would be printed: white in the dark theme too. */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { Card } from '@/ui/layout/Card';
import { Fill, HStack } from '@/ui/layout/HStack';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text, type TextProps } from '@/ui/Text';
import { View } from '@/ui/View';

/**
 * Has the same value as the `.amber` rule in draftPage.ts, which spells the colour out itself, so
 * a change here doesn't reach the printed page.
 */
export const PAPER_AMBER = '#b45309';

/**
 * Starts from the current theme and passes it through `lightCardTheme`, so a change of theme still
 * reaches the paper. Both helpers are hooks and may be called only while a component renders.
 */
const usePaperTheme = () => lightCardTheme(useTheme());
const usePaperStyles = () => stylesFor(usePaperTheme(), makeStyles);

export function Paper({ children }: { children: ReactNode }) {
  return (
    <Card theme={usePaperTheme()} style={usePaperStyles().paper}>
      {children}
    </Card>
  );
}

/** A block with a line above it. */
export function Ruled({ children }: { children: ReactNode }) {
  // Takes its line colour from the paper theme. The app's own styles would bring back the colours
  // of the dark theme.
  return <View style={usePaperStyles().ruled}>{children}</View>;
}

interface PaperTextProps extends TextProps {
  /**
   * Each tone is also a key of the theme, because `PaperText` looks its colour up by this name. A
   * new tone needs a theme key that holds a colour.
   */
  tone?: 'ink' | 'sub' | 'primary';
}

/** Not translated by default, because most of a document is names and figures. */
export function PaperText({ tone = 'ink', style, ...props }: PaperTextProps) {
  const color = usePaperTheme()[tone];
  // The order matters: `variant` and `translate` stand before the spread, so a caller can replace
  // them, and the caller's `style` comes last, so it wins over the tone's colour.
  return <Text variant="small" translate={false} {...props} style={[{ color }, style]} />;
}

export function Caption(props: PaperTextProps) {
  // `translate` has to be set here, since it overrides the `false` in `PaperText`. The spread
  // comes last, so a caller can still change all three.
  return <PaperText variant="overline" tone="sub" translate {...props} />;
}

interface NumProps {
  label: string;
  value: string;
  right?: boolean;
  strong?: boolean;
  /**
   * Limits the value only; the caption keeps to one line.
   */
  lines?: number;
}

/** A caption above its value. Several in a row get the same width. */
export function Num({ label, value, right, strong, lines = 1 }: NumProps) {
  const styles = usePaperStyles();
  // Without `right` this is undefined or false, which React Native skips in a style list.
  const align = right && styles.right;
  return (
    <Fill gap={1} textWidth={70}>
      <Caption numberOfLines={1} style={align}>
        {label}
      </Caption>
      <PaperText weight={strong ? '800' : '600'} numberOfLines={lines} style={align}>
        {value}
      </PaperText>
    </Fill>
  );
}

/**
 * The label takes at most 55% of the width and the value fills the rest, aligned right. Digits of
 * equal width keep the figures of stacked rows in columns.
 */
export function Row({ label, value, lines = 1 }: Pick<NumProps, 'label' | 'value' | 'lines'>) {
  const styles = usePaperStyles();
  return (
    <HStack wrap gap={12} align="flex-start">
      <PaperText tone="sub" translate numberOfLines={1} style={styles.label}>
        {label}
      </PaperText>
      <Fill>
        <PaperText weight="600" numberOfLines={lines} style={[styles.value, styles.right]}>
          {value}
        </PaperText>
      </Fill>
    </HStack>
  );
}

export function TotalBand({ label, value }: Pick<NumProps, 'label' | 'value'>) {
  return (
    <HStack wrap gap={8} justify="space-between" style={usePaperStyles().band}>
      <PaperText variant="body" weight="700" translate>
        {label}
      </PaperText>
      <PaperText variant="subheading" tone="primary" weight="800">
        {value}
      </PaperText>
    </HStack>
  );
}

/** A line's number and its photo. */
export function LineHead({ n, photo, size }: { n: string; photo?: string; size: number }) {
  // `size` sets both the requested image size and the drawn square, so the two stay in step. The
  // wrapping view clips the photo to its rounded corners.
  const styles = usePaperStyles();
  return (
    <HStack gap={4}>
      <PaperText variant="caption" tone="sub" style={styles.number}>
        {n}
      </PaperText>
      <View style={styles.photo}>
        <SafeImage
          uri={sizedImageUrl(photo, size)}
          label=""
          iconName="diamond-outline"
          iconSize={18}
          style={{ width: size, height: size }}
        />
      </View>
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    paper: { padding: 14, gap: 12 },
    ruled: { gap: 8, paddingTop: 12, borderTopWidth: 1, borderTopColor: t.line },
    right: { textAlign: 'right' },
    label: { maxWidth: '55%' },
    value: { fontVariant: ['tabular-nums'] },
    band: { padding: 12, borderRadius: 10, backgroundColor: t.fill },
    number: { minWidth: 16 },
    photo: { borderRadius: 8, overflow: 'hidden', backgroundColor: t.fill },
  });
