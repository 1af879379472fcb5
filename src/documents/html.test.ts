/*
 * Checks the text that goes into printed pages: escaped markup, inline scripts, amounts and the
 * title inside the style sheet.
 */
import { expect, it } from 'vitest';

import { printAmount } from './format';
import { html, inlineScript } from './html';
import { sheets } from './sheets';

it('escapes text and attributes once, through nested templates and lists', () => {
  const name = `"Mehta" & <Sons'>`;
  const escaped = '&quot;Mehta&quot; &amp; &lt;Sons&#39;&gt;';
  // These cells are already markup, so the outer template must insert them as they are; escaping
  // again would turn `&amp;` into `&amp;amp;`.
  const cells = [name, 0, null, false].map((value) => html`<i>${value}</i>`);
  expect(String(html`<b title="${name}">${cells}</b>`)).toBe(
    `<b title="${escaped}"><i>${escaped}</i><i>0</i><i></i><i></i></b>`,
  );
});

// Running the result proves that `\x3c` still reads as `<` inside the script's string.
it('keeps a script from closing its own tag', () => {
  const script = String(inlineScript(`return '</SCRIPT><!--'`));
  expect(script).not.toContain('<');
  expect(new Function(script)()).toBe('</SCRIPT><!--');
});

// The minus goes before the symbol, and an amount that rounds to zero loses it.
it.each([
  [-1234.5, {}, '-$1,234.50'],
  ['1234567', { indian: true, decimals: 0 }, '$12,34,567'],
  [-0.001, {}, '$0.00'],
])('prints the amount %s', (value, format, text) => {
  expect(printAmount(value, '$', format)).toBe(text);
});

it('lets no title end the style sheet', () => {
  const page = String(sheets({ margin: '9mm', title: 'A "B" </style>\n\\' }));
  expect(page).toContain('content: "A \\22 B\\22  \\3c /style>\\a \\5c "');
});
