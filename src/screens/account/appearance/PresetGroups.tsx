import { StyleSheet } from 'react-native';

import { PRESETS } from '@/theme/appearance';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Section } from '../kit/Section';

const GROUPS = [...new Set(PRESETS.map(({ group }) => group))];

interface PresetGroupsProps {
  value: string;
  onChange: (preset: string) => void;
}

export function PresetGroups({ value, onChange }: PresetGroupsProps) {
  const styles = useStyles(makeStyles);
  return GROUPS.map((group) => (
    <Section key={group} title={group.toUpperCase()}>
      <HStack wrap align="stretch" justify="space-between" style={styles.grid}>
        {PRESETS.filter((preset) => preset.group === group).map(({ id, name, primary }) => (
          <Touchable
            key={id}
            accessibilityLabel={name}
            accessibilityState={{ selected: id === value }}
            onPress={() => onChange(id)}
            style={[styles.tile, id === value && styles.selected]}
          >
            <View style={[styles.swatch, { backgroundColor: primary }]} />
            <Text variant="caption" weight="700" style={styles.name}>
              {id === value ? `${name} ✓` : name}
            </Text>
          </Touchable>
        ))}
      </HStack>
    </Section>
  ));
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    grid: { rowGap: 8 },
    tile: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      width: '48.6%',
      minHeight: 54,
      padding: 8,
      borderRadius: t.radii.md,
      borderWidth: 1,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    selected: { padding: 7, borderWidth: 2, borderColor: t.focus },
    swatch: { width: 24, height: 24, borderRadius: 12, borderWidth: 1, borderColor: t.line },
    name: { flex: 1 },
  });
