import { afterEach, expect, it, vi } from 'vitest';

import { keyValue } from '@/platform/store';
import { getAppearanceTheme } from '@/theme/build';

import { appearanceValue as look, startAppearance } from './appearance';
import { configValue } from '../config/configuration';
import { session } from '../session/session';

const stop = startAppearance();
afterEach(stop);

it('a look is tried before it is kept, and stays as it was when it can not be kept', async () => {
  await vi.waitFor(() => expect(look.get().appearanceReady).toBe(true));
  const others = [configValue.get(), session.get()];
  const before = look.get().theme;

  look.get().previewAppearance({ mode: 'dark', scale: 1.2 });
  expect(look.get()).toMatchObject({ fontScale: 1.2, theme: { dark: true } });
  expect(look.get().themePrefs).toMatchObject({ mode: 'light' });
  look.get().cancelAppearancePreview();
  expect(getAppearanceTheme()).toEqual(before);

  vi.spyOn(keyValue, 'setItem').mockRejectedValueOnce(new Error('Full'));
  look.get().previewAppearance({ mode: 'dark' });
  await expect(look.get().applyAppearance({ mode: 'dark' })).rejects.toThrow('Full');
  expect(look.get()).toMatchObject({ theme: { dark: true }, themePrefs: { mode: 'light' } });

  await look.get().applyAppearance({ mode: 'dark' });
  expect(look.get()).toMatchObject({ theme: { dark: true }, themePrefs: { mode: 'dark' } });
  expect(look.get().effectiveThemePrefs).toBe(look.get().themePrefs);
  expect(await keyValue.getItem('qv_theme')).toContain('"mode":"dark"');
  // Nobody who reads something else has anything to draw again.
  expect([configValue.get(), session.get()]).toEqual(others);
  expect(configValue.get()).toBe(others[0]);
});
