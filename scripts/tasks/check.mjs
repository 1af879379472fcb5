import { finish, staticChecks, unitTests } from '../checks.mjs';

/** Everything that needs no build: types, lint, format and unit tests. */
export default async function check() {
  await staticChecks();
  await unitTests();
  finish();
}
