import { expect, test } from 'vitest';

import { asDesigned, textOverrides } from './displayPrefs';

// On Android a custom face has one weight: asked for another, it gives way to the system's face.
test('a text gets the face of its weight, and one within a text only when it names a weight', () => {
  const outer = { ...asDesigned, face: 'Body', bold: 'Strong', plain: false, inner: null };
  const bold = { fontFamily: 'Strong', fontWeight: 'normal' };
  for (const [style, alone, within] of [
    [{}, { fontFamily: 'Body' }, {}],
    [{ fontWeight: '700' }, bold, bold],
    [{ fontWeight: '400' }, { fontFamily: 'Body' }, { fontFamily: 'Body' }],
    [{ fontFamily: 'Heading' }, {}, {}],
  ] as const) {
    expect(textOverrides(style, { ...outer, isInner: false })).toEqual(alone);
    expect(textOverrides(style, { ...outer, isInner: true })).toEqual(within);
  }
});
