/** The portal's status colours. Pass one through `legible` before it colours text. */
export const TINT = {
  green: '#0f9d6e',
  amber: '#de8d2a',
  red: '#db5461',
  blue: '#2563eb',
  violet: '#7c3aed',
  orange: '#d97706',
  leaf: '#16a34a',
  grey: '#94a3b8',
  slate: '#64748b',
} as const;
