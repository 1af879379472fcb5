import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { depthStyles, facet, glow } from '@/theme/depth';
import { lightCardTheme } from '@/theme/lightCardTheme';

import { Gradient } from '../Gradient';
import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface MenuRowProps {
  icon?: IconName;
  label: string;
  sub?: string;
  /** What stands now, such as the chosen language. */
  value?: string;
  onPress?: () => unknown;
  /** In place of the arrow; null for nothing. */
  right?: ReactNode;
  /** For a row that unfolds: whether `children` show below it. */
  open?: boolean;
  /** Draws no line below. */
  last?: boolean;
  children?: ReactNode;
}

/** One row of a list inside a card: it leads somewhere, or unfolds what belongs to it. */
export function MenuRow({
  icon,
  label,
  sub,
  value,
  onPress,
  right,
  open,
  last = false,
  children,
}: MenuRowProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const arrow = open === undefined ? 'chevron-forward' : open ? 'chevron-up' : 'chevron-down';
  return (
    <View style={!last && styles.line}>
      <Touchable
        accessibilityState={{ expanded: open }}
        disabled={!onPress}
        onPress={onPress}
        style={styles.row}
      >
        {icon ? (
          <View style={styles.tile}>
            <Icon name={icon} size={18} color={theme.primary} />
          </View>
        ) : null}
        <View style={styles.texts}>
          <Text style={styles.label}>{label}</Text>
          {sub ? <Text style={styles.sub}>{sub}</Text> : null}
        </View>
        {value ? <Text style={styles.value}>{value}</Text> : null}
        {right === undefined && onPress ? (
          <Icon name={arrow} size={17} color={theme.faint} />
        ) : (
          right
        )}
      </Touchable>
      {open && children ? <View style={styles.inside}>{children}</View> : null}
    </View>
  );
}

interface DepthRowProps {
  icon: IconName;
  label: string;
  sub?: string;
  tint?: string;
  onPress?: () => unknown;
  /** In place of the arrow; null for nothing. */
  right?: ReactNode;
  /** The chosen one. */
  on?: boolean;
  children?: ReactNode;
}

/** A raised row that stands by itself, with its glyph on a tile cut like a stone. */
export function DepthRow({
  icon,
  label,
  sub,
  tint,
  onPress,
  right,
  on = false,
  children,
}: DepthRowProps) {
  const theme = useTheme();
  const depth = useStyles(depthStyles);
  // Its glyph is white, which the pale accent of a dark look would swallow.
  const colour = tint ?? lightCardTheme(theme).primary;
  return (
    <Touchable activeOpacity={0.85} onPress={onPress} style={[depth.row, on && depth.rowOn]}>
      <Gradient
        colors={facet(colour)}
        start={{ x: 0.1, y: 0 }}
        end={{ x: 0.9, y: 1 }}
        style={[depth.tile, glow(colour, 1)]}
      >
        <View style={depth.tileGloss} />
        <Icon name={icon} size={18} color="#fff" />
      </Gradient>
      <View style={raised.texts}>
        <Text numberOfLines={1} style={depth.title}>
          {label}
        </Text>
        {sub ? (
          <Text numberOfLines={2} style={depth.sub}>
            {sub}
          </Text>
        ) : null}
        {children}
      </View>
      {right === undefined ? (
        <View style={depth.chev}>
          <Icon name="chevron-forward" size={16} color={theme.primary} />
        </View>
      ) : (
        right
      )}
    </Touchable>
  );
}

const raised = StyleSheet.create({ texts: { flex: 1, minWidth: 0, marginLeft: 12 } });

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    line: { borderBottomWidth: t.borderWidth, borderBottomColor: t.line },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      minHeight: 56,
      paddingVertical: 8,
    },
    tile: {
      width: 38,
      height: 38,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 12,
      backgroundColor: t.fill,
    },
    texts: { flex: 1, minWidth: 0 },
    label: { color: t.ink, fontSize: 14.5, lineHeight: 20, fontWeight: '700' },
    sub: { color: t.sub, fontSize: 12.5, lineHeight: 18 },
    value: { flexShrink: 1, color: t.sub, fontSize: 13, textAlign: 'right' },
    inside: { paddingBottom: 16 },
  });
