/** A signed-in user is a trade customer unless the firm's config says otherwise. */
export const bizMenuOn = (feat: (module: string, key: string) => boolean, isAuthed: boolean) =>
  isAuthed && feat('account', 'business_portal') !== false;
