import { nativeApp } from './apps';
import { groups, sweep } from './sweep';
import { TRIALS, type Trial } from './trials';
import { expect, test } from '../fixtures';

const DIALECT = 'another server’s dialect';
const ALL_TRIALS: Record<string, Trial[]> = {
  ...TRIALS,
  [DIALECT]: [{ name: DIALECT, expects: 'content' }],
};

for (const { title, visitor, screens } of groups()) {
  for (const [name, trials] of Object.entries(ALL_TRIALS)) {
    test(`Android bundle, ${title}: ${name}`, async ({ shop }) => {
      // From the start, so that it concerns the session and the configuration too.
      if (name === DIALECT)
        shop.next(/^\/(api|auth)\//, { garble: 'otherDialect', times: Infinity });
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
