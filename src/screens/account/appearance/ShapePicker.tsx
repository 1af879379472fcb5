import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { normalizeShape, SHAPES, type Shape } from '@/theme/shape';
import { DisplayPrefsOverride } from '@/ui/displayPrefs';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

const SAMPLE_RADIUS: Record<Shape, number> = { sharp: 0, default: 5, rounded: 9, circle: 11 };

interface ShapePickerProps {
  value?: string | null;
  onChange: (shape: Shape) => void;
}

export function ShapePicker({ value, onChange }: ShapePickerProps) {
  const { primary, sub, line, card } = useTheme();
  return (
    <HStack accessibilityRole="radiogroup" gap={6} align="stretch">
      {SHAPES.map(({ key, label }) => {
        const selected = key === normalizeShape(value);
        const border = { borderWidth: selected ? 2 : 1, borderColor: selected ? primary : line };
        return (
          <Touchable
            key={key}
            accessibilityRole="radio"
            accessibilityLabel={`Corners: ${label}`}
            accessibilityState={{ checked: selected }}
            onPress={() => onChange(key)}
            style={[styles.tile, border, { backgroundColor: card }]}
          >
            {/* Each sample keeps its own corners, whichever shape is being previewed. */}
            <DisplayPrefsOverride shape="default">
              <View
                style={[
                  styles.sample,
                  { borderRadius: SAMPLE_RADIUS[key], borderColor: selected ? primary : sub },
                ]}
              />
            </DisplayPrefsOverride>
            <Text
              variant="caption"
              weight="700"
              tone={selected ? 'primary' : 'ink'}
              numberOfLines={1}
              maxFontSizeMultiplier={1.1}
            >
              {label}
            </Text>
          </Touchable>
        );
      })}
    </HStack>
  );
}

const styles = StyleSheet.create({
  tile: {
    flex: 1,
    minWidth: 0,
    minHeight: 72,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    borderRadius: 12,
  },
  sample: { width: 34, height: 22, borderWidth: 2 },
});
