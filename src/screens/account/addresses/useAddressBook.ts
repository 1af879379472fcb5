import { useState } from 'react';

import { withEdits } from '@/lib/edits';
import { asList, type Fields, type Id } from '@/net/reading';
import { isFailure } from '@/net/result';
import { api } from '@/net/storefront';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { useWrite } from '@/ui/data/useWrite';

import { BLANK_ADDRESS, idOf, isComplete, readAddress, type SavedAddress } from './address';
import { succeedOr } from '../kit/succeeded';

type Mode = 'edit' | 'delete';

const readAddresses = ({ addresses }: { addresses?: unknown }) => asList(addresses, readAddress);

const NOT_SAVED = 'Could not save address. Please try again.';
const GONE = 'This address has been removed on another device.';

async function latest(id: Id): Promise<SavedAddress> {
  const response = await api.addresses();
  if (isFailure(response)) throw new Failure(NOT_SAVED, response);
  const found = readAddresses(response).find((address) => String(idOf(address)) === String(id));
  if (!found) throw new Failure(GONE);
  return found;
}

async function send(mode: Mode, address: SavedAddress, shown: SavedAddress) {
  const id = idOf(address);
  if (mode === 'delete') {
    await succeedOr('Could not remove address. Please try again.', api.deleteAddress(id ?? ''));
    return 'Address removed';
  }
  if (!isComplete(address)) throw new Failure('Name, address & city are required');
  const whole = id === null ? address : withEdits(await latest(id), shown, address);
  await succeedOr(NOT_SAVED, api.saveAddress(whole, id));
  return 'Address saved';
}

export type AddressBook = ReturnType<typeof useAddressBook>;

export function useAddressBook(isAuthed: boolean) {
  // Each confirmed change loads a new list: the old one must not be edited meanwhile.
  const [revision, setRevision] = useState(0);
  const list = useLoad(api.addresses, [revision], readAddresses, { enabled: isAuthed });
  // The address stays after closing, for the sheet's exit animation.
  const [sheet, setSheet] = useState({
    visible: false,
    mode: 'edit' as Mode,
    address: BLANK_ADDRESS,
    /** The address as it was when the form opened. */
    shown: BLANK_ADDRESS,
    submitted: false,
  });
  const [note, setNote] = useState('');

  const hide = () => setSheet((previous) => ({ ...previous, visible: false }));
  const isNew = sheet.mode === 'edit' && !idOf(sheet.address);
  const write = useWrite(send, {
    unconfirmed: isNew ? unconfirmed('the address', 'saved', 'at your saved addresses') : undefined,
    onUnconfirmed: list.reload,
    onDone: (confirmation) => {
      hide();
      setNote(confirmation);
      setRevision((previous) => previous + 1);
    },
  });

  return {
    list,
    note,
    sheet,
    busy: write.busy,
    error: (sheet.submitted && write.error) || '',
    open(mode: Mode, address = BLANK_ADDRESS) {
      setNote('');
      setSheet({ visible: true, mode, address, shown: address, submitted: false });
    },
    close: hide,
    change(fields: Fields) {
      setSheet((previous) => ({
        ...previous,
        address: { ...previous.address, ...fields },
      }));
    },
    submit() {
      if (!sheet.visible) return;
      setSheet({ ...sheet, submitted: true });
      void write.run(sheet.mode, sheet.address, sheet.shown).then((isDone) => {
        // The address may have been removed although no answer came.
        if (!isDone && sheet.mode === 'delete') void list.reload();
      });
    },
  };
}
