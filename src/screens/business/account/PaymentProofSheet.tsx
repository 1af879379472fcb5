/*
 * Lets a customer report a payment with its amount, date, reference and photos of the receipt. The
 * hook owns the form and the request, and the sheet only draws what the hook returns. Opening
 * starts a new form, `sendPay` checks and sends it, and a successful request closes the sheet
 * before the confirmation appears.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { toDay } from '@/lib/dates';
import { showAlert } from '@/platform/alerts';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Sheet } from '@/ui/overlays/Sheet';

import { isValidAmount } from './account';
import { DayField, Field } from '../kit/formFields';
import { PhotoPicker } from '../photos/PhotoPicker';
import type { PortalPhoto } from '../photos/photos';
import { usePhotoRequest } from '../photos/usePhotoRequest';

/**
 * A function and not a constant, so the date is the day on which the sheet is opened and no
 * `files` array is shared between forms.
 */
const freshForm = () => ({
  invoice: '',
  amount: '',
  date: toDay(new Date()),
  ref: '',
  note: '',
  files: [] as PortalPhoto[],
});
type Form = ReturnType<typeof freshForm>;

export function usePaymentProof(allowed: boolean) {
  const [visible, setVisible] = useState(false);
  const [form, setForm] = useState(freshForm);
  const close = () => {
    setVisible(false);
    // Frees the photos now; the texts stay while the sheet slides away.
    setForm((held) => ({ ...held, files: [] }));
  };
  // `progress` is also the sheet's lock: while it holds text, the sheet is locked and the button
  // shows that text.
  const { send, progress, setPicking } = usePhotoRequest({
    startText: 'Uploading…',
    onSent: () => {
      close();
      showAlert('Sent', 'Payment proof sent. Our accounts team will confirm it.');
    },
    // The "accounts" role can't open the Requests screen.
    unconfirmed: unconfirmed('the payment proof', 'sent', 'at your requests under Quotations'),
  });

  const open = () => {
    // Closing keeps the typed texts, so they have to be cleared here.
    setForm(freshForm());
    setVisible(true);
  };
  // Ties one form field to a control: `bind('amount')` gives its value and a setter that replaces
  // only `amount`. The type parameter makes `files` accept photos and the other fields text.
  const bind = <Name extends keyof Form>(name: Name) => ({
    value: form[name],
    // Works from the latest form, so two changes in quick succession don't undo each other.
    onChange: (value: Form[Name]) => setForm((held) => ({ ...held, [name]: value })),
  });
  const sendPay = () => {
    // Ignores a press that lands after the sheet has closed, or when payments are not enabled for
    // this customer.
    if (!visible || !allowed) return;
    const { invoice, amount, date, ref, note, files } = form;
    // The button is disabled only for an empty amount, so "0" or "1,000" gets this far and is
    // stopped here.
    if (!isValidAmount(amount)) {
      return showAlert('Send payment proof', 'Enter a valid amount greater than zero.');
    }
    // The request's names differ from the form's: `date` goes out as `paid_on` and `ref` as
    // `reference`.
    return send(
      { type: 'payment', invoice_no: invoice, amount, paid_on: date, reference: ref, note },
      files,
    );
  };
  return { visible, form, progress, setPicking, open, close, bind, sendPay };
}

interface PaymentProofSheetProps {
  proof: ReturnType<typeof usePaymentProof>;
  symbol: string;
}

export function PaymentProofSheet({ proof, symbol }: PaymentProofSheetProps) {
  const { visible, form, progress, close, bind, sendPay } = proof;
  return (
    <Sheet
      visible={visible}
      title="Send payment proof"
      closeLabel="Cancel payment proof"
      locked={!!progress}
      onClose={close}
      style={styles.form}
      footer={
        <ActionButton
          title={progress || 'Send'}
          loading={!!progress}
          disabled={!form.amount}
          onPress={sendPay}
        />
      }
    >
      <Field label="Invoice / bill no." {...bind('invoice')} />
      <Field
        label={symbol ? `Amount (${symbol})` : 'Amount'}
        keyboard="decimal-pad"
        {...bind('amount')}
      />
      <DayField label="Paid on (YYYY-MM-DD)" {...bind('date')} />
      <Field label="Bank reference" {...bind('ref')} />
      <PhotoPicker
        label="Receipt / transfer slip"
        files={form.files}
        onChange={bind('files').onChange}
        onPicking={proof.setPicking}
      />
      <Field label="Note" multiline {...bind('note')} />
    </Sheet>
  );
}

const styles = StyleSheet.create({ form: { gap: 12 } });
