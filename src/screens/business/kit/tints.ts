/** The portal's status colours. Pass one through `legible` before it colours text. */
export const TINT = {
  green: '#0f9d6e',
  amber: '#de8d2a',
  red: '#db5461',
  blue: '#2563eb',
  violet: '#7c3aed',
} as const;
