/** File uploads. They use XMLHttpRequest, because fetch reports no upload progress. */
import { API_BASE } from '@/config';
import { filePart } from '@/platform/filePart';

import {
  apiUrl,
  authToken,
  failure,
  NETWORK_ERROR,
  req,
  timeoutFor,
  TIMEOUT_ERROR,
  invalidResponse,
  SESSION_CHANGED,
  withSuccess,
} from './core';
import { markUnanswered, type RequestOutcome } from '../request';
import type { ApiResult } from '../result';

interface UploadOptions {
  auth: boolean;
  /** In ms. */
  timeout?: number;
  /** Called with the fraction uploaded, from 0 to 1. */
  onProgress?: (fraction: number) => void;
}

/** An upload carries the token of the user who started it, and fails once that has changed. */
function sessionFor(auth: boolean) {
  const token = auth ? authToken() : null;
  return { token, isOver: () => auth && authToken() !== token };
}

const parse = ({ status, responseText }: XMLHttpRequest) =>
  (status === 204 ? { success: true } : JSON.parse(responseText)) as unknown;

interface Sending extends Omit<UploadOptions, 'auth'> {
  session: ReturnType<typeof sessionFor>;
}

/** Resolves to the response's JSON, or rejects with a failure result. */
const send = (url: string, body: string | FormData, { session, timeout, onProgress }: Sending) =>
  new Promise<ApiResult>((resolve, reject) => {
    if (session.isOver()) return reject(SESSION_CHANGED);
    const request = new XMLHttpRequest();
    request.open('POST', url);
    request.withCredentials = false;
    request.setRequestHeader('Accept', 'application/json');
    if (typeof body === 'string') request.setRequestHeader('Content-Type', 'application/json');
    const { token } = session;
    if (token) request.setRequestHeader('Authorization', `Bearer ${token}`);
    if (timeout) request.timeout = timeout;
    if (onProgress) {
      request.upload.onprogress = ({ lengthComputable, loaded, total }) => {
        if (lengthComputable && total > 0) onProgress(loaded / total);
      };
    }
    const rejectWith = (result: ApiResult, outcome: RequestOutcome) =>
      reject(markUnanswered(session.isOver() ? SESSION_CHANGED : result, outcome, 'POST'));
    request.onload = () => {
      if (session.isOver()) return rejectWith(SESSION_CHANGED, { type: 'superseded' });
      onProgress?.(1);
      const { status } = request;
      const meta = { status, ok: status >= 200 && status < 300 };
      try {
        const outcome = { type: 'json', ...meta, json: parse(request) } as const;
        if (outcome.json === null) rejectWith(invalidResponse(status), outcome);
        else resolve(markUnanswered(withSuccess(outcome), outcome, 'POST'));
      } catch {
        rejectWith(invalidResponse(status), { type: 'invalid', ...meta });
      }
    };
    request.onerror = () => rejectWith(NETWORK_ERROR, { type: 'failed', error: '' });
    request.ontimeout = () => rejectWith(TIMEOUT_ERROR, { type: 'timeout' });
    request.onabort = () => reject(failure('Upload cancelled.', '_aborted'));
    request.send(body);
  });

/** Posts JSON that embeds a file, such as a photo as a data URL. */
export function upload(
  path: string,
  body: object,
  { auth = true, timeout, onProgress }: Partial<UploadOptions> = {},
): Promise<ApiResult> {
  if (typeof XMLHttpRequest === 'undefined') {
    return req(path, { method: 'POST', body, auth, timeout });
  }
  const text = JSON.stringify(body);
  const timeoutMs = timeout || timeoutFor(text.length);
  const session = sessionFor(auth);
  return send(apiUrl(path), text, { session, timeout: timeoutMs, onProgress }).catch(
    (failureResult: ApiResult) => failureResult,
  );
}

/** Posts a local file as multipart form data; resolves to `failureResult` on any failure. */
export async function sendFile(
  path: string,
  [field, uri, name, type]: [field: string, uri: string, name: string, type: string],
  auth: boolean,
  failureResult: ApiResult,
  // Android has no default timeout. The file's size isn't known here, so it gets the longest.
  timeout = timeoutFor(Infinity),
): Promise<ApiResult> {
  const session = sessionFor(auth);
  try {
    const form = new FormData();
    form.append(field, await filePart(uri, name, type));
    return await send(API_BASE + path, form, { session, timeout });
  } catch {
    return failureResult;
  }
}
