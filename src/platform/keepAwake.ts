import type { Unsubscribe } from './types';

let count = 0;

/** Keeps the screen on until the returned function is called. */
export function keepAwake(): Unsubscribe {
  const tag = `app-${++count}`;
  const keeping = import('expo-keep-awake').then(async (screen) => {
    await screen.activateKeepAwakeAsync(tag);
    return screen;
  });
  // Without an activity there is no screen to keep on.
  keeping.catch(() => {});
  return () => void keeping.then((screen) => screen.deactivateKeepAwake(tag)).catch(() => {});
}
