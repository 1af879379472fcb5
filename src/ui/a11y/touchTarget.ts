/** Minimum width and height of a touch target. */
export const MIN_TOUCH_SIZE = 48;

/** The `hitSlop` that brings a smaller control up to the minimum. */
export const hitSlopFor = (size: number) => Math.max(0, (MIN_TOUCH_SIZE - size) / 2);
