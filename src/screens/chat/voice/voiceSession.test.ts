import { expect, test, vi } from 'vitest';

import { eventually } from '@test/eventually';

import { createVoiceSession, startWarning } from './voiceSession';

vi.mock('../kit/upload', () => ({ transcribe: async () => 'Rings?' }));
vi.mock('@/platform/recorder', () => ({
  requestMicrophonePermission: async () => true,
  startRecorder: async () => ({ stop: async () => ({}) }),
}));

test.each([
  [{ denied: true }, 'Allow microphone access to talk to Ovia.'],
  [{ name: 'NotAllowedError' }, 'Microphone access was blocked'],
  [{ name: 'Error', message: 'busy' }, 'Could not start listening (Error: busy).'],
])('explains the microphone failure %j', (failure, text) => {
  expect(
    startWarning({ started: false, denied: false, message: '', ...failure }, 'Ovia'),
  ).toContain(text);
});

test('an answer that arrives after closing is not spoken', async () => {
  const session = createVoiceSession();
  const onAsk = vi.fn(async () => {
    session.stop();
    return 'These.';
  });
  await session.listen('Ovia');
  session.tap('Ovia', onAsk);
  await eventually(() => expect(onAsk).toHaveResolved());
  expect(session.state.get()).toMatchObject({ phase: 'idle', reply: '' });
  expect(__device.log.filter(({ action }) => action === 'speak')).toEqual([]);
});
