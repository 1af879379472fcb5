/*
 * Draws a one-line label, with an optional icon, in a rounded pill.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { HStack } from './HStack';
import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';

interface StatusPillProps {
  text: string;
  /**
   * No theme adjusts this pair, so the caller has to choose a `bg` and `fg` that contrast.
   */
  bg: string;
  fg: string;
  icon?: IconName;
  style?: StyleProp<ViewStyle>;
}

/** A status whose colours are the same in every theme. `Badge` follows the theme. */
export function StatusPill({ text, bg, fg, icon, style }: StatusPillProps) {
  return (
    <HStack gap={4} style={[styles.pill, { backgroundColor: bg }, style]}>
      {icon ? <Icon name={icon} size={13} color={fg} /> : null}
      <Text numberOfLines={1} style={[styles.text, { color: fg }]}>
        {text}
      </Text>
    </HStack>
  );
}

/**
 * `flex-start` keeps the pill as narrow as its text in a column. `maxWidth` and `flexShrink`
 * together make a long text end in an ellipsis instead of overflowing.
 */
const styles = StyleSheet.create({
  pill: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: 99,
  },
  text: { flexShrink: 1, fontSize: 11, lineHeight: 15, fontWeight: '700', letterSpacing: 0.2 },
});
