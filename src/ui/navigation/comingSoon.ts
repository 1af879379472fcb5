/** The loader of a route or tab whose screen is not in this version yet. */
export const comingSoon = (name: string) => () =>
  import('../feedback/ComingSoon').then((m) => m.comingSoonScreen(name));
