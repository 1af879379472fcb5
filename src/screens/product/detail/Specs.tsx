/*
 * Shows a piece's facts in two forms, a grid of tiles with icons and a striped table of labels and
 * values. The choice and wording of the entries come from the labels module, so these components
 * only lay them out. Each tile is a Panel of its own, while the table shares one with its title.
 */
import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useTheme, useStyles } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { PieceFacts } from './facts';
import { details, tiles } from './labels';
import { Panel } from './Panel';

/** The four key specs of a piece. */
export function SpecTiles({ facts }: { facts: PieceFacts }) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  // Tiles are keyed by label, so two tiles must not share one. The cap on font scaling lets the
  // 10-point label grow to 15 at most, which keeps it within its narrow tile.
  return (
    <HStack wrap gap={10} align="stretch">
      {tiles(facts).map(({ label, value, icon }) => (
        <Panel key={label} style={styles.tile}>
          <Icon name={icon} size={20} color={primary} />
          <View style={styles.tileText}>
            <Text maxFontSizeMultiplier={1.5} style={styles.tileLabel}>
              {label.toUpperCase()}
            </Text>
            <Text variant="label" weight="700" numberOfLines={2}>
              {value}
            </Text>
          </View>
        </Panel>
      ))}
    </HStack>
  );
}

export function DetailsCard({ facts }: { facts: PieceFacts }) {
  return (
    <Panel>
      <SectionTitle title="Product details" icon="list-outline" />
      <Table rows={details(facts)} />
    </Panel>
  );
}

function Table({ rows }: { rows: readonly (readonly [label: string, value: string])[] }) {
  const styles = useStyles(makeStyles);
  // Rows are keyed by position, so a label may repeat; they hold no state that could end up in the
  // wrong row. Shading starts with the first row and takes indexes 0, 2, 4 and so on.
  return (
    <View style={layout.table}>
      {rows.map(([label, value], index) => (
        <HStack
          gap={16}
          align="stretch"
          justify="space-between"
          key={index}
          style={[styles.row, index % 2 === 0 && styles.shaded]}
        >
          <Text variant="small" tone="sub" style={styles.label}>
            {label}
          </Text>
          <Text variant="label" style={styles.value}>
            {value}
          </Text>
        </HStack>
      ))}
    </View>
  );
}

/**
 * Lets the shading reach 6 beyond the title on both sides. With the row's own padding of 10, the
 * text starts 10 - 6 = 4 in from the title's edge.
 */
const layout = StyleSheet.create({
  table: { marginTop: 8, marginHorizontal: -6 },
});

/**
 * A basis of 44% puts two tiles on a row, since three would need 132%, and growth shares out the
 * rest. In the table a label takes at most half the row, and the value wraps in what remains.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    tile: {
      flexGrow: 1,
      flexBasis: '44%',
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      padding: 12,
    },
    tileText: { flex: 1, minWidth: 0 },
    tileLabel: {
      color: t.sub,
      fontSize: 10,
      lineHeight: 14,
      fontWeight: '700',
      letterSpacing: 0.7,
    },
    row: { paddingHorizontal: 10, paddingVertical: 9, borderRadius: 8 },
    shaded: { backgroundColor: ACC.a(0.05) },
    label: { flexShrink: 0, maxWidth: '50%' },
    value: { flex: 1, textAlign: 'right' },
  });
