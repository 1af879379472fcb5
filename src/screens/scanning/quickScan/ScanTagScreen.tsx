/*
 * Keeps a newest-first list of scanned tags in component state and lays a scanner over it. The
 * scanner calls `lookUp` for a code and passes the result to `onConfirm`, which turns it into an
 * entry and puts it at the top of the list. A retry repeats the lookup for one entry and merges
 * the new result into it in place. The list has no other store here, so it is gone once the screen
 * unmounts.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon } from '@/ui/Icon';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { Screen } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';

import { entryOf, lookUp, withEntry, type QuickScanEntry } from './entries';
import { EntryCard } from './EntryCard';
import { allowScanning } from '../scanner/permission';
import { scanProfile } from '../scanner/profiles';
import { TagScanner } from '../scanner/TagScanner';

/**
 * Stands in for the list while it is empty, so it comes back after "Clear". The zoom it mentions
 * has to stay in step with `OPENING_ZOOM`.
 */
const GUIDANCE =
  'Abhi koi scan nahi hua. Poora barcode frame ke andar rakho — dono taraf thodi khali jagah chhodo, aur wo frame ki chaudai ka 60–85% ghere. Scanner 2× zoom par khulta hai; kam roshni me torch on kar lo. Jo bhi code padha jayega wo yahan dikhega — register me mila to piece ki detail ke saath, nahi mila to "not in register" likha hua.';

/** Lists tag after tag with what the register knows about each. */
export function ScanTagScreen() {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const [isScanning, setIsScanning] = useState(false);
  const [entries, setEntries] = useState<QuickScanEntry[]>([]);
  // The scanner becomes visible only after the permission request has resolved, and only if it
  // resolved to true.
  const openScan = async () =>
    setIsScanning(await allowScanning('Allow camera access to scan jewellery tags / barcodes.'));
  // Looks up `raw` rather than the displayed `code`, which an earlier lookup may have replaced
  // with the register's own form.
  const retry = async (entry: QuickScanEntry) => {
    const found = await lookUp(entry.raw, entry.tag);
    // The list can change during the lookup, so the update starts from the current one. The entry
    // is found by object identity: if it was cleared or already replaced by another retry, nothing
    // matches and the result is dropped. The spread keeps `raw`, `at`, `tag` and `agrees`, so the
    // row also keeps its key.
    setEntries((current) => current.map((one) => (one === entry ? { ...one, ...found } : one)));
  };

  // Numbers count down from the newest: with three entries, index 0 shows 3 and the oldest shows
  // 1. The key joins time and code, so the same tag scanned again later gets a row of its own.
  return (
    <>
      <Screen
        title="Quick Scan"
        subtitle="Tag scan karo · code yahin dikhega"
        style={styles.content}
      >
        <ActionButton title="Scan barcode" icon="scan-outline" onPress={openScan} />
        {entries.length ? (
          <SectionTitle
            title={`Scanned (${entries.length})`}
            action="Clear"
            onAction={() => setEntries([])}
          />
        ) : (
          <Card style={styles.guidance}>
            <Icon name="barcode-outline" size={44} color={theme.primary} />
            <Text variant="body" tone="sub" style={styles.guidanceText}>
              {GUIDANCE}
            </Text>
          </Card>
        )}
        {entries.map((entry, index) => (
          <EntryCard
            key={`${entry.at} ${entry.raw}`}
            entry={entry}
            number={entries.length - index}
            onRetry={() => retry(entry)}
          />
        ))}
      </Screen>
      <TagScanner
        visible={isScanning}
        onClose={() => setIsScanning(false)}
        resolve={lookUp}
        onConfirm={(found, code, tag) => {
          // Built outside the updater, which React may run more than once, so that the entry gets
          // a single timestamp.
          const entry = entryOf(found, code, tag);
          setEntries((current) => withEntry(current, entry));
        }}
        title="Scan barcode"
        confirmLabel="Show code"
        accent={theme.primary}
        autoConfirm
        stayOpen
        strict={scanProfile()}
      />
    </>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    content: { gap: t.spacing.md },
    guidance: { alignItems: 'center', gap: t.spacing.md, padding: t.spacing.xl },
    guidanceText: { textAlign: 'center' },
  });
