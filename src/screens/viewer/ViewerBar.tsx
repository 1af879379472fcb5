/*
 * Draws the bar at the top of the viewer screens, with a back button, a heading and an optional
 * control at the right. The heading fills the space between, which keeps that control at the edge.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { headingFont } from '@/theme/typography';
import { IconButton } from '@/ui/buttons/IconButton';
import { HStack } from '@/ui/layout/HStack';
import { useTopInset } from '@/ui/layout/insets';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';

interface ViewerBarProps {
  /** The document's own name, which is never translated. */
  title: string;
  /**
   * Shown when the title is empty. It is the app's own wording and so is translated.
   */
  fallbackTitle: string;
  /**
   * A longer title is cut off after this many lines.
   */
  lines: number;
  /**
   * Names the back button for screen readers, as it shows just an icon.
   */
  backLabel: string;
  right?: ReactNode;
}

/**
 * The top inset is a hook called within the JSX. It must stay unconditional there, because React
 * needs the same hooks in the same order on every render.
 */
export function ViewerBar({ title, fallbackTitle, lines, backLabel, right }: ViewerBarProps) {
  const nav = useNav();
  const styles = useStyles(makeStyles);
  return (
    <HStack style={[styles.bar, { paddingTop: useTopInset(10) }]}>
      <IconButton icon="arrow-back" label={backLabel} onPress={nav?.goBack} />
      <Text
        accessibilityRole="header"
        aria-level={1}
        numberOfLines={lines}
        translate={!title}
        style={styles.title}
      >
        {title || fallbackTitle}
      </Text>
      {right}
    </HStack>
  );
}

/**
 * The heading font is spread first, so that the size and line height below it win.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    bar: {
      paddingHorizontal: 8,
      paddingBottom: 8,
      borderBottomWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.surface,
    },
    title: {
      ...headingFont(t),
      flex: 1,
      paddingHorizontal: 4,
      color: t.ink,
      fontSize: 19,
      lineHeight: 25,
    },
  });
