/*
 * Draws a titled divider with a button below it that opens the phone code dialog. The first press
 * imports the dialog, keeps its component in state and makes it visible, and later presses show it
 * again. A completed sign-in leads to the Main route, which is also where the customer role leads.
 */
import { useState, type ComponentType } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { useActionPress } from '@/ui/buttons/useActionPress';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { PhoneAuthModalProps } from './PhoneAuthModal';
import { useFinishSignIn } from '../useFinishSignIn';

interface PhoneSignInProps {
  /** On the divider above the button. */
  title: string;
  label: string;
  theme?: AppTheme;
}

/** Signing in by a code to the phone, below a form. Its dialog loads when it first opens. */
export function PhoneSignIn({ title, label, theme: givenTheme }: PhoneSignInProps) {
  // Read even when a theme is given, because hooks must run on every render.
  const current = useTheme();
  const theme = givenTheme ?? current;
  const styles = stylesFor(theme, makeStyles);
  const finish = useFinishSignIn();
  // Null until the first press. After that the component stays mounted, and closing only changes
  // visible.
  const [Dialog, setDialog] = useState<ComponentType<PhoneAuthModalProps> | null>(null);
  const [visible, setVisible] = useState(false);
  const { press } = useActionPress(async () => {
    // If the import fails, neither state changes and the dialog stays shut.
    const { PhoneAuthModal } = await import('./PhoneAuthModal');
    // The extra function is needed because a state setter calls any function passed to it: given
    // PhoneAuthModal directly, React would run it as an updater and store its output.
    setDialog(() => PhoneAuthModal);
    setVisible(true);
  });
  return (
    <>
      <HStack gap={12}>
        <View style={styles.line} />
        <Text variant="caption" style={styles.title}>
          {title}
        </Text>
        <View style={styles.line} />
      </HStack>
      <Touchable onPress={press} style={styles.button}>
        <Icon name="phone-portrait-outline" size={20} color={theme.primary} />
        <Text variant="caption" weight="600" style={styles.label}>
          {label}
        </Text>
      </Touchable>
      {Dialog && (
        <Dialog
          visible={visible}
          onClose={() => setVisible(false)}
          onSuccess={() => finish('Main')}
        />
      )}
    </>
  );
}

/**
 * Both lines have flex 1, so they share the space left over and keep the title centred.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    line: { flex: 1, height: 1, backgroundColor: t.line },
    title: { color: t.sub },
    button: {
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
