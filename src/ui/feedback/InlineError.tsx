import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';

import { useOnReconnect } from '../data/useOnReconnect';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface InlineErrorProps {
  /** Without it nothing is rendered. Several `Text`s where a name must not be translated. */
  message?: ReactNode;
  /** The button's text; without it there is no button. */
  action?: string;
  /** The button's accessibility label; defaults to `action`. */
  label?: string;
  /** Repeats what failed to load; called as well when the device comes back online. */
  onAction?: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** A banner for a failure among other content. `FeedbackState` replaces the content instead. */
export function InlineError({ message, action, label, onAction, style }: InlineErrorProps) {
  const styles = useStyles(makeStyles);
  useOnReconnect(message ? onAction : null);
  if (!message) return null;
  return (
    <View style={[styles.banner, style]}>
      <Text accessibilityRole="alert" variant="small" tone="danger" style={styles.message}>
        {message}
      </Text>
      {action ? (
        <Touchable accessibilityLabel={label ?? action} onPress={onAction} style={styles.action}>
          <Text variant="label" tone="danger" weight="700">
            {action}
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    // The button moves below the message where the two don't fit side by side.
    banner: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      columnGap: 14,
      marginVertical: 4,
      paddingHorizontal: 14,
      borderRadius: 12,
      backgroundColor: t.status.error.bg,
    },
    message: { flexGrow: 1, flexShrink: 1, flexBasis: 170, paddingVertical: 10 },
    action: { minWidth: 48, minHeight: 48, alignItems: 'flex-end', justifyContent: 'center' },
  });
