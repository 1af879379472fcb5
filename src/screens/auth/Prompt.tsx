import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface PromptProps {
  text: string;
  link: string;
  onPress: () => void;
  theme?: AppTheme;
}

/** The way to the other door: "Already have an account? Sign In". */
export function Prompt({ text, link, onPress, theme }: PromptProps) {
  const current = useTheme();
  const styles = stylesFor(theme ?? current, makeStyles);
  return (
    <View style={styles.row}>
      <Text style={styles.text}>{text}</Text>
      <TextLink title={link} onPress={onPress} theme={theme} />
    </View>
  );
}

interface TextLinkProps {
  title: string;
  onPress: () => unknown;
  /** Leads back rather than on. */
  quiet?: boolean;
  theme?: AppTheme;
}

export function TextLink({ title, onPress, quiet = false, theme }: TextLinkProps) {
  const current = useTheme();
  const styles = stylesFor(theme ?? current, makeStyles);
  return (
    <Touchable accessibilityRole="link" onPress={onPress} style={styles.press}>
      <Text style={[styles.link, quiet && styles.quiet]}>{title}</Text>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'center',
      columnGap: 5,
    },
    text: { color: t.sub, fontSize: 13.5, lineHeight: 20 },
    press: { minHeight: 48, alignItems: 'center', justifyContent: 'center' },
    link: {
      color: t.gold,
      fontSize: 13.5,
      lineHeight: 20,
      fontWeight: '700',
      textAlign: 'center',
    },
    quiet: { color: t.sub, fontWeight: '600' },
  });
