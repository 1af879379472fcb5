/*
 * Bundles the app for the platform named first, or the web.
 */
import { bundle } from '../bundle.mjs';

export default async function build([platform = 'web']) {
  const { fresh } = await bundle(platform);
  console.log(fresh ? `Built dist/${platform}/` : `dist/${platform}/ is up to date.`);
}
