import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { useActionPress, type Action } from '@/ui/buttons/useActionPress';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface SignInMethod {
  icon: IconName;
  label: string;
  onPress: Action;
  /** The app's own method: accent icon and translated label, unlike a provider's brand name. */
  firstParty?: boolean;
}

interface AltSignInMethodsProps {
  title: string;
  /** False for a method that the firm has disabled. */
  methods: (SignInMethod | false)[];
  theme?: AppTheme;
}

/** Alternative sign-in buttons below a divider; renders nothing when all are disabled. */
export function AltSignInMethods({ title, methods, theme }: AltSignInMethodsProps) {
  const current = useTheme();
  const styles = stylesFor(theme ?? current, makeStyles);
  const enabled = methods.filter((method) => method !== false);
  if (!enabled.length) return null;
  return (
    <>
      <HStack gap={12}>
        <View style={styles.line} />
        <Text variant="caption" style={styles.title}>
          {title}
        </Text>
        <View style={styles.line} />
      </HStack>
      <HStack gap={10} align="stretch">
        {enabled.map((method) => (
          <MethodButton key={method.icon} {...method} theme={theme ?? current} />
        ))}
      </HStack>
    </>
  );
}

function MethodButton({
  icon,
  label,
  firstParty,
  onPress,
  theme,
}: SignInMethod & { theme: AppTheme }) {
  const styles = stylesFor(theme, makeStyles);
  const { press } = useActionPress(onPress);
  return (
    <Touchable onPress={press} style={styles.method}>
      <Icon name={icon} size={20} color={firstParty ? theme.primary : theme.ink} />
      <Text variant="caption" weight="600" translate={firstParty === true} style={styles.label}>
        {label}
      </Text>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    line: { flex: 1, height: 1, backgroundColor: t.line },
    title: { color: t.sub },
    method: {
      flex: 1,
      minWidth: 0,
      minHeight: 62,
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: 4,
      paddingVertical: 10,
      borderWidth: t.borderWidth,
      borderRadius: 13,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    label: { color: t.ink, textAlign: 'center' },
  });
