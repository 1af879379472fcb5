/*
 * Checks when a failed stop is reported, using a recorder that starts normally but rejects each
 * stop.
 */
import { expect, it, vi } from 'vitest';

import { createAttachments } from './attachments';
import type { Outbox } from './outbox';

vi.mock('@/platform/recorder', () => ({
  requestMicrophonePermission: async () => true,
  startRecorder: async () => ({ stop: () => Promise.reject(new Error('Not finished')) }),
}));

it('reports a recording that is lost, but not the second of two quick taps', async () => {
  vi.useFakeTimers();
  const { startRec, stopRec } = createAttachments({} as Outbox);
  const alerts = () => __device.log.filter(({ service }) => service === 'alerts').length;
  await startRec();
  await stopRec(false);
  expect(alerts()).toBe(0);
  await startRec();
  // The first recording was stopped at 0 seconds and failed silently. This one runs for 1.5
  // seconds, so its loss is reported, and the log's total goes from 0 to 1.
  await vi.advanceTimersByTimeAsync(1500);
  await stopRec(false);
  expect(alerts()).toBe(1);
  vi.useRealTimers();
});
