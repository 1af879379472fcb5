/** Status colours of this area. Pass them through `legible` for text. */
export const LATE = '#dc2626';
export const DONE = '#16a34a';
export const DELETE = '#e11d48';
export const SETTLED = '#0f9d6e';
export const OVERDUE = '#db5461';
export const NEUTRAL = '#7C7C7C';
