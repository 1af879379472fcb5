/** A compile-time check that each web shim exports everything its native module does. */
type Implements<Native, Web extends Native> = [Native, Web];

/**
 * Each entry compares the types of two modules, so nothing is loaded at run time. The constraint
 * `Web extends Native` makes the type checker reject a pair whose web module lacks an export or
 * gives it an incompatible type. If `position.ts` gained a second function and `position.web.ts`
 * did not, for example, the position entry would no longer compile. The check runs one way, so
 * extra exports on the web side pass. It covers just the pairs listed, so a new pair needs its own
 * entry.
 */
export type ShimParity = [
  Implements<typeof import('./alerts'), typeof import('./alerts.web')>,
  Implements<typeof import('./appInfo'), typeof import('./appInfo.web')>,
  Implements<typeof import('./appState'), typeof import('./appState.web')>,
  Implements<typeof import('./audioPlayer'), typeof import('./audioPlayer.web')>,
  Implements<typeof import('./backKey'), typeof import('./backKey.web')>,
  Implements<typeof import('./camera'), typeof import('./camera.web')>,
  Implements<typeof import('./filePart'), typeof import('./filePart.web')>,
  Implements<typeof import('./files'), typeof import('./files.web')>,
  Implements<typeof import('./fonts'), typeof import('./fonts.web')>,
  Implements<typeof import('./imageEditor'), typeof import('./imageEditor.web')>,
  Implements<typeof import('./imagePicker'), typeof import('./imagePicker.web')>,
  Implements<typeof import('./links'), typeof import('./links.web')>,
  Implements<typeof import('./notifications'), typeof import('./notifications.web')>,
  Implements<typeof import('./position'), typeof import('./position.web')>,
  Implements<typeof import('./recorder'), typeof import('./recorder.web')>,
  Implements<typeof import('./safeArea'), typeof import('./safeArea.web')>,
  Implements<typeof import('./print'), typeof import('./print.web')>,
  Implements<typeof import('./secureStore'), typeof import('./secureStore.web')>,
  Implements<typeof import('./share'), typeof import('./share.web')>,
  Implements<typeof import('./sound'), typeof import('./sound.web')>,
  Implements<typeof import('./store'), typeof import('./store.web')>,
  Implements<typeof import('./uncaught'), typeof import('./uncaught.web')>,
  Implements<typeof import('./vibrate'), typeof import('./vibrate.web')>,
];
