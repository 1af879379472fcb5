import { expect, test } from 'vitest';

import { nextHeight, readPage, strip } from './page';

test.each([
  ['<b>Gold</b> &amp;\n silver&nbsp;', 'Gold & silver'],
  ['&amp;lt; &AMP; &copy;', '&lt; &AMP; &copy;'],
  ['a&#x41;b&#8364;&#39;&#99999999;', "a b€'"],
])('strips %j', (markup, text) => {
  expect(strip(markup)).toBe(text);
});

test('a page may be the response itself', () => {
  expect(readPage({ success: true, title: 'Care' })).toMatchObject({ title: 'Care', body: '' });
  expect(readPage({ success: true })).toBeNull();
});

test.each([
  [220, '300', 306],
  [306, '304', 306],
  [306, '12000', 12_006],
  [306, '0', 306],
  [306, 'tall', 306],
])('at height %i the report "%s" gives %i', (current, report, height) => {
  expect(nextHeight(current, report)).toBe(height);
});
