import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';

import { Text } from '../Text';
import { Touchable } from '../Touchable';

interface TextLinkProps {
  title: string;
  onPress: () => unknown;
  /** Muted, for a secondary link such as "Back". */
  quiet?: boolean;
  /** Overrides the app's theme, as on a card that is always light. */
  theme?: AppTheme;
}

/** A text-only link with a full-height touch target. */
export function TextLink({ title, onPress, quiet = false, theme }: TextLinkProps) {
  const current = useTheme();
  const { primary, sub } = theme ?? current;
  return (
    <Touchable
      accessibilityRole="link"
      accessibilityLabel={title}
      onPress={onPress}
      style={styles.target}
    >
      <Text
        variant="body"
        weight={quiet ? '600' : '700'}
        style={[styles.label, { color: quiet ? sub : primary }]}
      >
        {title}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  target: { minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  label: { textAlign: 'center' },
});
