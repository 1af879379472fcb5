import { AxeBuilder } from '@axe-core/playwright';
import type { Page } from '@playwright/test';

import { browserApp } from './apps';
import { groups, sweep } from './sweep';
import type { Screen } from './table';
import { TRIALS } from './trials';
import { contrastFaults } from '../contrast/contrastFaults';
import { test } from '../fixtures';

// Without fades, texts have their final colours at once.
test.use({ contextOptions: { reducedMotion: 'reduce' }, deviceScaleFactor: 1 });

async function axeFaults(page: Page) {
  // The legacy mode runs in the page itself, where the default opens another one each time.
  const { violations } = await new AxeBuilder({ page })
    .setLegacyMode()
    .options({ resultTypes: ['violations'], iframes: false })
    .disableRules('color-contrast')
    .analyze();
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map((node) => `${id}: ${node.failureSummary} ${node.html}`));
}

for (const { title, visitor, screens } of groups()) {
  for (const [name, trials] of Object.entries(TRIALS)) {
    test(`${title}: ${name}`, async ({ page, shop }) => {
      const app = await browserApp(page, shop, visitor);
      const inspect = async ({ text }: Screen) => [
        ...(await axeFaults(page)),
        // A row without a text is a blank screen.
        ...(text ? await contrastFaults(page) : []),
      ];
      await sweep({ app, shop, screens, trials, inspect });
    });
  }
}
