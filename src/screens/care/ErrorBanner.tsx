import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface ErrorBannerProps {
  /** Without it nothing is rendered. */
  message?: string | null;
  onRetry: () => unknown;
  /** The button's accessibility label. */
  label?: string;
  style?: StyleProp<ViewStyle>;
}

/** A failed load, above the content that is still there. */
export function ErrorBanner({ message, onRetry, label, style }: ErrorBannerProps) {
  const styles = useStyles(makeStyles);
  if (!message) return null;
  return (
    <HStack style={[styles.banner, style]}>
      <Text accessibilityRole="alert" variant="small" tone="danger" style={styles.message}>
        {message}
      </Text>
      <Touchable accessibilityLabel={label} onPress={onRetry} style={styles.retry}>
        <Text variant="label" tone="danger" weight="700">
          Retry
        </Text>
      </Touchable>
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    banner: { paddingLeft: 14, borderRadius: 12, backgroundColor: t.status.error.bg },
    message: { flex: 1, paddingVertical: 10 },
    retry: { justifyContent: 'center', minHeight: 48, paddingHorizontal: 14 },
  });
