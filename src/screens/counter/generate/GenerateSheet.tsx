/*
 * Shows the form that collects the customer, items and notes for a document and, outside register
 * mode, a read-only preview before the document is saved. Both read the counter's generation
 * store, whose `previewStatus` decides which of them is on screen. A press on a submit button goes
 * up through `onGenerate` to `doGenerate`, which may flash a message, open the preview or return
 * the route to open next. The notes live in the store and not in the components, so going back
 * from the preview to the form keeps them.
 */
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { useStore, useStoreSlice } from '@/lib/store';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Field } from '@/ui/forms/Field';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { useSidePadding, useTopInset } from '@/ui/layout/insets';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { Items, Section, TotalsBox } from './OrderSummary';
import type { DocStatus, DocType } from './requests';
import { useCounter, useIsRegister } from '../counter';
import { contactOf } from '../customers/customer';
import { CustomerBlock } from '../customers/CustomerBlock';
import { CustomerRow } from '../customers/parts';
import { FlashMessage } from '../flash/FlashMessage';
import { MissingPrices } from '../pricing/MissingPrices';
import { useAmountText, useTotals } from '../pricing/useTotals';

const WIDTH = 640;

/**
 * `word` is for the preview's title: a draft of type `po` reads "Preview — Purchase Order
 * (Draft)".
 */
const TEXTS: Record<DocType, { title: string; button: string; word: string }> = {
  quotation: { title: 'Generate Quotation', button: 'Generate Quote', word: 'Quotation' },
  proforma: {
    title: 'Generate Proforma Invoice',
    button: 'Generate Proforma',
    word: 'Proforma Invoice',
  },
  po: { title: 'Generate Purchase Order', button: 'Generate PO', word: 'Purchase Order' },
};

/**
 * The form leaves out `confirmed`, so outside register mode `doGenerate` goes no further than
 * opening the preview. The preview passes true, which sends the request.
 */
type Generate = (status: DocStatus, confirmed?: boolean) => void;

/** The full-screen sheet that raises a document, and the storefront's preview on top of it. */
export function GenerateSheet() {
  const nav = useNav();
  const isRegister = useIsRegister();
  const sides = useSidePadding();
  const top = useTopInset(14);
  const { generation, customers, messages } = useCounter();
  const { type, isOpen, previewStatus } = useStore(generation.state);
  // Register mode shows customers in the header too.
  useEffect(
    () => (isRegister || isOpen ? customers.watch() : undefined),
    [customers, isRegister, isOpen],
  );

  // Without a route there is nothing left to do here: `doGenerate` has flashed its message, opened
  // the preview or given up.
  async function generate(status: DocStatus, confirmed?: boolean) {
    const next = await generation.doGenerate(status, confirmed);
    if (!next) return;
    // While the messages are hidden, a finished document doesn't move staff to another screen.
    // Orders is the exception, because it is returned only after they chose "Show list" in the
    // dialog.
    if (!messages.isHidden() || next.route === 'Orders') nav?.navigate(next.route, next.params);
  }
  // The buttons get a function that returns nothing. They learn about progress from `isGenerating`
  // in the store, not from the promise.
  const onGenerate: Generate = (status, confirmed) => void generate(status, confirmed);

  // A close request runs the same `back` as the screens' own back buttons: it leaves the preview
  // if that is open, else it closes the sheet and ends a wait for missing prices.
  return (
    <Modal
      visible={isOpen}
      animationType="fade"
      label={TEXTS[type].title}
      onRequestClose={generation.back}
    >
      <View style={[styles.fill, sides]}>
        {previewStatus ? (
          <Preview status={previewStatus} onGenerate={onGenerate} />
        ) : (
          <OrderForm onGenerate={onGenerate} />
        )}
        <FlashMessage framed style={{ top }} />
      </View>
    </Modal>
  );
}

