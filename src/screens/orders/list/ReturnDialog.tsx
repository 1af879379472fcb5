/*
 * Collects and sends a request to cancel an order or to return a delivered one. `useReturnRequest`
 * holds the open order and the last request, while `ReturnDialog` holds what is being typed.
 * Submitting goes through `useWrite` to `sendRequest`; success forgets the request and closes the
 * dialog if it still shows that order. After a failure the request is kept, and comes back as
 * `draft` when the same order is opened again.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Failure } from '@/ui/data/unwrap';
import { useWrite } from '@/ui/data/useWrite';
import { Chips } from '@/ui/forms/Chip';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { dismissKeyboard } from '@/ui/keyboard';
import { Dialog } from '@/ui/overlays/Dialog';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';

import type { OrderRecord, ReturnRequest } from '../order';

/**
 * "cancel" is not offered here: the order's state selects it, not the customer.
 */
const RETURN_TYPES = [
  ['refund', 'Refund'],
  ['exchange', 'Exchange'],
  ['repair', 'Repair'],
] as const;

/**
 * Throws when the server answers without success, so that `useWrite` sees a failure. The request
 * is returned with the message because `onDone` needs to know which order it was for.
 */
async function sendRequest(request: ReturnRequest) {
  const response = await api.createReturn(request);
  if (!response.success) {
    throw new Failure(messageOf(response, 'Could not submit request'), response);
  }
  return { request, message: messageOf(response, 'Request submitted') };
}

/** Lives above the dialog, so that closing and reopening it can't send twice. */
export function useReturnRequest(onUnconfirmed: () => unknown) {
  const [order, setOrder] = useState<OrderRecord | null>(null);
  /** The last request, until the server has confirmed it. */
  const [unsent, setUnsent] = useState<ReturnRequest | null>(null);
  const send = useWrite(
    (request: ReturnRequest) => {
      // Stored before sending, so that the draft exists while the request is under way and after
      // it fails.
      setUnsent(request);
      return sendRequest(request);
    },
    {
      onDone: ({ request, message }) => {
        setUnsent(null);
        // Another order may have been opened in the meantime: when the request for order 7
        // succeeds while order 9 is open, order 9 stays open.
        setOrder((open) => (open?.id === request.order_id ? null : open));
        showToast(message, { success: true });
      },
      // Neither the order nor the stored request is cleared, so the dialog stays open with its
      // text.
      onFailed: (message) => showToast(message),
      unconfirmed: unconfirmed('your request', 'sent', 'at the order’s status'),
      onUnconfirmed,
    },
  );
  return {
    order,
    /** What was last sent for this order, if it is under way or has failed. */
    draft: unsent?.order_id === order?.id ? unsent : null,
    busy: send.busy,
    submit: send.run,
    open: setOrder,
    // Leaves `unsent` alone, so a request under way is still known when its order is reopened.
    close: () => setOrder(null),
  };
}

interface ReturnDialogProps {
  order: OrderRecord;
  number: string;
  draft: ReturnRequest | null;
  /**
   * Also true while a request for another order is being sent.
   */
  busy: boolean;
  onSubmit: (request: ReturnRequest) => unknown;
  onClose: () => void;
}

/** Asks to cancel an order or, once it is delivered, to take it back. */
export function ReturnDialog(props: ReturnDialogProps) {
  const { order, number, draft, busy, onSubmit, onClose } = props;
  const isReturn = order.status.done;
  // The draft is read only when the dialog mounts; later changes to it don't overwrite the
  // customer's input.
  const [type, setType] = useState(draft?.return_type ?? (isReturn ? 'refund' : 'cancel'));
  const [reason, setReason] = useState(draft?.return_reason ?? '');
  // A reason of spaces alone sends nothing and shows the toast; otherwise the trimmed text is
  // sent.
  const submitReturn = () =>
    reason.trim()
      ? onSubmit({ order_id: order.id, return_type: type, return_reason: reason.trim() })
      : showToast('Please add a reason');
  // The button shows any running request, but the fields lock only if it is this order's, which a
  // non-null `draft` tells. The backdrop is given `dismissKeyboard` rather than `onClose`, because
  // closing discards a reason that was not submitted.
  return (
    <Dialog
      visible
      title={isReturn ? 'Return / Exchange' : 'Cancel Order'}
      onClose={onClose}
      onBackdropPress={dismissKeyboard}
      footer={
        <ActionButton
          title={isReturn ? 'Submit Request' : 'Request Cancellation'}
          loading={busy}
          onPress={submitReturn}
        />
      }
      style={styles.content}
    >
      <Text variant="small" tone="sub" translate={false}>
        <Text>Order</Text> {number}
      </Text>
      <FormLock busy={busy && draft !== null}>
        {isReturn ? <Chips items={RETURN_TYPES} value={type} onChange={setType} /> : null}
        <Field
          multiline
          autoCorrect
          autoCapitalize="sentences"
          placeholder={isReturn ? 'Tell us what went wrong…' : 'Why are you cancelling?'}
          value={reason}
          onChangeText={setReason}
          style={styles.reason}
        />
      </FormLock>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  content: { paddingBottom: 2 },
  reason: { height: 92, paddingVertical: 12 },
});
