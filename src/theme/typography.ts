import type { AppTheme } from './build';

/** For titles: the edition's own heading face, else the system's in bold. */
export const headingFont = (theme: AppTheme) =>
  theme.fontHeading ? { fontFamily: theme.fontHeading } : { fontWeight: '700' as const };

/** For the few titles that are always set like an engraving. */
export const serifFont = (theme: AppTheme) =>
  theme.fontHeading
    ? { fontFamily: theme.fontHeading }
    : { fontFamily: 'serif', fontWeight: '700' as const };
