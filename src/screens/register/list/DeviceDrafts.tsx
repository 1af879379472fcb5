import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { counted } from '@/lib/text';
import { showAlert } from '@/platform/alerts';
import { registerAmount } from '@/screens/scanning';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { RADIUS } from '@/theme/depth';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useNav, useOnRefocus } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { confirmDelete, printDraft, shareDraft } from './draftActions';
import { listDate } from './rows';
import { MAYBE_SAVED } from '../common/format';
import { useBrand } from '../common/useBrand';
import { deleteProformaDraft, listProformaDrafts, type ProformaDraft } from '../drafts/store';

const AMBER = '#d97706';
const REFRESH_MS = 4000;
const TOO_OLD =
  'This draft was saved by an older version and cannot be reopened. Delete it and build the proforma again.';

const versionOf = (drafts: ProformaDraft[]) => drafts.map(({ id, savedAt }) => id + savedAt).join();

/** Reads on while another screen covers this one, so that the list is right on coming back. */
function useDeviceDrafts() {
  const [drafts, setDrafts] = useState<ProformaDraft[]>([]);
  const [refresh] = useState(() => async () => {
    const stored = await listProformaDrafts();
    setDrafts((shown) => (versionOf(shown) === versionOf(stored) ? shown : stored));
  });
  useEffect(() => {
    void refresh();
    const timer = setInterval(refresh, REFRESH_MS);
    return () => clearInterval(timer);
  }, [refresh]);
  // A draft that has just been saved to the register must not be there to tap again.
  useOnRefocus(refresh);
  return { drafts, refresh };
}

export function DeviceDrafts({ search }: { search: string }) {
  const styles = useStyles(makeStyles);
  const { drafts, refresh } = useDeviceDrafts();
  if (drafts.length === 0) return null;
  const wanted = search.trim().toLowerCase();
  return (
    <View style={styles.section}>
      <Text variant="overline" tone="warn">
        ON THIS DEVICE · NOT SENT TO GOLDLAB
      </Text>
      {drafts
        .filter(({ customer }) => customer.toLowerCase().includes(wanted))
        .map((draft) => (
          <DraftCard key={draft.id} draft={draft} onDeleted={refresh} />
        ))}
    </View>
  );
}

function DraftCard({ draft, onDeleted }: { draft: ProformaDraft; onDeleted: () => unknown }) {
  const nav = useNav();
  const brand = useBrand();
  const { warn, danger, sub } = useTheme();
  const styles = useStyles(makeStyles);
  const small = { size: 44, iconSize: 19, color: sub };

  const open = () =>
    draft.preview
      ? nav?.navigate('ProformaPreview', { draft: draft.preview })
      : showAlert('Draft', TOO_OLD);

  async function remove(addition?: string) {
    if (!(await confirmDelete(draft, addition))) return;
    await deleteProformaDraft(draft.id);
    onDeleted();
  }

  return (
    <View style={styles.card}>
      <Touchable onPress={open} onLongPress={() => void remove()} style={styles.main}>
        <View style={styles.badge}>
          <Icon name="save-outline" size={19} color={warn} />
        </View>
        <View style={styles.texts}>
          <Text variant="label" weight="700" translate={false} numberOfLines={1} wrapLarge>
            {draft.customer || 'Customer'}
          </Text>
          <Text variant="caption" tone="sub" translate={false}>
            {`Draft · ${counted(draft.lines, 'line')} · ${listDate(draft.savedAt.slice(0, 10))}`}
          </Text>
          {draft.reason === MAYBE_SAVED && (
            <Text variant="caption" tone="danger" weight="700">
              May have been saved already
            </Text>
          )}
        </View>
        <Text variant="label" weight="700" translate={false}>
          {registerAmount(draft.total, draft.currency)}
        </Text>
      </Touchable>
      <HStack gap={4} justify="flex-end">
        <IconButton
          {...small}
          icon="share-social-outline"
          label="Share draft"
          onPress={() => shareDraft(draft, brand)}
        />
        <IconButton
          {...small}
          icon="print-outline"
          label="Print draft"
          onPress={() => printDraft(draft, brand)}
        />
        <IconButton
          {...small}
          icon="trash-outline"
          label="Delete draft"
          color={danger}
          onPress={() => void remove(' It has not been sent to GoldLab.')}
        />
      </HStack>
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    section: { gap: 9, marginBottom: 16 },
    card: {
      borderRadius: RADIUS.row,
      borderWidth: 1,
      borderColor: AMBER,
      backgroundColor: t.surface,
    },
    main: { flexDirection: 'row', alignItems: 'center', gap: 9, padding: 10, paddingBottom: 0 },
    badge: {
      width: 38,
      height: 38,
      borderRadius: 12,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: alpha(AMBER, 0.16),
    },
    texts: { flex: 1, minWidth: 0, gap: 1 },
  });
