/**
 * Imports the main screen's module only when `Main` is called.
 */
export const pages = {
  Main: () => import('./MainScreen').then((m) => m.MainScreen),
};
