/** This area's tabs of the main screen; each is loaded when it is first shown. */
export const tabs = {
  home: () => import('./tab/HomeTab').then((m) => m.HomeTab),
  more: () => import('./menus/MoreScreen').then((m) => m.MoreScreen),
  exhibition: () => import('./exhibitions/ExhibitionTab').then((m) => m.ExhibitionTab),
};
