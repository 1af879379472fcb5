import { bundle, TEST_SERVER } from '../bundle.mjs';
import { e2eTests, finish } from '../checks.mjs';

/** Builds what has changed, then runs e2e tests: `npm run e2e -- catalogue`. */
export default async function e2e(args) {
  await bundle('web');
  const files = args.filter((arg) => !arg.startsWith('-'));
  if (!files.length || files.some((file) => file.includes('native'))) {
    await bundle('phone', TEST_SERVER);
  }
  // Playwright matches a name against the absolute path, which includes the checkout's own.
  const isName = (arg, index) =>
    /^(?!e2e\/)\w/.test(arg) && !/^-[^=]*$/.test(args[index - 1] ?? '');
  await e2eTests(args.map((arg, index) => (isName(arg, index) ? `e2e/.*${arg}` : arg)));
  finish();
}
