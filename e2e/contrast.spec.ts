/*
 * Puts small pages before `faintTexts` and compares the faults it returns with the expected ones.
 * The builders make one text and one layer that fills the page, and their order in a case decides
 * which is painted on top. Each case replaces the page's content, so all of them can share one
 * page.
 */
import { faintTexts } from './contrast/contrastFaults';
import { expect, test } from './fixtures';

const text = (style: string) => `<div style="position: relative; ${style}">Ring</div>`;
const fill = (style: string) => `<div style="position: absolute; inset: 0; ${style}"></div>`;

/**
 * Without a third entry, a case must give no fault. The faded parent shows how a colour comes
 * about: black at opacity 0.2 on white is 0.8 × 255 = 204, so #cccccc.
 */
const CASES: [name: string, html: string, fault?: string][] = [
  ['grey that is just dark enough', text('color: #767676')],
  ['grey that is just too light', text('color: #777'), '#777777 on #ffffff, 4.48:1'],
  ['the same grey in large text', text('color: #777; font-size: 24px')],
  ['a background beside it in the tree', fill('background: #222') + text(''), 'on #222222'],
  ['a transparent layer above it', text('color: #ccc') + fill(''), '#cccccc on #ffffff'],
  ['a faded parent', `<div style="opacity: 0.2">${text('')}</div>`, '#cccccc on #ffffff'],
  [
    "a gradient's dark end",
    fill('background: linear-gradient(90deg, #000, #fff)') + text(''),
    'on #000000 to #ffffff',
  ],
  [
    "a gradient's light end",
    fill('background: linear-gradient(90deg, #000, #fff)') + text('text-align: right'),
  ],
  [
    'text that is scrolled out of view',
    `${fill('background: #222')}<div style="position: relative; height: 50px; overflow: auto">${text('margin-top: 5000px')}</div>`,
    'on #222222',
  ],
  [
    "a document in a frame of the page's colour scheme",
    `<div style="background: #222"><iframe srcdoc="<p>Ring</p>"></iframe></div>`,
    'on #222222',
  ],
  [
    'a document in a frame of another colour scheme',
    `<div style="background: #222"><iframe srcdoc="<style>:root { color-scheme: dark }</style><p>Ring</p>"></iframe></div>`,
    'on #ffffff',
  ],
  ['a photo behind every text', fill('background: url(data:,)') + text(''), 'only 0 of 1'],
  ['no text', '', 'only 0 of 0'],
];

test('the contrast check finds faint text, and fails when it can judge nothing', async ({
  page,
}) => {
  for (const [name, html, fault] of CASES) {
    await page.setContent(html);
    // The array holds one matcher, so a second fault would fail the case too.
    expect(await faintTexts(page), name).toEqual(fault ? [expect.stringContaining(fault)] : []);
  }
});
