import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';

import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface CardProps {
  theme?: AppTheme;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A sheet that holds what belongs together. */
export function Card({ theme, children, style }: CardProps) {
  const current = useTheme();
  const styles = stylesFor(theme ?? current, makeStyles);
  return <View style={[styles.card, style]}>{children}</View>;
}

interface SectionTitleProps {
  title: string;
  subtitle?: string;
  icon?: IconName;
  /** A word to press at the right end, such as "See all". */
  action?: string;
  onAction?: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** Heads a part of a page: a rail, a card, a group of rows. */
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
    <View style={[styles.head, style]}>
      {icon ? <Icon name={icon} size={18} color={theme.gold} /> : null}
      <View style={styles.titles}>
        <Text accessibilityRole="header" aria-level={2} style={styles.title}>
          {title}
        </Text>
        {subtitle ? <Text style={styles.subtitle}>{subtitle}</Text> : null}
      </View>
      {action ? (
        <Touchable onPress={onAction} style={styles.action}>
          <Text style={styles.actionText}>{action}</Text>
        </Touchable>
      ) : null}
    </View>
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
    head: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 32 },
    titles: { flex: 1, minWidth: 0 },
    title: { ...headingFont(t), color: t.ink, fontSize: 17, lineHeight: 23 },
    subtitle: { color: t.sub, fontSize: 13, lineHeight: 18, marginTop: 1 },
    action: { justifyContent: 'center', minHeight: 48, paddingLeft: 12 },
    actionText: { color: t.primary, fontSize: 13, fontWeight: '700' },
  });
