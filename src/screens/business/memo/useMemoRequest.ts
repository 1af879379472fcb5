import { useState } from 'react';

import { showAlert } from '@/platform/alerts';
import { unconfirmed } from '@/ui/data/unconfirmed';

import type { MemoPiece } from './memo';
import { usePortalPost } from '../kit/usePortalPost';

const CONFIRMATIONS = {
  memo_keep: 'We will bill the pieces you are keeping.',
  memo_return: 'We will arrange the return pickup.',
};

/** The selection among `pieces`, and the request to keep or return them. */
export function useMemoRequest(pieces: readonly MemoPiece[]) {
  const [keys, setKeys] = useState<readonly string[]>([]);
  const [note, setNote] = useState('');
  const post = usePortalPost('request', {
    unconfirmed: unconfirmed('your decision', 'sent', 'under Requests'),
  });
  const isSelected = ({ key }: MemoPiece) => keys.includes(key);
  const selected = pieces.filter(isSelected);

  /** Selects the whole group, or deselects it if all of it is selected. */
  const toggle = (group: readonly MemoPiece[]) => {
    const groupKeys = group.map(({ key }) => key);
    const others = keys.filter((key) => !groupKeys.includes(key));
    setKeys(group.every(isSelected) ? others : [...others, ...groupKeys]);
  };

  /** Sends the request for `piece`, or for the selection without one. */
  const send = async (type: keyof typeof CONFIRMATIONS, piece?: MemoPiece) => {
    const items = (piece ? [piece] : selected).map(({ item }) => item);
    if (!items.length) return showAlert('Choose pieces', 'Tick the pieces first.');
    if (!(await post.run({ type, note: note.trim(), items }))) return;
    showAlert('Sent', CONFIRMATIONS[type]);
    setNote('');
    if (!piece) setKeys([]);
  };

  return { count: selected.length, isSelected, toggle, note, setNote, send, busy: post.busy };
}
export type MemoRequest = ReturnType<typeof useMemoRequest>;
