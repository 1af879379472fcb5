/*
 * Exercises the catalogue functions against real stock rows: build one, list those saved, then
 * share, print, mail, send or delete each. The section owns the loaded list and hands its reload
 * to the cards, so a build or a deletion ends by reading the list again. Each card turns a table
 * of named actions into its buttons.
 */
import { StyleSheet } from 'react-native';

import {
  printEntry,
  sendToChatUser,
  shareEntry,
  whatsappEntry,
} from '@/documents/erpCatalogue/delivery';
import type { CatalogueEntry } from '@/documents/erpCatalogue/entry';
import {
  buildAndSaveCatalogue,
  deleteEntry,
  loadAllCatalogues,
  syncLocalToServer,
} from '@/documents/erpCatalogue/store';
import { askDelete } from '@/documents/erpStock/dialogs';
import { rowSym, type ErpStockRow } from '@/documents/erpStock/pricing/prices';
import { openMailComposer } from '@/documents/mail/bus';
import { aiComposeEmail } from '@/documents/mail/draft';
import { shortDate } from '@/lib/dates';
import { erpapi } from '@/net/erp';
import { asId, asList, asRecord, firstText } from '@/net/reading';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useLoad } from '@/ui/data/useLoad';
import { Group } from '@/ui/dev/Group';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';

export function CatalogueSection({ rows }: { rows: ErpStockRow[] }) {
  const { data: entries, state, reload } = useLoad(() => loadAllCatalogues(), []);

  async function build() {
    // One currency symbol covers the whole catalogue, taken from the first row.
    await buildAndSaveCatalogue({ items: rows, name: 'Festive selection', cur: rowSym(rows[0]) });
    // Also waits for this catalogue's own upload.
    await syncLocalToServer();
    // Runs last, so the list shows where the new entry stands after the upload attempt.
    await reload();
  }

  // FeedbackState takes the list's place while there are no entries to show, whether the load is
  // pending, has failed or came back empty.
  return (
    <Group title="Catalogues">
      <ActionButton title="Build a catalogue" onPress={build} />
      {entries?.length ? (
        entries.map((entry) => <EntryCard key={entry.id} entry={entry} onDeleted={reload} />)
      ) : (
        <FeedbackState state={state} onRetry={reload} title="No catalogues yet" />
      )}
    </Group>
  );
}

async function sendToColleague(entry: CatalogueEntry) {
  // Takes whoever is first in the member list; there is no choice of recipient.
  const [colleague] = asList((await erpapi.erpChatMembers()).users, asRecord);
  const id = asId(colleague?.id);
  // Stops before anything is sent, so the success toast can't appear without a recipient.
  if (id === null) throw new Error('No colleague was found.');
  await sendToChatUser(entry, { id });
  showToast(`Sent to ${firstText(colleague, 'name')}`, { success: true });
}

function EntryCard({ entry, onDeleted }: { entry: CatalogueEntry; onDeleted: () => unknown }) {
  // The keys are the button titles, and their order here is the order on the card. In the mail
  // action, attachments follows the spread draft, so this entry replaces any attachments the draft
  // might carry.
  const actions = {
    Open: () => shareEntry(entry),
    WhatsApp: () => whatsappEntry(entry),
    Print: () => printEntry(entry),
    'E-mail': async () =>
      openMailComposer({
        ...(await aiComposeEmail({ entry })),
        attachments: [{ name: entry.name, entry }],
      }),
    'Team chat': () => sendToColleague(entry),
    // A declined question ends here. The list reloads only after the deletion has succeeded.
    Delete: async () => (await askDelete(entry.name)) && deleteEntry(entry).then(onDeleted),
  };
  // Being on the server wins over a sync error. A local entry shows its error text if it has one,
  // and otherwise just that it is on this device.
  const place = entry.remote ? 'on the server' : entry.sync_error || 'on this device';
  return (
    <Card style={styles.card}>
      <Text variant="subheading" translate={false}>
        {entry.name}
      </Text>
      <Text
        variant="caption"
        tone="sub"
      >{`${entry.count} pieces · ${shortDate(entry.date)} · ${place}`}</Text>
      <HStack gap={8} wrap>
        {Object.entries(actions).map(([title, action]) => (
          <ActionButton key={title} variant="outline" title={title} onPress={action} />
        ))}
      </HStack>
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 8 } });
