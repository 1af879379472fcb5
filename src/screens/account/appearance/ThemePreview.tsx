import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { Choice } from './Choice';

/** A fixed sample screen that shows the current theme's colours together. */
export function ThemePreview() {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.panel}>
      <HStack gap={8} style={styles.bar}>
        <Icon name="diamond-outline" size={18} color={theme.primary} />
        <Text variant="label" weight="700">
          Business overview
        </Text>
      </HStack>
      <Card style={styles.card}>
        <HStack wrap gap={8} align="flex-end" justify="space-between">
          <View>
            <Text variant="title" translate={false}>
              ₹ 12,480
            </Text>
            <Text variant="caption" tone="sub">
              Sales this month
            </Text>
          </View>
          <HStack gap={4} align="flex-end">
            {theme.chart.map((backgroundColor, index) => (
              <View
                key={index}
                style={[styles.chartBar, { backgroundColor, height: 12 + 6 * index }]}
              />
            ))}
          </HStack>
        </HStack>
        <View style={styles.field}>
          <Text variant="small" tone="faint">
            Search customers…
          </Text>
        </View>
        <Text variant="label" tone="success">
          ✓ Payment received
        </Text>
        <Choice selected label="View report" />
        <View style={styles.placeholder} />
      </Card>
      <HStack justify="space-around" style={styles.dock}>
        <Text variant="label" style={{ color: theme.navigation.selected }}>
          ● Home
        </Text>
        <Text variant="label" style={{ color: theme.navigation.unselected }}>
          Reports
        </Text>
      </HStack>
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    panel: {
      overflow: 'hidden',
      borderRadius: 14,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.bg,
    },
    bar: { padding: 12, backgroundColor: t.surface },
    card: { gap: 10, margin: 10 },
    chartBar: { width: 10 },
    field: {
      padding: 9,
      borderRadius: t.radii.sm,
      borderWidth: 2,
      borderColor: t.focus,
      backgroundColor: t.input,
    },
    placeholder: { width: '65%', height: 8, borderRadius: 4, backgroundColor: t.skeleton },
    dock: { padding: 10, backgroundColor: t.navigation.background },
  });
