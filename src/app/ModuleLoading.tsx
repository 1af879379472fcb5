/*
 * Fills the screen with the theme background at once and adds a spinner with text only if the wait
 * goes on.
 */
import { useTheme } from '@/theme/current';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { Delayed } from './Delayed';

export function ModuleLoading() {
  const { bg, primary } = useTheme();
  // The label sits outside Delayed, so assistive technology can read it before the spinner
  // appears.
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel="Opening workspace"
      style={{
        flex: 1,
        gap: 14,
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: bg,
      }}
    >
      <Delayed>
        <GlowSpinner size={30} color={primary} />
        <Text variant="body" tone="sub">
          Opening workspace…
        </Text>
      </Delayed>
    </View>
  );
}
