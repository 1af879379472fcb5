import { findSdk, isProjectCurrent, prebuild } from '../android.mjs';
import { runAttached } from '../tools.mjs';

/** The app on a phone or emulator that is connected to this machine. */
export default async function android(args) {
  const env = { ANDROID_HOME: findSdk(), BUILD_FOR: 'phone' };
  // Expo would reuse any android/ that it finds, even another edition's.
  if (!isProjectCurrent()) await prebuild();
  process.exit(await runAttached('expo', ['run:android', ...args], env));
}
