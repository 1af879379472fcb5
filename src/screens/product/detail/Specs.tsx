import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { SectionTitle } from '@/ui/layout/Card';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { PieceFacts } from './facts';
import { details, stoneLines, tiles } from './labels';
import { Panel } from './Panel';
import type { StoneRow } from './readDetail';

/** The four things that a jeweller asks first. */
export function SpecTiles({ facts }: { facts: PieceFacts }) {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.tiles}>
      {tiles(facts).map(({ label, value, icon }) => (
        <Panel key={label} style={styles.tile}>
          <Icon name={icon} size={20} color={accent.gold} />
          <View style={styles.tileText}>
            <Text style={styles.tileLabel}>{label.toUpperCase()}</Text>
            <Text numberOfLines={2} style={styles.tileValue}>
              {value}
            </Text>
          </View>
        </Panel>
      ))}
    </View>
  );
}

/** All that is known of the piece, line by line. */
export function DetailsCard({ facts, stones }: { facts: PieceFacts; stones: StoneRow[] }) {
  const lines = stoneLines(stones);
  return (
    <Panel>
      <SectionTitle title="Product details" icon="list-outline" />
      <Table rows={details(facts)} />
      {lines.length ? (
        <>
          <SectionTitle title="Stones" icon="diamond-outline" style={frame.second} />
          <Table rows={lines} />
        </>
      ) : null}
    </Panel>
  );
}

function Table({ rows }: { rows: readonly (readonly [label: string, value: string])[] }) {
  const styles = useStyles(makeStyles);
  return (
    <View style={frame.table}>
      {rows.map(([label, value], index) => (
        <View key={index} style={[styles.row, index % 2 === 0 && styles.shaded]}>
          <Text style={styles.label}>{label}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

const frame = StyleSheet.create({
  table: { marginTop: 8, marginHorizontal: -6 },
  second: { marginTop: 16 },
});

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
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
    tileValue: { color: t.ink, fontSize: 13.5, lineHeight: 19, fontWeight: '700' },
    row: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      gap: 16,
      paddingHorizontal: 10,
      paddingVertical: 9,
      borderRadius: 8,
    },
    shaded: { backgroundColor: ACC.a(0.05) },
    label: { flexShrink: 0, maxWidth: '50%', color: t.sub, fontSize: 13.5, lineHeight: 19 },
    value: {
      flex: 1,
      color: t.ink,
      fontSize: 13.5,
      lineHeight: 19,
      fontWeight: '600',
      textAlign: 'right',
    },
  });
