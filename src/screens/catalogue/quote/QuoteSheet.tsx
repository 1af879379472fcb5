/*
 * Shows a request in a sheet, lets the customer edit it and sends it. QuoteSheet lives as long as
 * its parent keeps it and owns the write; QuoteForm is mounted anew for each opening and holds the
 * chosen kind and the typed entries. On send these go through sendDraft, which files them in the
 * store of unsent drafts, and useUnsentDraft brings them back here with their state. That is how a
 * form opened during or after a send can show what was sent, even by another sheet.
 */
import { useEffect, useEffectEvent, useId, useState } from 'react';
import { StyleSheet } from 'react-native';

import { track } from '@/diagnostics/analytics';
import { showAlert } from '@/platform/alerts';
import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { GradientButton } from '@/ui/buttons/GradientButton';
import { useWrite, type Write } from '@/ui/data/useWrite';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { useMaybeRequested, type QuoteEntries, type QuoteKind, type QuoteRequest } from './enquiry';
import { PieceRow } from './PieceRow';
import { sendDraft, useUnsentDraft, type QuoteDraft, type UnsentDraft } from './quoteDrafts';

interface QuoteSheetProps {
  /** Null while the sheet is closed. */
  q: QuoteRequest | null;
  /**
   * The parent must answer with a null q, since the sheet has no closed state of its own.
   */
  onClose: () => void;
  /** Runs also when the sheet was closed in the meantime. */
  onSent: (sent: QuoteRequest['items']) => void;
}

/**
 * Looked up by the current kind, as is KIND_LABELS, so a new QuoteKind needs an entry in both. The
 * comment is the placeholder for each piece, the note the one for the whole request.
 */
const TEXTS = {
  quotation: {
    title: 'Request a quotation',
    send: 'Send request',
    sent: 'Quotation requested',
    comment: 'Question about this piece (optional)',
    note: 'Size, metal change, delivery date…',
  },
  purchase_order: {
    title: 'Purchase order',
    send: 'Send purchase order',
    sent: 'Purchase order sent',
    comment: 'Note for this piece (size, engraving…)',
    note: 'Delivery date, address, anything for the whole order…',
  },
};
const REPLY = 'Our team will reply in Quotations and in your notifications.';
const KIND_LABELS = { quotation: 'Quotation', purchase_order: 'Purchase order' };
/**
 * Must not be changed in place, because every form without entries reads this same object.
 * PieceRow and the note field copy it on the first edit.
 */
const EMPTY_ENTRIES: QuoteEntries = { note: '', quantities: {}, comments: {} };

/** Turns pieces into a request for a quotation, or into an order. */
export function QuoteSheet({ q, onClose, onSent }: QuoteSheetProps) {
  // Marks the drafts whose response this sheet lost. It stays the same across openings, so a
  // reopened sheet still recognises its own draft.
  const sheetId = useId();
  // Outside the form, so that a reopened sheet can't send while the last request is on its way.
  const send = useWrite((draft: QuoteDraft) => sendDraft(draft, sheetId), {
    // Kind and items are those that sendDraft was given, because q may by now be null or another
    // request.
    onDone: ({ kind, items }) => {
      showAlert(TEXTS[kind].sent, REPLY);
      onSent(items);
    },
    onFailed: (message) => showAlert('Could not send', message),
    unconfirmed: useMaybeRequested(),
  });

  // Keeps the last request rendered while the sheet slides out. Each opening starts an empty form,
  // except for a request that is under way or has failed.
  const [shown, setShown] = useState({ q, open: false, openings: 0 });
  const open = q !== null;
  // Falls back to the last request, so that the form keeps its draft while the sheet slides out.
  const draft = useUnsentDraft(q ?? shown.q);
  // State is set during rendering, so React renders again before anything of the old state shows.
  // It ends after one pass, because shown then matches open and q. A null q only changes open and
  // leaves the last request in place.
  if (open !== shown.open || (q && q !== shown.q)) {
    // Only the step from closed to open counts: opening, closing and reopening gives the keys 1, 1
    // and 2. Another q in an open sheet keeps the key, and with it the form and what was typed.
    const opens = open && !shown.open;
    setShown({ q: q ?? shown.q, open, openings: shown.openings + (opens ? 1 : 0) });
  }
  return shown.q ? (
    <QuoteForm
      key={shown.openings}
      sheetId={sheetId}
      q={shown.q}
      open={open}
      draft={draft}
      send={send}
      onClose={onClose}
    />
  ) : null;
}

interface QuoteFormProps {
  sheetId: string;
  q: QuoteRequest;
  open: boolean;
  /** Set while this request is under way, and after it has failed. */
  draft: UnsentDraft | undefined;
  send: Write<[QuoteDraft]>;
  onClose: () => void;
}

/**
 * What is shown has three sources in this order: what was changed in this form, the unsent draft,
 * and the defaults of the request.
 */
