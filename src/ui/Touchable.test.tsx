/*
 * Renders a `Touchable` to static markup, without a DOM, to check that `focusable={false}` takes
 * it out of the tab order.
 */
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, it } from 'vitest';

import { Touchable } from './Touchable';

it.each([
  [undefined, '0'],
  [false, '-1'],
])('with focusable=%s, has the tab index %s', (focusable, index) => {
  const html = renderToStaticMarkup(<Touchable focusable={focusable} onPress={() => {}} />);
  expect(html).toContain(`tabindex="${index}"`);
});
