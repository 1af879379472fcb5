/*
 * Draws the inputs for the four kinds of request: custom order, re-order, repair and return. The
 * forms keep no values of their own: `bind(name)` ties an input to one field of the draft in
 * `useRequestForm`, and the piece and photo pickers write to the same draft. Repair and return
 * share `InvoicedPieces`, which shows the invoice numbers of the ticked pieces until the customer
 * types one. Sending is left to the hook's `submit`.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import type { Load } from '@/ui/data/useLoad';
import { InlineError } from '@/ui/feedback/InlineError';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { PiecePicker } from './PiecePicker';
import { invoiceNumbers, METAL_OPTIONS, REPAIR_TYPES, RETURN_REASONS } from './request';
import type { RequestForm } from './useRequestForm';
import { EmptyLine } from '../kit/blocks';
import { Choice, DayField, Field, FieldPair } from '../kit/formFields';
import { PhotoPicker } from '../photos/PhotoPicker';

/**
 * Has no piece picker, so `pieces` stays empty; `missingPieces` lets this kind through without
 * items. The quantity travels as the plain field `qty`, not as the quantity of an item.
 */
export function CustomOrderForm({ form: { bind, photoPicker } }: { form: RequestForm }) {
  return (
    <>
      <Field
        label="Design / reference"
        placeholder="Our design code, or describe the piece"
        {...bind('design')}
      />
      <Choice label="Metal" options={METAL_OPTIONS} {...bind('metal')} />
      <FieldPair>
        <Field label="Size" placeholder="Ring size, length…" {...bind('size')} />
        <Field label="Quantity" placeholder="1" keyboard="number-pad" {...bind('qty')} />
      </FieldPair>
      <Field
        label="Stones"
        placeholder="e.g. 1 ct centre, VS/G, lab or natural"
        {...bind('stones')}
      />
      <FieldPair>
        <Field label="Budget" placeholder="Per piece" {...bind('budget')} />
        <DayField label="Needed by" {...bind('needed_by')} />
      </FieldPair>
      <PhotoPicker label="Reference photos / sketches" {...photoPicker} />
    </>
  );
}

interface ReorderFormProps {
  form: RequestForm;
  /**
   * The number goes into the draft as `order` and reaches the body as an item such as `PO 88`; the
   * label is for display.
   */
  orders: Load<(readonly [no: string, label: string])[]>;
}

/**
 * The two ways can be combined: ticked pieces with a quantity each, and one whole earlier order.
 * `requestBody` then lists the pieces first and the order after them.
 */
export function ReorderForm({ form, orders }: ReorderFormProps) {
  const styles = useStyles(makeStyles);
  const { bind, fields, pieces, setPieces } = form;
  // Options are shown whenever there are some, even beside an error, so a list that has arrived
  // stays usable. With neither, `data` tells an empty list from one that is still loading. The
  // quantity field waits for a chosen order, because the ticked pieces have their own steppers.
  return (
    <>
      <Text variant="subheading">Pieces you bought before</Text>
      <PiecePicker
        withQty
        hint="Tick the pieces to make again and set how many."
        value={pieces}
        onChange={setPieces}
      />
      <HStack gap={10}>
        <View style={styles.rule} />
        <Text variant="caption" tone="sub" style={styles.ruleText}>
          …or repeat a whole purchase order
        </Text>
        <View style={styles.rule} />
      </HStack>
      {orders.data?.length ? (
        <Choice label="Order to repeat" options={orders.data} {...bind('order')} />
      ) : orders.error !== null ? (
        <InlineError message={orders.error} action="Retry" onAction={orders.reload} />
      ) : (
        <EmptyLine text={orders.data ? 'No earlier orders to repeat.' : 'Loading…'} />
      )}
      {fields.order ? (
        <Field
          label="Quantity"
          placeholder="Same as before"
          keyboard="number-pad"
          {...bind('qty')}
        />
      ) : null}
    </>
  );
}

/**
 * `size` and `reason` are also used by other forms. Their text can't carry over, because a change
 * of kind empties the draft.
 */
export function RepairForm({ form }: { form: RequestForm }) {
  const { bind, photoPicker } = form;
  return (
    <>
      <InvoicedPieces
        form={form}
        heading="Which piece needs fixing?"
        hint="Tick the piece — the invoice is filled in for you."
      />
      <Choice label="Type of repair" options={REPAIR_TYPES} {...bind('repair_type')} />
      <Field label="New size (for a resize)" placeholder="e.g. ring size 7" {...bind('size')} />
      <Field
        multiline
        label="What needs fixing"
        placeholder="Describe the problem…"
        {...bind('reason')}
      />
      <PhotoPicker label="Photos of the piece" {...photoPicker} />
    </>
  );
}

/**
 * `needed_by` holds the pickup date here but the wanted date in a custom order; the body's `type`
 * tells which one is meant.
 */
export function ReturnForm({ form }: { form: RequestForm }) {
  const { bind, photoPicker } = form;
  return (
    <>
      <InvoicedPieces
        form={form}
        heading="Which pieces are coming back?"
        hint="Tick the pieces — the invoice is filled in for you."
      />
      <Choice label="Reason for return" options={RETURN_REASONS} {...bind('return_type')} />
      <DayField label="Pickup date" {...bind('needed_by')} />
      <Field
        multiline
        label="Details"
        placeholder="Anything we should know about the return…"
        {...bind('reason')}
      />
      <PhotoPicker label="Photos of the piece" {...photoPicker} />
    </>
  );
}

/**
 * Leaves out `withQty`, so each ticked piece counts as 1. A typed item code becomes an item of its
 * own, which satisfies `missingPieces` when nothing is ticked.
 */
function InvoicedPieces(props: { form: RequestForm; heading: string; hint: string }) {
  const { bind, fields, pieces, setPieces } = props.form;
  // The invoice field's `value` has to follow the `bind` spread, or the bound value would replace
  // it. `??` falls back just for a field that was never edited: pieces from A1 and A2 show `A1,
  // A2`, and a typed `B7` stays whatever is ticked later. A cleared field stays empty on screen,
  // while `requestBody` sends the picked numbers in its place.
  return (
    <>
      <Text variant="subheading">{props.heading}</Text>
      <PiecePicker hint={props.hint} value={pieces} onChange={setPieces} />
      <FieldPair>
        <Field label="Item code (if not listed)" placeholder="e.g. RT15381PD" {...bind('item')} />
        <Field
          label="Invoice no."
          placeholder="From the piece"
          {...bind('invoice_no')}
          value={fields.invoice_no ?? invoiceNumbers(pieces)}
        />
      </FieldPair>
    </>
  );
}

/**
 * The two lines take equal shares of the width that the text leaves, and the text may shrink so
 * that a long one wraps within the row.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    rule: { flex: 1, height: 1, backgroundColor: t.line },
    ruleText: { flexShrink: 1 },
  });
