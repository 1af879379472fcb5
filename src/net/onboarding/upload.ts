/*
 * Puts a picked image into a form, posts it with the onboarding cookie and reduces the reply to a
 * URL or an error text. Failures to read the file, to connect or to finish in time become results
 * with `ok: false`, so callers test `ok` instead of catching them.
 */
import { ONBOARDING_BASE } from '@/config';
import { filePart } from '@/platform/filePart';

import { cookieHeader, getOnboardingCookie } from './cookie';
import { fieldsOf, TIMED_OUT, WRITE_TIMEOUT_MS } from './core';
import { asText, type Id } from '../reading';
import { sendRequest } from '../request';

interface PickedImage {
  uri: string;
  fileName?: string | null;
  mimeType?: string | null;
}

type UploadResult = { ok: true; url: string } | { ok: false; error: string; _timeout?: boolean };

const UNREACHABLE = { ok: false, error: 'Network error — could not upload image.' } as const;

async function imageForm({ uri, fileName, mimeType }: PickedImage, business?: Id | null) {
  const name = fileName || uri.split('/').pop() || 'image.jpg';
  const type = mimeType || (/\.png$/i.test(name) ? 'image/png' : 'image/jpeg');
  const form = new FormData();
  form.append('file', await filePart(uri, name, type));
  form.append('business', asText(business));
  return form;
}

/** Uploads an image for a business's website. */
export async function uploadSiteCmsImage(
  file: PickedImage,
  business?: Id | null,
): Promise<UploadResult> {
  // A file that can't be prepared ends here, before any request is made.
  const form = await imageForm(file, business).catch(() => null);
  if (!form) return UNREACHABLE;
  const outcome = await sendRequest({
    url: `${ONBOARDING_BASE}/api/sitecms/upload`,
    method: 'POST',
    form,
    headers: cookieHeader(getOnboardingCookie()),
    timeout: WRITE_TIMEOUT_MS,
  });
  if (outcome.type === 'timeout') return { ok: false, error: TIMED_OUT, _timeout: true };
  if (!('ok' in outcome)) return UNREACHABLE;
  const { ok, url, error } = fieldsOf(outcome);
  // The HTTP status and the body's own `ok` must both agree. A 200 without `ok` or an error text
  // gives "Upload failed (200)".
  return outcome.ok && ok
    ? { ok: true, url: asText(url) }
    : { ok: false, error: asText(error) || `Upload failed (${outcome.status})` };
}
