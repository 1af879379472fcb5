/*
 * Draws sections of screens as rows of checkboxes. It holds no ticks of its own: the caller
 * decides through `isChecked` what is ticked, and a press only reports the screen's key. The
 * caller must then render again with changed data for the tick to move.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { ScreenGrant, ScreenSection } from './access';

interface ScreenChecklistProps {
  sections: ScreenSection[];
  /**
   * Gets the whole grant, because callers judge differently: the group dialog looks up the key in
   * its group, while the user editor also weighs overrides.
   */
  isChecked: (screen: ScreenGrant) => boolean;
  onPress: (key: string) => void;
  /**
   * Adds something at the end of a row, such as the override badge. Without it that space stays
   * empty.
   */
  renderState?: (screen: ScreenGrant) => ReactNode;
}

export function ScreenChecklist({
  sections,
  isChecked,
  onPress,
  renderState,
}: ScreenChecklistProps) {
  const { primary, faint } = useTheme();
  return sections.map((section, index) => (
    <View key={section.key || index}>
      <Text variant="label" tone="primary" weight="700" style={styles.caption}>
        {section.label}
      </Text>
      {section.screens.map((screen) => {
        // Asked once per row, so the icon, its colour and the state told to screen readers can't
        // disagree.
        const checked = isChecked(screen);
        return (
          <Touchable
            key={screen.key}
            accessibilityRole="checkbox"
            accessibilityState={{ checked }}
            onPress={() => onPress(screen.key)}
            style={styles.row}
          >
            <Icon
              name={checked ? 'checkbox' : 'square-outline'}
              color={checked ? primary : faint}
            />
            <Text variant="body" style={styles.label}>
              {screen.label}
            </Text>
            <View>{renderState?.(screen)}</View>
          </Touchable>
        );
      })}
    </View>
  ));
}

const styles = StyleSheet.create({
  caption: { marginTop: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 48 },
  label: { flex: 1 },
});
