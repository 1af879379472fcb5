/*
 * Checks how the accent, ERP and onboarding palettes take on new colours and tell their
 * subscribers. The palettes are shared at module level, so each test imports its palette afresh
 * after the module cache is reset, while the two themes are built once. Where a stored mode
 * matters, it is set before the import, because the palette is read straight after it.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { buildTheme } from './build';

const light = buildTheme();
const dark = buildTheme({ theme: { mode: 'dark' } });

beforeEach(() => vi.resetModules());

describe('the accent', () => {
  it('follows the colour, with a lighter and a darker shade', async () => {
    const { ACC, onAccentChange, setAccentPalette } = await import('./accent');
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    const listener = vi.fn();
    // Registered first, so that its error comes before the second listener's turn, which must
    // still take place.
    onAccentChange(() => {
      throw new Error('broken');
    });
    const unsubscribe = onAccentChange(listener);

    setAccentPalette();
    expect(listener).not.toHaveBeenCalled();
    expect(ACC).toMatchObject({ gold: '#E07820', lite: '#f3d68f', deep: '#A85A12' });
    expect(ACC.a(0.12)).toBe('rgba(224,120,32,0.12)');

    setAccentPalette('#B45309');
    setAccentPalette('#B45309');
    // Setting the same colour twice is one change, announced with the palette object itself.
    expect(listener.mock.calls).toEqual([[ACC]]);
    expect(ACC).toMatchObject({ gold: '#B45309', lite: '#ddb290', deep: '#823c06' });

    unsubscribe();
    // In the short form each digit is doubled: aa, bb, cc are 170, 187, 204.
    setAccentPalette('#abc');
    expect(listener).toHaveBeenCalledTimes(1);
    expect(ACC.a()).toBe('rgba(170,187,204,1)');
  });
});

describe('the ERP palette', () => {
  const globals = globalThis as { __QV_THEME_MODE?: unknown };
  afterEach(() => delete globals.__QV_THEME_MODE);

  // `constructor` is a property that plain objects inherit, so an unchecked lookup by name would
  // find something; it must give the default colours.
  it.each([
    ['gold', { teal: '#B8860B', card: '#FFFDF6' }, '#B8860B', false],
    ['midnight', { teal: '#F08A2E', card: '#141922' }, null, true],
    ['ocean', { teal: '#0E7490', card: '#ffffff' }, '#0E7490', false],
    ['dark', { teal: '#E07820', card: '#191713' }, null, true],
    ['constructor', { teal: '#E07820', card: '#ffffff' }, null, false],
    [null, { teal: '#E07820', card: '#ffffff' }, null, false],
  ])('starts from the stored mode %s', async (mode, colours, accent, isDark) => {
    globals.__QV_THEME_MODE = mode;
    const erp = await import('./erpPalette');
    expect(erp.ERP).toMatchObject(colours);
    expect(erp.ERP_PICKED_ACCENT).toBe(accent);
    expect(erp.IS_ERP_DARK).toBe(isDark);
  });

  it.each([
    ['dark', 'dark'],
    [undefined, 'light'],
  ])('follows a device set to %s', async (scheme, mode) => {
    // `doMock` isn't hoisted, so it can use `scheme`; it affects imports that come after it.
    vi.doMock('@/platform/appState', () => ({ colourScheme: () => scheme }));
    globals.__QV_THEME_MODE = 'system';
    expect((await import('./erpPalette')).ERP_MODE).toBe(mode);
    vi.doUnmock('@/platform/appState');
  });

  it('applies each new theme once', async () => {
    const { ERP, onErpThemeChange, setErpPalette, tint } = await import('./erpPalette');
    expect(tint('#E07820', 0.07)).toBe('rgb(253, 246, 239)');
    const listener = vi.fn();
    onErpThemeChange(listener);
    setErpPalette(dark);
    // Differs from the previous theme in `glow` at most, which doesn't count as a new theme.
    setErpPalette({ ...dark, glow: false });
    expect(listener).toHaveBeenCalledTimes(1);
    expect(ERP).toMatchObject({
      bg: dark.bg,
      chart: dark.chart,
      teal: dark.primary,
      tealDeep: dark.primary,
      chrome: dark.surface,
      onChromeSub: dark.sub,
    });
  });
});

it('the onboarding palette follows the theme', async () => {
  const { OB, alpha, darken, setOnboardingPalette } = await import('./onboardingPalette');
  setOnboardingPalette(light);
  // `primaryDeep` has a default of its own, which the theme's primary replaces.
  expect(OB).toMatchObject({ accent: '#B45309', primaryDeep: '#B45309', bg: light.bg });
  expect([alpha('#4A28CB', 0.2), alpha('#abc')]).toEqual(['rgba(74,40,203,0.2)', '#abc']);
  expect([darken('#4A28CB'), darken('#abc')]).toEqual(['#3f22ad', '#abc']);
});
