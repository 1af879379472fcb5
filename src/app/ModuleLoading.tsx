import { useTheme } from '@/theme/current';
import { GlowSpinner } from '@/ui/GlowSpinner';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { Patient } from './Patient';

export function ModuleLoading() {
  const { bg, primary, sub } = useTheme();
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
      <Patient>
        <GlowSpinner size={30} color={primary} />
        <Text style={{ fontSize: 14, color: sub }}>Opening workspace…</Text>
      </Patient>
    </View>
  );
}