function OrderForm({ onGenerate }: { onGenerate: Generate }) {
  const amount = useAmountText();
  const isRegister = useIsRegister();
  const { generation, customers, selection, pricing } = useCounter();
  const pieces = useStoreSlice(selection.state, (state) => state.pieces);
  const { type, notes, isGenerating } = useStore(generation.state);
  const hasCustomer = useStoreSlice(customers.state, ({ picked }) => picked !== null);
  const totals = useTotals();
  const scroller = useRef<ScrollView>(null);
  const submit = (status: DocStatus) => {
    // The customer section comes first in the scroller, so this brings it into view. The call
    // below must still run, since `doGenerate` is what flashes the request to pick a customer.
    if (!hasCustomer) scroller.current?.scrollTo({ y: 0, animated: true });
    onGenerate(status);
  };

  // The two buttons differ in the status they submit. `isGenerating` is also set while missing
  // prices are awaited, so Draft is disabled during that wait too.
  const footer = (
    <>
      {isRegister && (
        <MissingPrices prices={pricing.formulaPrices} pieces={Object.values(pieces)} />
      )}
      <HStack wrap gap={8} justify="space-between">
        <View style={styles.total}>
          <Text variant="label" tone="sub">
            Grand Total
          </Text>
          <Text variant="heading" tone="primary" translate={false}>
            {amount(totals?.grandTotal)}
          </Text>
        </View>
        <HStack gap={8} align="stretch" style={styles.buttons}>
          <ActionButton
            title="Draft"
            icon="save-outline"
            variant="outline"
            disabled={isGenerating}
            onPress={() => submit('draft')}
          />
          <ActionButton
            title={TEXTS[type].button}
            loading={isGenerating}
            onPress={() => submit('sent')}
            style={styles.fill}
          />
        </HStack>
      </HStack>
    </>
  );

  // The screen's own scrolling is off because `submit` needs a ref to the scroller. With taps set
  // to "handled", a trash button reacts to the first tap while the keyboard is open, instead of
  // that tap just closing the keyboard.
  return (
    <Screen
      title={TEXTS[type].title}
      onBack={generation.back}
      width={WIDTH}
      scroll={false}
      footer={footer}
    >
      <ScrollView
        ref={scroller}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.sections, styles.margins]}
      >
        <Section
          caption={hasCustomer ? 'CUSTOMER' : 'CUSTOMER · REQUIRED'}
          isMissing={!hasCustomer}
        >
          <CustomerBlock />
        </Section>
        <Items editable />
        <Section caption="ORDER NOTES">
          <Field
            multiline
            autoCapitalize="sentences"
            autoCorrect
            placeholder="Notes for quotation / PO…"
            value={notes}
            onChangeText={(text) => generation.state.patch({ notes: text })}
            style={styles.notes}
          />
        </Section>
        <TotalsBox />
      </ScrollView>
    </Screen>
  );
}

/**
 * Leaving the preview during a save doesn't cancel the request. The store then sees that
 * `previewStatus` is null and reports the result with a message instead of opening the document.
 */
function Preview({ status, onGenerate }: { status: DocStatus; onGenerate: Generate }) {
  const { generation, customers } = useCounter();
  const { type, notes, isGenerating } = useStore(generation.state);
  const customer = useStoreSlice(customers.state, ({ picked }) => picked);

  // Edit clears just `previewStatus`, which brings the form back. Confirm passes on the status the
  // preview was opened with, so a draft stays a draft.
  const footer = (
    <HStack gap={8}>
      <ActionButton
        title="Edit"
        icon="pencil-outline"
        variant="outline"
        disabled={isGenerating}
        onPress={generation.back}
      />
      <ActionButton
        title="Confirm & Save"
        loading={isGenerating}
        onPress={() => onGenerate(status, true)}
        style={styles.fill}
      />
    </HStack>
  );

  return (
    <Screen
      title={`Preview — ${TEXTS[type].word}${status === 'draft' ? ' (Draft)' : ''}`}
      onBack={generation.back}
      width={WIDTH}
      footer={footer}
      style={styles.sections}
    >
      <Section caption="CUSTOMER">
        <Card style={styles.customer}>
          <CustomerRow name={customer?.name || '—'} detail={customer ? contactOf(customer) : ''} />
        </Card>
      </Section>
      <Items />
      {notes ? (
        <Section caption="ORDER NOTES">
          <Card>
            <Text variant="body" translate={false}>
              {notes}
            </Text>
          </Card>
        </Section>
      ) : null}
      <TotalsBox />
    </Screen>
  );
}

/**
 * `margins` is for the form alone, whose scroller takes the place of the screen's scrolling
 * content; `sections` spaces the blocks of both views alike.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  sections: { gap: 18 },
  margins: { paddingHorizontal: SCREEN_MARGIN, paddingTop: 8, paddingBottom: 24 },
  customer: { paddingVertical: 6 },
  notes: { minHeight: 84, paddingVertical: 12 },
  // On a narrow phone the buttons wrap below the total.
  total: { flexGrow: 1, flexDirection: 'row', alignItems: 'baseline', gap: 10 },
  buttons: { flexGrow: 1, flexShrink: 1, minWidth: 288 },
});
