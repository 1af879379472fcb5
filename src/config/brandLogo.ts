/*
 * Chooses the logo to draw and remembers the last one the server gave. A URL passed by the caller
 * wins, then the remembered one, then the bundled image, the caller's fallback and a placeholder.
 * The remembered URL lives in memory for synchronous reads and in device storage for the next
 * start, so hydration has to run before the first two readers can see a stored logo.
 */
import halcyra from '@assets/brand/halcyra/icon.png';
import quenza from '@assets/brand/quenza/logo.png';
import velmora from '@assets/brand/velmora/logo.png';

import { deviceStorage } from '@/platform/deviceStorage';

import { mediaUrl } from './media';
import { APP_KEY, BUNDLED_LOGO_CODE, WEB_CCODE } from '.';

/** By company code. */
const BUNDLED: Partial<Record<string, number>> = { QZ: quenza, HLC: halcyra, VELMORA: velmora };
/** The firm's logo as bundled with the build. */
export const BUNDLED_BRAND_LOGO = BUNDLED[BUNDLED_LOGO_CODE ?? ''];

/**
 * Inline data, so the last resort needs neither a request nor a bundled file.
 */
const PLACEHOLDER_PIXEL =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8/5+hHgAHggJ/PchI7wAAAABJRU5ErkJggg==';

/**
 * The key includes the app key, so builds with different keys keep separate logos.
 */
const storage = deviceStorage.brandLogo.of(`${APP_KEY}|${WEB_CCODE.toUpperCase()}`);
let cached = '';

export type LogoSource = number | { uri: string };

/**
 * Takes unknown because the value may come straight from a config. Anything but a string, or a
 * string of spaces, counts as no URL.
 */
export function brandLogoSource(uri?: unknown, fallback?: LogoSource): LogoSource {
  const url = (typeof uri === 'string' ? uri.trim() : '') || cached;
  if (url) return { uri: mediaUrl(url) };
  return BUNDLED_BRAND_LOGO ?? fallback ?? { uri: PLACEHOLDER_PIXEL };
}

export const getCachedBrandLogo = () => cached;

/** Loads the persisted logo URL, so that the logo shows before the config has been fetched. */
export async function hydrateBrandLogoCache() {
  const stored = (await storage.read())?.trim();
  if (stored) cached = stored;
  return cached;
}

/**
 * A blank or non-string value leaves the remembered logo in place. Memory is updated before the
 * write, so the new logo shows without waiting for storage.
 */
export async function persistBrandLogo(url: unknown) {
  const logo = typeof url === 'string' ? url.trim() : '';
  if (!logo) return;
  cached = logo;
  await storage.write(logo);
}
