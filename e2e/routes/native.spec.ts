/*
 * Sweeps the table's screens in the native bundle, with one test for each group of screens and
 * list of trials. One more test per group alters a shop's responses to another dialect and
 * compares each screen with a second app on an unaltered shop. The runtimes are stopped even if a
 * sweep throws, and any errors left over fail the test.
 */
import { nativeApp } from './apps';
import { expectSame, groups, sweep } from './sweep';
import type { Screen } from './table';
import { TRIALS, type Trial } from './trials';
import { startShop } from '../../sample/server';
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

  test(`Android bundle, ${title}: another server’s dialect`, async ({ shop }) => {
    // Set before the start, so that it applies to the session and the configuration too.
    shop.next(/^\/(api|auth)\//, { garble: 'otherDialect', times: Infinity });
    const usualShop = await startShop();
    const app = nativeApp(shop, visitor);
    const usual = nativeApp(usualShop, visitor);
    const inspect = (screen: Screen) => expectSame(screen, app, usual, usualShop);
    const trials: Trial[] = [{ name: 'other dialect', expects: 'content', thorough: true }];
    try {
      // `sweep` starts only `app`, and `expectSame` expects this one to be running already.
      await usual.start();
      await sweep({ app, shop, screens, trials, inspect });
    } finally {
      app.stop();
      usual.stop();
      await usualShop.close();
    }
    expect([...app.takeErrors(), ...usual.takeErrors()]).toEqual([]);
  });
}
