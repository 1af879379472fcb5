/*
 * Drives a load store through `requireContent` and `pageStatus`, the two functions that
 * `useBizLoad` combines, without rendering React. `setup` builds the store around one replaceable
 * response, and each test reloads and then reads the resulting status. The cases cover the state
 * for a first response, and then sequences of refresh, failure, recovery and local edit.
 */
import { expect, it } from 'vitest';

import { asList } from '@/net/reading';
import type { PortalResult } from '@/net/result';
import { createLoad } from '@/ui/data/loadStore';
import { Failure } from '@/ui/data/unwrap';

import { pageStatus, requireContent } from './useBizLoad';

function readDocs({ docs }: PortalResult) {
  // An empty array passes this check and ends as the `empty` state. A missing list throws, and the
  // text of the failure becomes the message of the error state.
  if (!Array.isArray(docs)) throw new Failure('No documents were sent.');
  return asList(docs);
}

function setup(first: PortalResult) {
  // The fetcher reads this variable when it runs, so `reload` must assign it before it calls
  // `load.reload()`. Without an argument, the last response is repeated.
  let response = first;
  const load = createLoad<PortalResult, unknown[]>();
  load.update({ fetcher: async () => response, parse: requireContent(readDocs), deps: [] });
  return {
    setData: load.setData,
    status: () => pageStatus(load.store.get(), (docs) => !docs.length),
    reload(next = response) {
      response = next;
      return load.reload();
    },
  };
}

it.each([
  [{ success: true, docs: [1] }, null],
  [{ success: true, docs: [] }, { kind: 'empty' }],
  [{ success: true, has_ledger: false }, { kind: 'ledger' }],
  [
    { success: false, disabled: true, message: 'Off.' },
    { kind: 'disabled', message: 'Off.' },
  ],
  [
    { success: false, has_ledger: false, message: 'Down.' },
    { kind: 'error', message: 'Down.' },
  ],
  [
    { error: 'Down.', docs: [] },
    { kind: 'error', message: 'Down.' },
  ],
  [{ success: true }, { kind: 'error', message: 'No documents were sent.' }],
  [{}, { kind: 'error' }],
])('%j gives the state %j', async (response, state) => {
  const { status, reload } = setup(response);
  // Nothing has been fetched yet, so there is neither data nor an error, and that counts as
  // loading.
  expect(status()).toEqual({ loading: true, state: null });
  await reload();
  expect(status()).toEqual({ loading: false, state });
});

it('keeps the content during a refresh, shows its failure, and recovers', async () => {
  const { status, reload } = setup({ success: true, docs: [1] });
  await reload();
  // Not awaited, so that the next line sees the status while the request is still running.
  const refresh = reload({ success: false, message: 'Down.' });
  expect(status()).toEqual({ loading: false, state: null });
  await refresh;
  expect(status().state).toEqual({ kind: 'error', message: 'Down.' });
  await reload({ success: true, docs: [2] });
  expect(status().state).toBeNull();
});

it('becomes empty when the last row is removed locally', async () => {
  const { status, reload, setData } = setup({ success: true, docs: [1] });
  await reload();
  // This changes the parsed data without a request. `pageStatus` applies the emptiness check each
  // time it is called, so the state follows.
  setData(() => []);
  expect(status().state).toEqual({ kind: 'empty' });
});
