/*
 * Checks the choice of black or white ink and the search for a shade with enough contrast.
 */
import { describe, expect, it } from 'vitest';

import { PRESETS } from './appearance';
import { contrastRatio } from './colour';
import { legible, readableOn } from './readableOn';
import { appearanceTokens } from './tokens';

describe('readableOn', () => {
  // The choice flips between the neighbouring greys #757575 and #767676. Eight digits or a colour
  // name don't parse, which gives white.
  it.each([
    ['#2563eb', '#fff'],
    ['#D4A017', '#000'],
    ['#757575', '#fff'],
    ['#767676', '#000'],
    ['#fff', '#000'],
    ['abc', '#000'],
    ['#ffffff80', '#fff'],
    ['white', '#fff'],
    [undefined, '#fff'],
  ])('%s takes %s', (colour, ink) => expect(readableOn(colour)).toBe(ink));
});

describe('legible', () => {
  it('keeps a legible colour, and makes every accent legible on white and near black', () => {
    expect(legible('#2563eb', '#ffffff')).toBe('#2563eb');
    for (const { id } of PRESETS) {
      for (const mode of ['light', 'dark']) {
        const { primary } = appearanceTokens(id, mode);
        // The white background makes the search go towards black, the dark one towards white.
        for (const background of ['#ffffff', '#15120e']) {
          expect(contrastRatio(legible(primary, background), background)).toBeGreaterThanOrEqual(
            4.5,
          );
        }
      }
    }
  });
});
