/** Takes long enough to show a button's busy state. */
export const slowAction = () => new Promise((resolve) => setTimeout(resolve, 1600));
