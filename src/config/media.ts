/*
 * Turns media addresses as servers store them into ones a device can reach. Bridge images go to
 * the edition's media site, files of the local shop folder to the API's asset route, and other
 * relative or localhost addresses to the API origin. Remaining URLs pass through.
 */
import { encodeComponent, encodeUrl } from '@/lib/uri';

import { isLocalOrigin } from './edition';
import { editionSite } from './site';
import { API_ORIGIN } from '.';

const LOCAL = String.raw`^https?:\/\/(?:localhost|127\.0\.0\.1)(?::\d+)?`;
/**
 * Up to two folders may precede the bridge folder; only the part after it is kept.
 */
const localBridge = new RegExp(
  String.raw`${LOCAL}\/(?:lusterno\/)?(?:[\w-]+\/)?local_image_bridge\/(.+)$`,
  'i',
);
const localShop = new RegExp(String.raw`${LOCAL}\/lusterno\/(.+)$`, 'i');
const localOrigin = new RegExp(LOCAL, 'i');

/** Rewrites a server-relative or localhost media URL to one that the device can load. */
export function mediaUrl<T>(source: T): T | string {
  if (typeof source !== 'string' || !source) return source;
  const bridged = localBridge.exec(source)?.[1];
  // Must come before the shop test, which would also match a bridge image under /lusterno/.
  let url: string = bridged ? `/local_image_bridge/${bridged}` : source;

  const shopFile = localShop.exec(url)?.[1];
  if (shopFile && API_ORIGIN) return shopAsset(shopFile);
  // Made relative again, so that the next step can move it to the bridge's host.
  if (API_ORIGIN && url.startsWith(`${API_ORIGIN}/local_image_bridge/`)) {
    url = url.slice(API_ORIGIN.length);
  }
  if (url.startsWith('/local_image_bridge/')) return bridgeOrigin() + encodeUrl(url);
  if (url.startsWith('/') && API_ORIGIN) return API_ORIGIN + encodeUrl(url);
  return API_ORIGIN ? url.replace(localOrigin, API_ORIGIN) : url;
}

/** The URL of a file in the shop's own folder. */
export const shopAsset = (file: string) =>
  `${API_ORIGIN}/api/custapp/asset?p=${encodeComponent(file)}`;

/**
 * A development server serves the bridge images itself.
 */
const bridgeOrigin = () => (isLocalOrigin(API_ORIGIN) ? API_ORIGIN : editionSite('media'));
