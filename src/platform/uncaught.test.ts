/*
 * Stubs the two runtime globals that `onUncaught` hooks into, then plays the runtime's part by
 * calling the installed callbacks with the same error. The listener must see it once as fatal and
 * once as a rejection.
 */
import { expect, it, vi } from 'vitest';

it('reports uncaught errors and rejections, and still calls the previous handler', async () => {
  let handle = vi.fn();
  // The `setGlobalHandler` stub reassigns `handle`, so the first mock is kept here to check that
  // it still gets called.
  const previous = handle;
  const enablePromiseRejectionTracker = vi.fn();
  vi.stubGlobal('ErrorUtils', {
    getGlobalHandler: () => handle,
    setGlobalHandler: (next: typeof handle) => (handle = next),
  });
  vi.stubGlobal('HermesInternal', { enablePromiseRejectionTracker });
  // With its extension, or the test resolver would pick the web shim.
  const nativeFile = './uncaught.ts';
  const { onUncaught }: typeof import('./uncaught') = await import(nativeFile);

  const listener = vi.fn();
  onUncaught(listener);
  const error = new Error('No such stone');
  handle(error, true);
  enablePromiseRejectionTracker.mock.calls[0]?.[0].onUnhandled(1, error);
  expect(listener.mock.calls).toEqual([[{ error, kind: 'fatal' }], [{ error, kind: 'rejection' }]]);
  expect(previous).toHaveBeenCalledExactlyOnceWith(error, true);
});
