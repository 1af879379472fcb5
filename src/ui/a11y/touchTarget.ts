/** The least that a finger is asked to hit, across and down. */
export const MIN_TOUCH_SIZE = 48;

/** How far a button that is drawn smaller can be pressed beyond each of its edges. */
export const hitSlopFor = (size: number) => Math.max(0, (MIN_TOUCH_SIZE - size) / 2);
