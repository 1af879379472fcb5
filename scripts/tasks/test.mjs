import { bundle, TEST_SERVER } from '../bundle.mjs';
import { e2eTests, finish, staticChecks, step, unitTests } from '../checks.mjs';

/** Everything: types, lint, format, unit tests, all builds and the e2e tests. */
export default async function test() {
  await Promise.all([staticChecks(), step('web build', () => bundle('web'))]);
  await unitTests();
  await step('Android bundle', () => bundle('android', TEST_SERVER));
  await step('Android bundle for the mocked runtime', () => bundle('phone', TEST_SERVER));
  await e2eTests();
  finish();
}
