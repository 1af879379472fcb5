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
import { dismissKeyboard } from '@/ui/keyboard';
import { Dialog } from '@/ui/overlays/Dialog';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';

import type { OrderRecord, ReturnRequest } from '../order';

const RETURN_TYPES = [
  ['refund', 'Refund'],
  ['exchange', 'Exchange'],
  ['repair', 'Repair'],
] as const;

async function sendRequest(request: ReturnRequest) {
  const response = await api.createReturn(request);
  if (!response.success) {
    throw new Failure(messageOf(response, 'Could not submit request'), response);
  }
  return { request, message: messageOf(response, 'Request submitted') };
}

/** Lives above the dialog, so that closing and reopening it can't send twice. */
export function useReturnRequest() {
  const [order, setOrder] = useState<OrderRecord | null>(null);
  const send = useWrite(sendRequest, {
    onDone: ({ request, message }) => {
      setOrder((open) => (open?.id === request.order_id ? null : open));
      showToast(message, { success: true });
    },
    onFailed: (message) => showToast(message),
    unconfirmed: unconfirmed('your request', 'sent', 'at the order’s status'),
  });
  return { order, open: setOrder, close: () => setOrder(null), send };
}

interface ReturnDialogProps {
  order: OrderRecord;
  number: string;
  busy: boolean;
  onSubmit: (request: ReturnRequest) => unknown;
  onClose: () => void;
}

/** Asks to cancel an order or, once it is delivered, to take it back. */
export function ReturnDialog({ order, number, busy, onSubmit, onClose }: ReturnDialogProps) {
  const isReturn = order.status.done;
  const [type, setType] = useState<ReturnRequest['return_type']>(isReturn ? 'refund' : 'cancel');
  const [reason, setReason] = useState('');
  const submitReturn = () =>
    reason.trim()
      ? onSubmit({ order_id: order.id, return_type: type, return_reason: reason.trim() })
      : showToast('Please add a reason');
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
    </Dialog>
  );
}

const styles = StyleSheet.create({
  content: { paddingBottom: 2 },
  reason: { height: 92, paddingVertical: 12 },
});
