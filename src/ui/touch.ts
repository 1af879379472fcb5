/** The least that a finger is asked to hit, across and down. */
export const TOUCH = 48;

/** How far a button that is drawn smaller can be pressed beyond each of its edges. */
export const reachOf = (size: number) => Math.max(0, (TOUCH - size) / 2);
