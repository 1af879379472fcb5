/*
 * Lists the proforma drafts kept on the device as cards that can be reopened, shared, printed or
 * deleted. Drafts and saves come from one store; the drafts pass through useVisibleRecords, are
 * split by whether the register may already have them, and are then filtered by the search text.
 * Each card gets its draft and a flag for a save still under way, which decides its note and
 * blocks deletion. A deletion goes through a confirmation to the store, and the card keeps no
 * state of its own.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { useVisibleRecords } from '@/context/access/savedRecords';
import { useStore } from '@/lib/store';
import { counted } from '@/lib/text';
import { showAlert } from '@/platform/alerts';
import { registerAmount } from '@/screens/staffPieces';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { RADIUS } from '@/theme/depth';
import { Group } from '@/ui/a11y/Group';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { confirmDelete, printDraft, shareDraft } from './draftActions';
import { listDate } from './rows';
import { useBrand } from '../common/useBrand';
import {
  deleteProformaDraft,
  listProformaDrafts,
  proformas,
  type ProformaDraft,
} from '../drafts/store';

/**
 * Used at full strength for the card's border and at 0.16 behind its icon. It is a constant, so
 * unlike the card's surface it does not change with the theme.
 */
const AMBER = '#d97706';
const TOO_OLD =
  'This draft was saved by an older version and cannot be reopened. Delete it and build the proforma again.';

export function DeviceDrafts({ search }: { search: string }) {
  const { drafts: stored, saves } = useStore(proformas);
  const drafts = useVisibleRecords('proforma', stored);
  // Starts reading the stored drafts on mount. The void drops the promise, because React takes
  // whatever an effect returns for a cleanup function.
  useEffect(() => void listProformaDrafts(), []);
  // A save whose savedAt is still null is under way. With saves a (null) and b (a date), sending
  // holds only a.
  const sending = saves.filter(({ savedAt }) => savedAt === null).map(({ id }) => id);
  // Either sign is enough: the doubtful flag on the draft or a save under way. The second list
  // negates this same test, so a draft lands in exactly one list.
  const isUnsure = ({ id, doubtful }: ProformaDraft) => !!doubtful || sending.includes(id);
  const lists = [
    { caption: 'ON THIS DEVICE · MAY BE IN GOLDLAB', members: drafts.filter(isUnsure) },
    {
      caption: 'ON THIS DEVICE · NOT SENT TO GOLDLAB',
      members: drafts.filter((draft) => !isUnsure(draft)),
    },
  ];
  const styles = useStyles(makeStyles);
  // An empty search becomes '', which every customer name includes, so all cards show. The match
  // is on the customer alone and ignores case: ' GOLD ' finds 'Goldsmith'.
  const wanted = search.trim().toLowerCase();
  return lists
    .filter(({ members }) => members.length > 0)
    .map(({ caption, members }) => (
      <View key={caption} style={styles.section}>
        <Text variant="overline" tone="warn">
          {caption}
        </Text>
        {members
          .filter(({ customer }) => customer.toLowerCase().includes(wanted))
          .map((draft) => (
            <DraftCard key={draft.id} draft={draft} isSending={sending.includes(draft.id)} />
          ))}
      </View>
    ));
}

/**
 * The order sets the priority: a running save hides the other two notes, and doubt hides the
 * overlap. Null leaves the note line out.
 */
function noteOn({ doubtful, overlaps }: ProformaDraft, isSending: boolean) {
  if (isSending) return 'Being saved to GoldLab…';
  if (doubtful) return 'May have been saved already';
  return overlaps ? 'Some pieces have been saved already' : null;
}

function DraftCard({ draft, isSending }: { draft: ProformaDraft; isSending: boolean }) {
  const nav = useNav();
  const brand = useBrand();
  const { warn, danger, sub } = useTheme();
  const styles = useStyles(makeStyles);
  // Shared by the three buttons. They spread it first, so the delete button's own color wins over
  // the one given here.
  const small = { size: 44, iconSize: 19, color: sub };
  const note = noteOn(draft, isSending);

  // Without stored preview data there is nothing to hand to the preview screen, so a message
  // explains why the draft stays closed.
  const open = () =>
    draft.preview
      ? nav?.navigate('ProformaPreview', { draft: draft.preview })
      : showAlert('Draft', TOO_OLD);

  // A long press on the card gets here even during a save, when only the delete button is
  // disabled, so isSending is checked here too, before the question is asked. The long press
  // passes no addition; the button's sentences start with a space because confirmDelete joins them
  // straight to its question.
  async function remove(addition?: string) {
    if (!isSending && (await confirmDelete(draft, addition))) await deleteProformaDraft(draft.id);
  }

  // 'Customer' stands in for an empty name, both for the group and in the visible label. Names,
  // dates and amounts carry translate={false}, as they are data; the note is fixed wording and
  // goes without it.
  return (
    <Group name={draft.customer || 'Customer'} style={styles.card}>
      <Touchable onPress={open} onLongPress={() => void remove()} style={styles.main}>
        <View style={styles.badge}>
          <Icon name="save-outline" size={19} color={warn} />
        </View>
        <View style={styles.texts}>
          <Text variant="label" weight="700" translate={false} numberOfLines={1}>
            {draft.customer || 'Customer'}
          </Text>
          <Text variant="caption" tone="sub" translate={false}>
            {`Draft · ${counted(draft.lines, 'line')} · ${listDate(draft.savedAt.slice(0, 10))}`}
          </Text>
          {note && (
            <Text variant="caption" tone={isSending ? 'warn' : 'danger'} weight="700">
              {note}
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
          disabled={isSending}
          onPress={() =>
            void remove(
              draft.doubtful
                ? ' GoldLab may have it already.'
                : ' It has not been sent to GoldLab.',
            )
          }
        />
      </HStack>
    </Group>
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
