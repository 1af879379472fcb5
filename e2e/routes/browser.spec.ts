import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';

import { browserApp } from './apps';
import { groups, sweep } from './sweep';
import { TRIALS } from './trials';
import { test } from '../fixtures';

// Without fades, axe measures the final colours.
test.use({ contextOptions: { reducedMotion: 'reduce' }, deviceScaleFactor: 1 });

async function axeFaults(page: Page) {
  // The legacy mode runs in the page itself, where the default opens another one each time.
  const { violations } = await new AxeBuilder({ page })
    .setLegacyMode()
    .options({ resultTypes: ['violations'], iframes: false })
    .analyze();
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map((node) => `${id}: ${node.failureSummary} ${node.html}`));
}

for (const { title, visitor, screens } of groups()) {
  for (const [name, trials] of Object.entries(TRIALS)) {
    test(`${title}: ${name}`, async ({ page, shop }) => {
      const app = await browserApp(page, shop, visitor);
      await sweep({ app, shop, screens, trials, inspect: () => axeFaults(page) });
    });
  }
}
