/*
 * Checks the home area's pure helpers, without rendering a screen: category icons and labels, the
 * feed reader, the Instagram tag, the shop's website and the fairs' links. Inputs are deliberately
 * untidy, with blanks, misspellings and missing fields.
 */
import { expect, test } from 'vitest';

import { catIcon, catLabel } from './categories';
import { instagramTag, readHomeContent } from './content';
import { resolveWebsite } from './drawer/website';
import { readExhibitions } from './exhibitions/events';

// 'earings' contains 'ring', so these rows fail if the ring icon is matched before the ear icon. A
// label is corrected when the whole name is a known misspelling; 'Gold Earings' stays as it is.
test.each([
  ['Diamond Ring', 'ring', 'Diamond Ring'],
  ['earings', 'ear-hearing', 'Earrings'],
  ['Gold Earings', 'ear-hearing', 'Gold Earings'],
  ['Pendant Set', 'water-outline', 'Pendant Set'],
  [' Neckless ', 'diamond-outline', 'Necklace'],
  [undefined, 'diamond-outline', ''],
])('the category %j has the icon %s and the label %j', (name, icon, label) => {
  expect([catIcon(name), catLabel(name)]).toEqual([icon, label]);
});

test('the feed takes the first field that is not blank', () => {
  // The number 0 counts as filled in and becomes '0', while 'Light' with a capital isn't the light
  // theme.
  const content = readHomeContent({
    promo_strip: { text: ' ', message: 'Free delivery' },
    hero: [{ title: '', heading: 'Bridal', subtitle: 0 }],
    promo_blocks: [{ theme: 'Light' }, { theme: 'light', button_text: 'Go' }],
    testimonials: [{ review: 'Lovely' }],
    news: 'none',
  });
  expect(content).toMatchObject({
    promoStrip: 'Free delivery',
    hero: [{ title: 'Bridal', subtitle: '0', image: '' }],
    promoBlocks: [
      { light: false, button: 'View Collection' },
      { light: true, button: 'Go' },
    ],
    testimonials: [{ quote: 'Lovely', author: 'Customer' }],
    news: [],
  });
});

// Symbols and spaces are dropped; a name with nothing left gets the fallback text.
test.each([
  ['Vode & Zi', '#VodeZiJewellery'],
  ['✦ ✦', 'From Instagram'],
])('the Instagram tag of %s is %s', (name, tag) => expect(instagramTag(name)).toBe(tag));

// An existing http scheme is kept; https is added where there is none.
test.each([
  [{ website: ' house.example ', url: 'other.example' }, 'https://house.example'],
  [{ website: '', site_url: 'http://house.example' }, 'http://house.example'],
])('the website of %j is %s', (store, url) => expect(resolveWebsite(store)).toBe(url));

test("a fair's contact details can't add to their links", () => {
  // With no map_url, directions fall back to link_url.
  const fair = {
    contact_whatsapp: '+91 22-555',
    contact_email: 'a@b.example?bcc=c',
    link_url: 'https://fair.example',
  };
  expect(readExhibitions({ upcoming: [fair] })).toMatchObject({
    upcoming: [
      {
        whatsAppUrl: 'https://wa.me/9122555',
        emailUrl: 'mailto:a@b.example%3Fbcc%3Dc',
        directionsUrl: 'https://fair.example',
      },
    ],
    past: [],
  });
});
