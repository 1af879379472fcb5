import { nativeApp } from './apps';
import { groups, sweep } from './sweep';
import { TRIALS } from './trials';
import { expect, test } from '../fixtures';

for (const { title, visitor, screens } of groups()) {
  for (const [name, trials] of Object.entries(TRIALS)) {
    test(`Android bundle, ${title}: ${name}`, async ({ shop }) => {
      const app = nativeApp(shop, visitor);
      try {
        await sweep({ app, shop, screens, trials });
      } finally {
        app.stop();
      }
      expect(app.takeErrors()).toEqual([]);
    });
  }
}
