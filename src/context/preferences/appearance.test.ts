/*
 * One scenario takes the appearance store through a cancelled preview, a failed save and a
 * successful one. It separates the theme on display, which a preview changes at once, from the
 * saved preferences, which change only when the write succeeds.
 */
import { afterEach, expect, it, vi } from 'vitest';

import { keyValue } from '@/platform/store';
import { getAppearanceTheme } from '@/theme/build';
import { eventually } from '@test/eventually';

import { appearanceValue as appearance, startAppearance } from './appearance';
import { configValue } from '../config/configuration';
import { session } from '../session/session';

const stop = startAppearance();
afterEach(stop);

it('a theme is previewed before it is persisted, and the saved one survives a failed write', async () => {
  await eventually(() => expect(appearance.get().appearanceReady).toBe(true));
  // Kept to show at the end that none of these steps touched the other stores.
  const others = [configValue.get(), session.get()];
  const before = appearance.get().theme;

  appearance.get().previewAppearance({ mode: 'dark', scale: 1.2 });
  expect(appearance.get()).toMatchObject({ fontScale: 1.2, theme: { dark: true } });
  expect(appearance.get().themePrefs).toMatchObject({ mode: 'light' });
  appearance.get().cancelAppearancePreview();
  expect(getAppearanceTheme()).toEqual(before);

  // Fails one write only, so the same `applyAppearance` call succeeds further down.
  vi.spyOn(keyValue, 'setItem').mockRejectedValueOnce(new Error('Full'));
  appearance.get().previewAppearance({ mode: 'dark' });
  await expect(appearance.get().applyAppearance({ mode: 'dark' })).rejects.toThrow('Full');
  // After the failure the preview stays dark on screen while the saved mode is still light.
  expect(appearance.get()).toMatchObject({ theme: { dark: true }, themePrefs: { mode: 'light' } });

  await appearance.get().applyAppearance({ mode: 'dark' });
  expect(appearance.get()).toMatchObject({ theme: { dark: true }, themePrefs: { mode: 'dark' } });
  expect(appearance.get().effectiveThemePrefs).toBe(appearance.get().themePrefs);
  expect(await keyValue.getItem('qv_theme')).toContain('"mode":"dark"');
  // Subscribers of the other stores have no reason to re-render.
  expect([configValue.get(), session.get()]).toEqual(others);
  // Checks identity, because an equal copy would pass `toEqual` and still notify subscribers.
  expect(configValue.get()).toBe(others[0]);
});