function QuoteForm({ sheetId, q, open, draft, send, onClose }: QuoteFormProps) {
  const theme = lightCardTheme(useTheme());
  const styles = stylesFor(theme, makeStyles);
  const isSending = draft?.busy === true;
  // A request lost by another sheet may have arrived, so its entries aren't offered again here. A
  // request that plainly failed has a null lostBy and shows in any sheet.
  const isLostElsewhere = !!draft?.lostBy && draft.lostBy !== sheetId;
  const ownEntries = (!isLostElsewhere && draft?.entries) || EMPTY_ENTRIES;
  // Opened while its request is on its way, the form shows what was sent, also if that fails; without
  // a switch, the kind is then that of the button. Once it has arrived, the form is free for the next.
  const [chosenKind, setKind] = useState(isSending && q.kinds ? undefined : q.kind);
  // Read once, at mounting. Undefined means "follow the draft": the entries below are then the
  // sent ones while it is under way and after a failure, and empty once it is confirmed and the
  // draft is gone. The first edit ends that.
  const [typed, setTyped] = useState(isSending ? undefined : ownEntries);
  // While sending, the kind that was sent wins over the switch. Afterwards chosenKind is undefined
  // only if the form opened during a send and nobody has used the switch since.
  const kind = isSending ? draft.kind : (chosenKind ?? draft?.kind ?? q.kind);
  const entries = typed ?? draft?.entries ?? EMPTY_ENTRIES;
  const texts = TEXTS[kind];
  // The first covers any write of this sheet, the second this request sent from another one. Only
  // the second locks the fields, so a different request can be filled in while an earlier one is
  // still on its way.
  const busy = send.busy || isSending;
  const trackStart = useEffectEvent(() => {
    const props = { kind: q.kind, items: q.items.length };
    track('quotation.start', { module: 'quotation', props });
  });
  // Runs once for each opening, because the key mounts a new form. The effect event reads q
  // without making it a dependency, so a changed request isn't tracked as another start.
  useEffect(() => trackStart(), []);

  return (
    <Sheet
      visible={open}
      theme={theme}
      title={texts.title}
      subtitle={`${q.items.length} ${q.items.length === 1 ? 'piece' : 'pieces'}`}
      onClose={onClose}
      footer={
        <GradientButton
          theme={theme}
          icon="paper-plane-outline"
          title={busy ? 'Sending…' : texts.send}
          loading={busy}
          onPress={() => send.run({ q, kind, entries })}
        />
      }
    >
      <FormLock busy={isSending}>
        {q.kinds && q.kinds.length > 1 ? (
          <KindSwitch kinds={q.kinds} value={kind} onChange={setKind} theme={theme} />
        ) : null}
        {q.items.map((piece) => (
          <PieceRow
            key={piece.id}
            piece={piece}
            placeholder={texts.comment}
            theme={theme}
            entries={entries}
            onChange={setTyped}
          />
        ))}
        <View style={styles.noteField}>
          <Field
            theme={theme}
            multiline
            autoCapitalize="sentences"
            placeholder={texts.note}
            accessibilityLabel="Note"
            value={entries.note}
            onChangeText={(note) => setTyped({ ...entries, note })}
            style={styles.note}
          />
        </View>
      </FormLock>
    </Sheet>
  );
}

interface KindSwitchProps {
  kinds: readonly QuoteKind[];
  value: QuoteKind;
  onChange: (kind: QuoteKind) => void;
  theme: AppTheme;
}

/**
 * Rendered only for two or more kinds. It keeps no choice itself: value is the kind that the form
 * worked out, so during a send the kind that was sent is the one marked.
 */
function KindSwitch({ kinds, value, onChange, theme }: KindSwitchProps) {
  const styles = stylesFor(theme, makeStyles);
  return (
    <HStack accessibilityRole="radiogroup" gap={8} align="stretch" style={styles.kinds}>
      {kinds.map((kind) => (
        <Touchable
          key={kind}
          accessibilityRole="radio"
          accessibilityState={{ selected: kind === value }}
          onPress={() => onChange(kind)}
          style={[styles.kind, kind === value && styles.selected]}
        >
          <Text style={[styles.kindText, kind === value && styles.selectedText]}>
            {KIND_LABELS[kind]}
          </Text>
        </Touchable>
      ))}
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    kinds: { marginBottom: 6 },
    kind: {
      flex: 1,
      minHeight: 48,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 10,
      borderRadius: 12,
      borderWidth: 1.2,
      borderColor: t.line,
    },
    selected: { borderColor: t.primary, backgroundColor: t.primary },
    kindText: {
      color: t.ink,
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '700',
      textAlign: 'center',
    },
    selectedText: { color: t.onPrimary },
    noteField: { paddingTop: 14 },
    note: { height: 80, marginTop: 0, textAlignVertical: 'top' },
  });
