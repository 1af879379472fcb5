import { describe, expect, it, vi } from 'vitest';

import { createAppearanceStorage, normalizeAppearance, resolveBrightness } from './appearance';

const BLANK = {
  marketingScale: null,
  preset: 'quenza-signature',
  mode: 'light',
  reducedEffects: false,
  scale: 1,
};

describe('a stored look', () => {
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

  it.each([null, undefined, 'dark', 5, ['dark']])('%j is no record', (stored) => {
    expect(normalizeAppearance(stored)).toEqual(BLANK);
  });
});

it.each([
  ['system', 'dark', 'dark'],
  ['system', null, 'light'],
  ['dark', 'light', 'dark'],
  ['midnight', 'dark', 'light'],
])('%s on a device set to %s is %s', (mode, device, brightness) => {
  expect(resolveBrightness(mode, device)).toBe(brightness);
});

describe('the look kept on the device', () => {
  const device = (text: string | null = null) => {
    const store = {
      text,
      getItem: async () => store.text,
      setItem: vi.fn(async (_key: string, next: string) => void (store.text = next)),
    };
    return store;
  };

  it('is read once, and a broken one reads as none', async () => {
    const onChange = vi.fn();
    await createAppearanceStorage(device('{"mode":"dark"}'), onChange).hydrate();
    await createAppearanceStorage(device('{"mode":'), onChange).hydrate();
    expect(onChange.mock.calls).toEqual([[{ ...BLANK, mode: 'dark' }], [BLANK]]);
  });

  it('takes both of two changes made at once', async () => {
    const store = device();
    const storage = createAppearanceStorage(store);
    await Promise.all([storage.save({ mode: 'dark' }), storage.save({ preset: 'ruby-red' })]);
    const both = { ...BLANK, mode: 'dark', preset: 'ruby-red' };
    expect(JSON.parse(store.text ?? '')).toEqual(both);
    expect(storage.get()).toEqual(both);
  });

  it('leaves out a change that could not be written', async () => {
    const store = device();
    const onChange = vi.fn();
    const storage = createAppearanceStorage(store, onChange);
    store.setItem.mockRejectedValueOnce(new Error('full'));
    const lost = storage.save({ mode: 'dark' });
    const kept = storage.save({ preset: 'ruby-red' });
    await expect(lost).rejects.toThrow('full');
    await expect(kept).resolves.toEqual({ ...BLANK, preset: 'ruby-red' });
    expect(onChange).toHaveBeenCalledTimes(1);
  });
});
