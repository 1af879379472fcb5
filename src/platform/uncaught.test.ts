import { expect, it, vi } from 'vitest';

it('hears of what nobody caught, and leaves the rest to the handler before it', async () => {
  let handle = vi.fn();
  const before = handle;
  const enablePromiseRejectionTracker = vi.fn();
  vi.stubGlobal('ErrorUtils', {
    getGlobalHandler: () => handle,
    setGlobalHandler: (next: typeof handle) => (handle = next),
  });
  vi.stubGlobal('HermesInternal', { enablePromiseRejectionTracker });
  // The phone's own file: the bundler of the tests would take the browser's.
  const phone = new URL('./uncaught.ts', import.meta.url).pathname;
  const { onUncaught }: typeof import('./uncaught') = await import(phone);

  const heard = vi.fn();
  onUncaught(heard);
  const error = new Error('No such stone');
  handle(error, true);
  enablePromiseRejectionTracker.mock.calls[0]?.[0].onUnhandled(1, error);
  expect(heard.mock.calls).toEqual([[{ error, kind: 'fatal' }], [{ error, kind: 'rejection' }]]);
  expect(before).toHaveBeenCalledExactlyOnceWith(error, true);
});
