import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface ProblemProps {
  message: string;
  /** What can be done about it; without it, nothing can. */
  action?: string;
  /** What a screen reader says in place of the action's word. */
  label?: string;
  onAction?: () => unknown;
  /** In place of a whole page. */
  center?: boolean;
}

/** Something on the page didn't come. */
export function Problem({ message, action, label, onAction, center }: ProblemProps) {
  const styles = useStyles(makeStyles);
  return (
    <View style={center && styles.center}>
      <Text accessibilityRole="alert" style={[styles.message, center && styles.middle]}>
        {message}
      </Text>
      {action ? (
        <Touchable
          accessibilityLabel={label ?? action}
          onPress={onAction}
          style={center ? styles.button : styles.action}
        >
          <Text style={styles.word}>{action}</Text>
        </Touchable>
      ) : null}
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    message: { color: t.danger, fontSize: 13, lineHeight: 19 },
    action: { alignSelf: 'flex-start', minHeight: 48, justifyContent: 'center', paddingRight: 16 },
    center: { alignItems: 'center', gap: 16, paddingTop: 60, paddingHorizontal: 24 },
    middle: { fontSize: 15, lineHeight: 22, textAlign: 'center' },
    button: {
      minHeight: 48,
      justifyContent: 'center',
      paddingHorizontal: 28,
      borderWidth: 1,
      borderRadius: 22,
      borderColor: t.primary,
    },
    word: { color: t.primary, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  });
