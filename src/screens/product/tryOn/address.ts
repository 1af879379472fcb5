/** Where the try-on page of the firm's own site lies, and what it is told about a piece. */
import { API_ORIGIN, COMPANY_CODE } from '@/config';
import { isLocalOrigin, siteOf } from '@/config/media';
import { firstText, type Fields } from '@/net/reading';

const isQuenza = /^qz/i.test(COMPANY_CODE) || /quenza/i.test(API_ORIGIN);

function siteOrigin(): string {
  if (!isLocalOrigin(API_ORIGIN)) return siteOf(isQuenza ? 'QZ' : 'VELMORA');
  const server = /^(https?:\/\/[^/:]+)/.exec(API_ORIGIN)?.[1] ?? 'http://localhost';
  return `${server}:${isQuenza ? 3611 : 3612}`;
}
const origin = siteOrigin();
export const tryOnHost = () => origin;

const ASSET = /\/api\/custapp\/asset\?p=([^&]*)/;
const SHOP_FILE = /^https?:\/\/([^/]+)(\/lusterno\/.*)$/;

/** The firms' own hosts, under which the shop's files are named too. */
const ownHosts = ['localhost', '127.0.0.1', ...['VELMORA', 'QZ'].map(hostOf)].filter(Boolean);

function hostOf(company: string): string {
  return siteOf(company).replace(/^https?:\/\//, '');
}

/** The picture's address as the try-on page loads it: the shop's own files from its own site. */
export function pageImage(image: string | null | undefined): string {
  if (!image) return '';
  const asset = ASSET.exec(image)?.[1];
  if (asset) {
    try {
      return `/lusterno/${decodeURIComponent(asset)}`;
    } catch {
      // It may still be the address of a file.
    }
  }
  const [, host, file] = SHOP_FILE.exec(image) ?? [];
  return host && file && ownHosts.some((own) => host.includes(own)) ? file : image;
}

export function tryOnUrl(piece: Fields, image: string): string {
  const told = new URLSearchParams({
    img: pageImage(image),
    cat: firstText(piece, 'category_name', 'category'),
    sub: firstText(piece, 'sub_category_name', 'subcategory_name'),
    code: firstText(piece, 'design_code', 'name'),
    name: firstText(piece, 'title', 'name', 'design_code'),
    id: firstText(piece, 'id'),
  });
  return `${tryOnHost()}/tryon?${told.toString()}`;
}
