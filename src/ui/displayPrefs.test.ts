import { expect, test } from 'vitest';

import { DEFAULT_DISPLAY_OPTIONS, textOverrides } from './displayPrefs';

// On Android a custom font has one weight; any other weight falls back to the system font.
test('text gets the font for its weight; nested text only when it sets a weight', () => {
  const outer = {
    ...DEFAULT_DISPLAY_OPTIONS,
    bodyFont: 'Body',
    boldFont: 'Strong',
    plain: false,
    nested: null,
  };
  const bold = { fontFamily: 'Strong', fontWeight: 'normal' };
  for (const [style, alone, nested] of [
    [{}, { fontFamily: 'Body' }, {}],
    [{ fontWeight: '700' }, bold, bold],
    [{ fontWeight: '400' }, { fontFamily: 'Body' }, { fontFamily: 'Body' }],
    [{ fontFamily: 'Heading' }, {}, {}],
  ] as const) {
    expect(textOverrides(style, { ...outer, isNested: false })).toEqual(alone);
    expect(textOverrides(style, { ...outer, isNested: true })).toEqual(nested);
  }
});
