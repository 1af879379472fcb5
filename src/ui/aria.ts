/** The chosen one of several buttons: a phone calls that selected, a browser pressed. */
export const chosenState = (chosen: boolean) => ({
  accessibilityState: { selected: chosen },
  'aria-pressed': chosen,
});
