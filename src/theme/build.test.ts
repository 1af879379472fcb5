/*
 * Checks what `buildTheme` derives from preferences and server settings, then how the current
 * theme and the style cache behave. The current theme is module state in `./build`, so the steps
 * of the emitter test build on each other, starting from the default theme that
 * `getAppearanceTheme` creates on first use. The style cache is tested through `stylesFor`
 * directly, without rendering a component.
 */
import { describe, expect, it, vi } from 'vitest';

import { buildTheme, getAppearanceTheme, onAppearanceTheme, setAppearanceTheme } from './build';
import { stylesFor } from './current';

describe('the theme', () => {
  it('has defaults without any settings', () => {
    expect(buildTheme()).toMatchObject({
      presetId: 'quenza-signature',
      mode: 'light',
      reducedEffects: false,
      glow: true,
      gradientBtn: true,
      glowShadow: { shadowColor: '#B45309', shadowOpacity: 0.16, shadowRadius: 10, elevation: 2 },
      fontPreset: 'default',
      fontBody: null,
      primaryGrad: ['#B45309', '#B45309'],
      accentGrad: ['#fffefe', '#fefdfd'],
    });
  });

  // Null and undefined count as '1', and any other value is compared as text with '0'. That is why
  // false and the empty string leave the glow on, while the number 0 turns it off.
  it.each([
    [undefined, true],
    [null, true],
    ['', true],
    ['false', true],
    [false, true],
    ['0', false],
    [0, false],
  ])('a server setting of %j leaves the glow on: %s', (glow_enabled, glow) => {
    const theme = buildTheme({ settings: { glow_enabled } });
    expect(theme.glow).toBe(glow);
    expect(theme.glowShadow).toMatchObject({
      shadowColor: '#B45309',
      shadowOpacity: glow ? 0.16 : 0,
    });
  });

  it('turns glow and gradients off with reduced effects', () => {
    // Both settings are on, so only `reducedEffects` can be what turns the effects off.
    const settings = { glow_enabled: '1', gradient_buttons: '1' };
    const theme = buildTheme({ theme: { reducedEffects: true }, settings });
    expect(theme).toMatchObject({ glow: false, gradientBtn: false, reducedEffects: true });
  });

  it('resolves the fonts of a font preset, and loads only those', () => {
    expect(buildTheme({ settings: { font_preset: 'luxury' } })).toMatchObject({
      fontHeading: 'PlayfairDisplay_700Bold',
      fontBody: 'Inter_400Regular',
      fontBodyBold: 'Inter_600SemiBold',
    });
    // Every plain object inherits `toString`, so a bare lookup would find a function instead of a
    // preset. The fonts fall back to the system's, while `fontPreset` keeps the name it was given.
    expect(buildTheme({ settings: { font_preset: 'toString' } })).toMatchObject({
      fontPreset: 'toString',
      fontHeading: null,
      fontBody: null,
    });
  });
});

describe('the current theme', () => {
  it('emits on a change, but not for an equal theme', () => {
    const listener = vi.fn();
    const unsubscribe = onAppearanceTheme(listener);
    setAppearanceTheme(buildTheme());
    expect(listener).not.toHaveBeenCalled();

    const dark = buildTheme({ theme: { mode: 'dark' } });
    setAppearanceTheme(dark);
    // A new object with equal content must not replace the first one: `stylesFor` caches by
    // identity, so a replacement would rebuild every style sheet.
    setAppearanceTheme(buildTheme({ theme: { mode: 'dark' } }));
    expect(listener).toHaveBeenCalledTimes(1);
    expect(getAppearanceTheme()).toBe(dark);

    unsubscribe();
    // This is a real change from dark to light, so an unchanged call count proves that
    // unsubscribing worked.
    setAppearanceTheme(buildTheme());
    expect(listener).toHaveBeenCalledTimes(1);
  });

  it('runs a style factory once per theme', () => {
    const factory = vi.fn((theme: { ink: string }) => ({ title: { color: theme.ink } }));
    const [light, dark] = [buildTheme(), buildTheme({ theme: { mode: 'dark' } })];
    expect(stylesFor(light, factory)).toBe(stylesFor(light, factory));
    expect(stylesFor(dark, factory).title.color).toBe('#F8FAFC');
    // One run for each theme: the second lookup for `light` comes from the cache.
    expect(factory).toHaveBeenCalledTimes(2);
  });
});
