/*
 * Draws two kinds of menu row and the gradient icon tile that one of them uses. `MenuRow` is flat,
 * takes its styles from `makeStyles` below and separates itself from the next row by a bottom
 * border. `DepthRow` stands alone, takes its look from the shared `depthStyles` and leaves its
 * icon to `DepthTile`, which can also be used by itself.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { depthStyles, facet, glow } from '@/theme/depth';
import { lightCardTheme } from '@/theme/lightCardTheme';

import { Fill, HStack } from './HStack';
import { Gradient } from '../Gradient';
import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface MenuRowProps {
  icon?: IconName;
  label: string;
  sub?: string;
  /**
   * Without it the row is disabled and has no chevron.
   */
  onPress?: () => unknown;
  /** Omits the divider. */
  last?: boolean;
}

/** A menu row inside a card. */
export function MenuRow({ icon, label, sub, onPress, last = false }: MenuRowProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <View style={!last && styles.divider}>
      <Touchable disabled={!onPress} onPress={onPress} style={styles.row}>
        {icon ? (
          <View style={styles.tile}>
            <Icon name={icon} size={18} color={theme.primary} />
          </View>
        ) : null}
        <View style={styles.content}>
          <Text variant="body" weight="700">
            {label}
          </Text>
          {sub ? (
            <Text variant="caption" tone="sub">
              {sub}
            </Text>
          ) : null}
        </View>
        {onPress ? <Icon name="chevron-forward" size={17} color={theme.faint} /> : null}
      </Touchable>
    </View>
  );
}

interface DepthRowProps {
  icon: IconName;
  label: string;
  sub?: string;
  /**
   * Colour of the tile's gradient and glow; the chevron keeps the theme's. It is used as given, so
   * it has to be dark enough for the white icon.
   */
  tint?: string;
  /**
   * Unlike in `MenuRow`, the chevron does not depend on this: a row that only informs needs
   * `right={null}` to lose it.
   */
  onPress?: () => unknown;
  /** Replaces the chevron; null hides it. */
  right?: ReactNode;
  /** Highlights the row as selected. */
  on?: boolean;
  /** False when the label is a name or something a person wrote. */
  translate?: boolean;
  /**
   * Follows `translate` unless given. A row with a person's name above a text of the app needs
   * `translate={false}` and `translateSub`.
   */
  translateSub?: boolean;
  children?: ReactNode;
}

/** A standalone raised row with its icon on a gradient tile. */
export function DepthRow({
  icon,
  label,
  sub,
  tint,
  onPress,
  right,
  on = false,
  translate,
  translateSub = translate,
  children,
}: DepthRowProps) {
  // `right` sits inside the wrapping stack, so with enlarged text it can drop below the label,
  // while the default chevron is outside and stays at the row's end. The chevron's condition
  // compares with `undefined`, since null has to leave the end empty.
  const theme = useTheme();
  const depth = useStyles(depthStyles);
  return (
    <Touchable activeOpacity={0.85} onPress={onPress} style={[depth.row, on && depth.rowOn]}>
      <DepthTile icon={icon} tint={tint} />
      <HStack wrap style={depthRowStyles.content}>
        <Fill style={depthRowStyles.texts}>
          <Text numberOfLines={1} translate={translate} style={depth.title}>
            {label}
          </Text>
          {sub ? (
            <Text numberOfLines={2} translate={translateSub} style={depth.sub}>
              {sub}
            </Text>
          ) : null}
          {children}
        </Fill>
        {right}
      </HStack>
      {right === undefined ? (
        <View style={depth.chev}>
          <Icon name="chevron-forward" size={16} color={theme.primary} />
        </View>
      ) : null}
    </Touchable>
  );
}

/** A white icon on a gradient tile. */
export function DepthTile({ icon, tint }: Pick<DepthRowProps, 'icon' | 'tint'>) {
  const theme = useTheme();
  const depth = useStyles(depthStyles);
  // The icon is white, which would vanish on a dark theme's pale accent.
  const colour = tint ?? lightCardTheme(theme).primary;
  return (
    <Gradient
      colors={facet(colour)}
      start={{ x: 0.1, y: 0 }}
      end={{ x: 0.9, y: 1 }}
      style={[depth.tile, glow(colour, 1)]}
    >
      <View style={depth.tileGloss} />
      <Icon name={icon} size={18} color="#fff" />
    </Gradient>
  );
}

const depthRowStyles = StyleSheet.create({
  content: { flex: 1, marginLeft: 12 },
  texts: { marginRight: 6 },
});

/**
 * The row has a minimum height instead of a fixed one, so that a `sub` line or enlarged text makes
 * it grow. `minWidth: 0` lets the text column become narrower than its longest word on the web,
 * which keeps the chevron inside the row.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    divider: { borderBottomWidth: t.borderWidth, borderBottomColor: t.divider },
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
    content: { flex: 1, minWidth: 0 },
  });
