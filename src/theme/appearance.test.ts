/*
 * Covers how stored appearance settings are read, how a mode becomes light or dark, and how the
 * storage loads and saves. The reading tests feed in odd or outdated values and expect a complete,
 * valid result. The storage tests run against an in-memory device, so that the written text, the
 * current settings and the change callback can be compared.
 */
import { describe, expect, it, vi } from 'vitest';

import { createAppearanceStorage, normalizeAppearance, resolveBrightness } from './appearance';

/**
 * The expected defaults; each case below lists only what differs from them.
 */
const BLANK = {
  marketingScale: null,
  preset: 'quenza-signature',
  mode: 'light',
  reducedEffects: false,
  scale: 1,
};

describe('normalizeAppearance', () => {
  // A mode such as "ocean" can stand for a preset and a mode together. "constructor" must not be
  // found through an object's prototype. Scales are held between 0.85 and 1.4, so 2 becomes 1.4,
  // but 0 counts as unset and gives 1, not 0.85.
  it.each([
    [{ mode: 'ocean' }, { preset: 'ocean-teal', mode: 'light' }],
    [{ mode: 'midnight' }, { preset: 'midnight-navy', mode: 'dark' }],
    [
      { mode: 'system', preset: 'ruby-red' },
      { preset: 'ruby-red', mode: 'system' },
    ],
    [
      { mode: 'ruby', preset: 'no such' },
      { preset: 'quenza-signature', mode: 'light' },
    ],
    [
      { mode: 'constructor', preset: '' },
      { preset: 'quenza-signature', mode: 'light' },
    ],
    [{ scale: 2 }, { scale: 1.4 }],
    [{ scale: 0.5 }, { scale: 0.85 }],
    [{ scale: '1.2' }, { scale: 1.2 }],
    [{ scale: 0 }, { scale: 1 }],
    [
      { scale: 'big', reducedEffects: 'true' },
      { scale: 1, reducedEffects: false },
    ],
    [
      { marketingScale: 'huge', shape: 'odd', accent: null },
      { marketingScale: null, shape: 'odd', accent: null },
    ],
  ])('%j is read as %j', (stored, read) => {
    expect(normalizeAppearance(stored)).toEqual({ ...BLANK, ...read });
  });

  it.each([null, undefined, 'dark', 5, ['dark']])('%j gives the defaults', (stored) => {
    expect(normalizeAppearance(stored)).toEqual(BLANK);
  });
});

// "midnight" gives dark only once `normalizeAppearance` has translated it; here it is an unknown
// mode, which is light even on a dark device.
it.each([
  ['system', 'dark', 'dark'],
  ['system', null, 'light'],
  ['dark', 'light', 'dark'],
  ['midnight', 'dark', 'light'],
])('%s on a device set to %s is %s', (mode, device, brightness) => {
  expect(resolveBrightness(mode, device)).toBe(brightness);
});

describe('createAppearanceStorage', () => {
  const device = (text: string | null = null) => {
    const store = {
      text,
      // Reads `store.text` at the time of the call, so a later read sees what `setItem` wrote.
      getItem: async () => store.text,
      setItem: vi.fn(async (_key: string, next: string) => void (store.text = next)),
    };
    return store;
  };

  it('hydrates, with the defaults for corrupt JSON', async () => {
    const onChange = vi.fn();
    await createAppearanceStorage(device('{"mode":"dark"}'), onChange).hydrate();
    await createAppearanceStorage(device('{"mode":'), onChange).hydrate();
    expect(onChange.mock.calls).toEqual([[{ ...BLANK, mode: 'dark' }], [BLANK]]);
  });

  it('merges two concurrent saves', async () => {
    const store = device();
    const storage = createAppearanceStorage(store);
    // Both saves start before either has finished. If each built on the settings from before, the
    // second write would lose the dark mode.
    await Promise.all([storage.save({ mode: 'dark' }), storage.save({ preset: 'ruby-red' })]);
    const both = { ...BLANK, mode: 'dark', preset: 'ruby-red' };
    expect(JSON.parse(store.text ?? '')).toEqual(both);
    expect(storage.get()).toEqual(both);
  });

  it('discards a change whose write failed', async () => {
    const store = device();
    const onChange = vi.fn();
    const storage = createAppearanceStorage(store, onChange);
    // Only the first write fails, so the order of the two saves below matters.
    store.setItem.mockRejectedValueOnce(new Error('full'));
    const failed = storage.save({ mode: 'dark' });
    const saved = storage.save({ preset: 'ruby-red' });
    await expect(failed).rejects.toThrow('full');
    await expect(saved).resolves.toEqual({ ...BLANK, preset: 'ruby-red' });
    // The one call is for the save that succeeded; the failed change isn't announced.
    expect(onChange).toHaveBeenCalledTimes(1);
  });
});
