/** Sending files: with progress, and for as long as they take. */
import { API_BASE } from '@/config';
import { filePart } from '@/platform/filePart';

import type { ApiResult } from '../result';
import {
  addressOf,
  credentialInForce,
  failure,
  NO_ANSWER,
  req,
  timeoutFor,
  TOO_LATE,
  UNREADABLE,
} from './core';

interface Transfer {
  auth: boolean;
  /** In ms; without one it takes as long as it takes. */
  timeout?: number;
  /** Told the share that has left the phone, from 0 to 1. */
  onProgress?: (share: number) => void;
}

/** Answers the server's JSON, or fails with what the app has to say instead. */
const send = (address: string, body: string | FormData, { auth, timeout, onProgress }: Transfer) =>
  new Promise<ApiResult>((settle, fail) => {
    const request = new XMLHttpRequest();
    request.open('POST', address);
    request.withCredentials = false;
    request.setRequestHeader('Accept', 'application/json');
    if (typeof body === 'string') request.setRequestHeader('Content-Type', 'application/json');
    const credential = auth && credentialInForce();
    if (credential) request.setRequestHeader('Authorization', `Bearer ${credential}`);
    if (timeout) request.timeout = timeout;
    if (onProgress) {
      request.upload.onprogress = ({ lengthComputable, loaded, total }) => {
        if (lengthComputable && total > 0) onProgress(loaded / total);
      };
    }
    request.onload = () => {
      onProgress?.(1);
      try {
        settle(JSON.parse(request.responseText) ?? Promise.reject(UNREADABLE));
      } catch {
        fail(UNREADABLE);
      }
    };
    request.onerror = () => fail(NO_ANSWER);
    request.ontimeout = () => fail(TOO_LATE);
    request.onabort = () => fail(failure('Upload cancelled.', '_aborted'));
    request.send(body);
  });

/** Posts a record that holds a file, such as a photo as a data address. */
export function upload(
  path: string,
  body: object,
  { auth = true, timeout, onProgress }: Partial<Transfer> = {},
): Promise<ApiResult> {
  if (typeof XMLHttpRequest === 'undefined') {
    return req(path, { method: 'POST', body, auth, timeout });
  }
  const text = JSON.stringify(body);
  const limit = timeout || timeoutFor(text.length);
  return send(addressOf(path), text, { auth, timeout: limit, onProgress }).catch(
    (failed: ApiResult) => failed,
  );
}

/** Posts a file from the phone as a form; every failure answers `failed`. */
export async function sendFile(
  path: string,
  [field, uri, name, type]: [field: string, uri: string, name: string, type: string],
  auth: boolean,
  failed: ApiResult,
): Promise<ApiResult> {
  try {
    const form = new FormData();
    form.append(field, await filePart(uri, name, type));
    return await send(API_BASE + path, form, { auth });
  } catch {
    return failed;
  }
}
