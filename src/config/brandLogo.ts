import halcyra from '@assets/brand/halcyra/icon.png';
import quenza from '@assets/brand/quenza/logo.png';
import velmora from '@assets/brand/velmora/logo.png';

import { keyValue } from '@/platform/store';

import { APP_KEY, BUNDLED_LOGO_CODE, WEB_CCODE } from '.';
import { mediaUrl } from './media';

const BUNDLED = { QZ: quenza, HLC: halcyra, VELMORA: velmora };
/** The firm's logo as the build carries it. */
export const BUNDLED_BRAND_LOGO: number | undefined =
  BUNDLED_LOGO_CODE === null ? undefined : BUNDLED[BUNDLED_LOGO_CODE];

const WHITE_DOT =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8/5+hHgAHggJ/PchI7wAAAABJRU5ErkJggg==';

const storedAs = `qv_brand_logo_uri:${APP_KEY}|${WEB_CCODE.toUpperCase()}`;
let cached = '';

export type LogoSource = number | { uri: string };

export function brandLogoSource(uri?: unknown, fallback?: LogoSource): LogoSource {
  const address = (typeof uri === 'string' ? uri.trim() : '') || cached;
  if (address) return { uri: mediaUrl(address) };
  return BUNDLED_BRAND_LOGO ?? fallback ?? { uri: WHITE_DOT };
}

export const getCachedBrandLogo = () => cached;

/** Reads the logo that the server named last time, so that the next start shows it at once. */
export async function hydrateBrandLogoCache() {
  const stored = await keyValue.getItem(storedAs).catch(() => null);
  if (stored?.trim()) cached = stored.trim();
  return cached;
}

export async function persistBrandLogo(address: unknown) {
  const logo = typeof address === 'string' ? address.trim() : '';
  if (!logo) return;
  cached = logo;
  await keyValue.setItem(storedAs, logo).catch(() => undefined);
}
