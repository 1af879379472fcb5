import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';

import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface InlineErrorProps {
  message: string;
  /** The button's text; without it there is no button. */
  action?: string;
  /** The button's accessibility label; defaults to `action`. */
  label?: string;
  onAction?: () => unknown;
  /** Larger and centred, for an error that replaces a screen's content. */
  center?: boolean;
}

/** An error message with an optional action, for a section that failed to load. */
export function InlineError({ message, action, label, onAction, center }: InlineErrorProps) {
  const styles = useStyles(makeStyles);
  return (
    <View style={center && styles.center}>
      <Text
        accessibilityRole="alert"
        variant={center ? 'body' : 'small'}
        tone="danger"
        style={center && styles.centerText}
      >
        {message}
      </Text>
      {action ? (
        <Touchable
          accessibilityLabel={label ?? action}
          onPress={onAction}
          style={center ? styles.button : styles.action}
        >
          <Text variant="body" tone="primary" weight="700">
            {action}
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    action: { alignSelf: 'flex-start', minHeight: 48, justifyContent: 'center', paddingRight: 16 },
    center: { alignItems: 'center', gap: 16, paddingTop: 60, paddingHorizontal: 24 },
    centerText: { textAlign: 'center' },
    button: {
      minHeight: 48,
      justifyContent: 'center',
      paddingHorizontal: 28,
      borderWidth: 1,
      borderRadius: 22,
      borderColor: t.primary,
    },
  });
