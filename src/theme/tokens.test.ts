/*
 * Pins down the tokens derived from a preset, a mode and a custom colour, then measures whether
 * text can be read on its backgrounds. The first part compares exact values for a few presets, so
 * a changed mixing ratio shows up there. The last part runs over every preset in both modes and
 * compares contrasts, so a new preset is covered without an entry here.
 */
import { describe, expect, it } from 'vitest';

import { PRESETS } from './appearance';
import { contrastRatio } from './colour';
import { appearanceTokens } from './tokens';

/**
 * Joins the colours in a fixed order, which has to match the columns of the table below, so that
 * one string compares them all.
 */
const picked = (preset: string, mode: string, custom?: unknown) => {
  const { primary, onPrimary, bg, surface, card, goldSoft, fill, skeleton, ...rest } =
    appearanceTokens(preset, mode, custom);
  const { pressed } = rest.button;
  const error = rest.status.error.bg;
  return [primary, onPrimary, bg, surface, card, goldSoft, fill, pressed, skeleton, error].join(
    ' ',
  );
};

describe('the colours of a theme', () => {
  // primary, onPrimary, bg, surface, card, goldSoft, fill, pressed, skeleton, behind an error
  it.each([
    [
      'quenza-signature',
      'light',
      '#B45309 #FFFFFF #fdfaf8 #fffefe #fefdfd #f5e8de #fbf4ef #9b4708 #eae9eb #f8e7e7',
    ],
    [
      'quenza-signature',
      'dark',
      '#ddb290 #000000 #141010 #1d1c22 #262730 #363030 #292529 #e2bda0 #313036 #332a30',
    ],
    [
      'sapphire-blue',
      'light',
      '#1D4ED8 #FFFFFF #f8fafe #fefeff #fdfdff #e1e7fa #f1f3fd #1943ba #e9e9ec #f7e7e8',
    ],
    [
      'sapphire-blue',
      'dark',
      '#99afed #000000 #09101f #151c2c #202739 #262f45 #1d2538 #a7baf0 #29303f #2c2a39',
    ],
    [
      'neon-ai',
      'dark',
      '#94beb7 #000000 #091217 #151d26 #1f2834 #263239 #1d272f #a3c7c1 #293139 #2c2b34',
    ],
  ])('%s, %s', (preset, mode, colours) => {
    expect(picked(preset, mode)).toBe(colours);
  });

  it('accepts a custom primary colour only as #rrggbb', () => {
    // White on this green falls short of 4.5:1, so the label is black and the pressed shade gets
    // lighter: 0x12 = 18 becomes 18 × 0.86 + 255 × 0.14 = 51 = 0x33.
    expect(picked('ruby-red', 'light', '#12ab3c')).toBe(
      '#12ab3c #000000 #f8fcf9 #fefffe #fdfefd #dff4e5 #f0faf2 #33b757 #e9eaeb #f7e8e7',
    );
    for (const custom of ['#12ab3', '12ab3c', '#12ab3c00', '#12ab3g', 5, null]) {
      expect(appearanceTokens('ruby-red', 'light', custom).primary).toBe('#B91C1C');
    }
  });

  it('gives the high contrast preset plain backgrounds and strong lines', () => {
    expect(appearanceTokens('high-contrast')).toMatchObject({
      primary: '#000000',
      onPrimary: '#FFFFFF',
      bg: '#FFFFFF',
      surface: '#FFFFFF',
      card: '#FFFFFF',
      sub: '#111111',
      line: '#111111',
      borderWidth: 2,
    });
    // The primary is black with 55 % white mixed in: 255 × 0.55 = 140 = 0x8c.
    expect(appearanceTokens('high-contrast', 'dark')).toMatchObject({
      primary: '#8c8c8c',
      bg: '#000000',
      card: '#000000',
      sub: '#FFFFFF',
      line: '#FFFFFF',
    });
  });

  it('falls back to the signature preset and light mode', () => {
    // An unknown mode is passed through as given but takes the light colours.
    expect(appearanceTokens('constructor', 'sepia')).toMatchObject({
      presetId: 'quenza-signature',
      mode: 'sepia',
      dark: false,
    });
  });
});

const themes = PRESETS.flatMap(({ id }) => [
  [id, 'light'],
  [id, 'dark'],
]);

it.each(themes)('text can be read in %s, %s', (preset, mode) => {
  const t = appearanceTokens(preset, mode);
  const pairs: [text: string, background: string][] = [
    [t.onPrimary, t.primary],
    [t.onPrimary, t.button.pressed],
    [t.button.onDisabled, t.button.disabled],
    ...Object.values(t.status).map(({ text, bg }): [string, string] => [text, bg]),
  ];
  // Eight text colours on four backgrounds make 32 of the 41 pairs.
  for (const text of [t.ink, t.sub, t.faint, t.primary, t.success, t.danger, t.warn, t.info]) {
    for (const background of [t.bg, t.surface, t.card, t.fill]) pairs.push([text, background]);
  }
  for (const text of [t.ink, t.sub]) pairs.push([text, t.goldSoft]);
  // Comparing the failing pairs with an empty list shows all of them at once.
  expect(pairs.filter(([text, background]) => contrastRatio(text, background) < 4.5)).toEqual([]);
});
