/** Addresses for viewers that can't send headers: there alone the credential is in the address. */
import { API_BASE, API_ORIGIN } from '@/config';
import { originOf } from '@/config/edition';
import { mediaUrl } from '@/config/media';

import { path, withQuery } from '../path';
import { wlOrigin } from '../portalOrigin';
import { asText, type Id } from '../reading';
import { companyPair, credentialInForce, getToken } from './core';

const tokenPair = (token: string | null) => (token ? `token=${encodeURIComponent(token)}` : '');

/** A photo or film of a piece. Only this firm's servers are told who is asking. */
export function mediaAddress(address: unknown): string {
  const url = mediaUrl(asText(address).trim());
  const ours = [API_ORIGIN, wlOrigin()].some((origin) => origin && originOf(url) === origin);
  return ours ? withQuery(url, tokenPair(credentialInForce())) : url;
}

export const quotationPdfAddress = (id: Id) =>
  [companyPair, tokenPair(getToken())].reduce(withQuery, API_BASE + path`/my-quotations/${id}/pdf`);
