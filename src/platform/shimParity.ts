/** Checked by the compiler: the browser's stand-ins offer all that the phone's side does. */
type Same<Phone, Browser extends Phone> = [Phone, Browser];

export type ShimParity = [
  Same<typeof import('./alerts'), typeof import('./alerts.web')>,
  Same<typeof import('./appInfo'), typeof import('./appInfo.web')>,
  Same<typeof import('./appState'), typeof import('./appState.web')>,
  Same<typeof import('./backKey'), typeof import('./backKey.web')>,
  Same<typeof import('./camera'), typeof import('./camera.web')>,
  Same<typeof import('./filePart'), typeof import('./filePart.web')>,
  Same<typeof import('./files'), typeof import('./files.web')>,
  Same<typeof import('./fonts'), typeof import('./fonts.web')>,
  Same<typeof import('./links'), typeof import('./links.web')>,
  Same<typeof import('./notifications'), typeof import('./notifications.web')>,
  Same<typeof import('./position'), typeof import('./position.web')>,
  Same<typeof import('./secureStore'), typeof import('./secureStore.web')>,
  Same<typeof import('./share'), typeof import('./share.web')>,
  Same<typeof import('./sound'), typeof import('./sound.web')>,
  Same<typeof import('./store'), typeof import('./store.web')>,
  Same<typeof import('./uncaught'), typeof import('./uncaught.web')>,
  Same<typeof import('./vibrate'), typeof import('./vibrate.web')>,
];
