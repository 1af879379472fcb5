/*
 * Runs the real recorder and playback code together against mocked audio and microphone modules.
 * The two share module state: which sound was started last, whether the microphone is taken, and
 * the promise of the last recording being finished. That state outlives a test, so each recorder
 * test stops or cancels what it started. Fake timers move the clock, and the device log shows file
 * deletions and the wake lock.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { loadAudio } from '@/platform/audioPlayer';
import { resetDevice } from '@/platform/device';
import { requestMicrophonePermission, startRecorder } from '@/platform/recorder';

import { createPlayback, playAudio } from './playback';
import { createVoiceRecorder } from './voiceRecorder';

vi.mock('@/platform/audioPlayer');
vi.mock('@/platform/recorder');

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
beforeEach(resetDevice);
const deletions = () =>
  __device.log.flatMap(({ action, name }) => (action === 'delete' ? [name] : []));
/**
 * The latest screen entry decides, so a released wake lock counts as not awake.
 */
const isAwake = () =>
  __device.log.filter(({ service }) => service === 'screen').at(-1)?.action === 'keepAwake';
/**
 * Advancing by 0 ms lets pending promise callbacks run without moving the recorder's clock.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

/**
 * Queues a player for one `loadAudio` call. With several queued, they are handed out in the order
 * of loading, not of creation.
 */
const nextPlayer = () => {
  const player = { play: vi.fn(), pause: vi.fn(), release: vi.fn() };
  vi.mocked(loadAudio).mockResolvedValueOnce(player);
  return player;
};

describe('a recorder', () => {
  const file = { uri: 'a', mime: 'audio/m4a', extension: 'm4a', readBase64: async () => 'QQ==' };
  const stop = vi.fn(async () => file);
  // `stop` is shared by these tests, so its calls are cleared; its implementation stays.
  beforeEach(() => {
    stop.mockClear();
    vi.mocked(requestMicrophonePermission).mockResolvedValue(true);
    vi.mocked(startRecorder).mockResolvedValue({ stop });
  });

  it('counts seconds, and keeps the microphone to itself until it stops', async () => {
    const [first, second] = [createVoiceRecorder(), createVoiceRecorder()];
    // Applies to the first request only; later ones fall back to the granted permission. The
    // refusal must also free the microphone, or the next start would fail.
    vi.mocked(requestMicrophonePermission).mockResolvedValueOnce(false);
    expect(await first.start()).toMatchObject({ started: false, denied: true });
    expect(await first.start()).toEqual({ started: true });
    expect(await second.start()).toMatchObject({ started: false, denied: false });
    // The ticker fires at 1000 and 2000 ms, so 2500 ms count as 2 seconds.
    await vi.advanceTimersByTimeAsync(2500);
    expect(isAwake()).toBe(true);
    const recording = await first.stop();
    expect(isAwake()).toBe(false);
    expect(recording?.seconds).toBe(2);
    expect(deletions()).toEqual([]);
    expect(await recording?.readDataUrl()).toBe('data:audio/m4a;base64,QQ==');
    // Stopping kept the file; reading it is what deletes it.
    expect(deletions()).toEqual(['a']);
    expect(await first.stop()).toBeNull();
    expect(await second.start()).toEqual({ started: true });
    // The next one waits until this one is finished.
    void second.stop();
    // `stop` sets `finishing` before its first await, so this start already finds it. Without the
    // wait it would be refused, as the microphone is still marked as in use.
    expect(await first.start()).toEqual({ started: true });
    await first.stop();
  });

  it('releases the microphone when cancelled while starting', async () => {
    const recorder = createVoiceRecorder();
    // Cancels before `recorder` is assigned, so that `cancel` finds nothing to stop. `start` then
    // notices the changed count and cancels again, now with a recorder to stop.
    vi.mocked(startRecorder).mockImplementationOnce(async () => (recorder.cancel(), { stop }));
    await recorder.start();
    expect(stop).toHaveBeenCalledOnce();
    expect(recorder.state.get().recording).toBe(false);
    expect(vi.getTimerCount()).toBe(0);
    // The deletion waits for the stopped file, so it comes later than the call to `stop`.
    await settle();
    expect(deletions()).toEqual(['a']);
  });

  it('never starts when cancelled while the last recording is being finished', async () => {
    const [first, second] = [createVoiceRecorder(), createVoiceRecorder()];
    await first.start();
    void first.stop();
    // `start` notes the cancellation count before it waits, which is how it can notice the
    // `cancel` on the next line.
    const started = second.start();
    second.cancel();
    await started;
    expect(second.state.get().recording).toBe(false);
    // Succeeds only if the cancelled start gave back the microphone it had claimed.
    expect(await first.start()).toEqual({ started: true });
    await first.stop();
  });

  it('silences what is playing', async () => {
    const [note, announcement] = [nextPlayer(), nextPlayer()];
    createPlayback('a', vi.fn()).toggle();
    await settle();
    const recorder = createVoiceRecorder();
    await recorder.start();
    expect(note.pause).toHaveBeenCalledOnce();
    await recorder.stop();
    // `playAudio` has no paused state: interrupting it releases the player, whereas a voice note
    // is only paused.
    await playAudio('b');
    await recorder.start();
    expect(announcement.release).toHaveBeenCalledOnce();
    await recorder.stop();
  });
});

describe('a playback', () => {
  it('pauses when another starts, and is released even while loading', async () => {
    const [first, second] = [nextPlayer(), nextPlayer()];
    const [one, other] = [createPlayback('a', vi.fn()), createPlayback('b', vi.fn())];
    one.toggle();
    await settle();
    expect(first.play).toHaveBeenCalledOnce();
    other.toggle();
    expect(first.pause).toHaveBeenCalledOnce();
    // The load is still pending here. When it arrives it is no longer the current attempt, so its
    // player is released without having played.
    other.release();
    await settle();
    expect(second.play).not.toHaveBeenCalled();
    expect(second.release).toHaveBeenCalledOnce();
  });

  it('reports a sound that cannot load, and tries again on the next tap', async () => {
    const onError = vi.fn();
    const playback = createPlayback('a', onError);
    vi.mocked(loadAudio).mockRejectedValueOnce(new Error('404'));
    playback.toggle();
    await settle();
    expect(onError).toHaveBeenCalledOnce();
    // Queued only now, after the rejection was used up. The failure cleared the load and the
    // playing state, so the next toggle loads afresh.
    const player = nextPlayer();
    playback.toggle();
    await settle();
    expect(player.play).toHaveBeenCalledOnce();
  });
});
