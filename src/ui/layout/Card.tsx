/*
 * Draws a bordered card surface and the title row that heads a section. Both take their styles
 * from the one `makeStyles` factory through `stylesFor`, so a change to it reaches both. A card
 * can be drawn in a theme passed by its caller, while the title row reads the current theme.
 */
import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';

import { Fill, HStack } from './HStack';
import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface CardProps {
  /**
   * Replaces the current theme for the card's own surface only; children that call `useTheme`
   * still get the current one.
   */
  theme?: AppTheme;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  tabIndex?: 0;
}

export function Card({ theme, children, style, tabIndex }: CardProps) {
  // Read even when `theme` is given, because a hook has to run on every render.
  const appTheme = useTheme();
  const styles = stylesFor(theme ?? appTheme, makeStyles);
  return (
    <View tabIndex={tabIndex} style={[styles.card, style]}>
      {children}
    </View>
  );
}

interface SectionTitleProps {
  title: string;
  subtitle?: string;
  icon?: IconName;
  /** Label of a trailing link, such as "See all". */
  action?: string;
  /**
   * Has no effect without `action`, whose text decides whether the link is drawn.
   */
  onAction?: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/**
 * `Fill` takes the free width and so pushes the action to the trailing edge; with enlarged text,
 * `wrap` lets the action move below the title. An empty `subtitle` or `action` counts as missing
 * and leaves no blank line.
 */
export function SectionTitle({
  title,
  subtitle,
  icon,
  action,
  onAction,
  style,
}: SectionTitleProps) {
  const theme = useTheme();
  const styles = stylesFor(theme, makeStyles);
  return (
    <HStack wrap gap={8} style={[styles.header, style]}>
      {icon ? <Icon name={icon} size={18} color={theme.primary} /> : null}
      <Fill>
        <Text variant="heading" accessibilityRole="header" aria-level={2}>
          {title}
        </Text>
        {subtitle ? (
          <Text variant="small" tone="sub" style={styles.subtitle}>
            {subtitle}
          </Text>
        ) : null}
      </Fill>
      {action ? (
        <Touchable onPress={onAction} style={styles.action}>
          <Text variant="label" tone="primary" weight="700">
            {action}
          </Text>
        </Touchable>
      ) : null}
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: {
      padding: 12,
      borderRadius: 12,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    header: { minHeight: 32, alignContent: 'center' },
    subtitle: { marginTop: 1 },
    action: { justifyContent: 'center', minHeight: 48, paddingLeft: 12 },
  });
