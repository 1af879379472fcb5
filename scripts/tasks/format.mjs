import { ESLINT_ARGS, PRETTIER_ARGS } from '../checks.mjs';
import { run } from '../tools.mjs';

/** Sorts imports and formats the given paths, or everything; prints what lint cannot fix. */
export default async function format(args) {
  const paths = args.length ? args : ['.'];
  const lint = await run('eslint', [
    ...paths,
    '--fix',
    '--no-warn-ignored',
    '--no-error-on-unmatched-pattern',
    ...ESLINT_ARGS,
  ]);
  const prettier = await run('prettier', [
    '--write',
    '--ignore-unknown',
    ...PRETTIER_ARGS,
    ...paths,
  ]);
  process.exit(lint.code || prettier.code);
}
