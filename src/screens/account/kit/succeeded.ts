import type { Fields } from '@/net/reading';
import { ensureSuccess } from '@/ui/data/succeeded';
import { Failure } from '@/ui/data/unwrap';

/** For a write whose failure always shows the same message, whatever the server sends. */
export async function succeedOr(message: string, call: Promise<Fields>) {
  const response = await call;
  if (response.success !== true) throw new Failure(message, response);
}

/** Throws if a session action fails: its message, else `refused`; `thrown` if it rejects. */
export async function ensureOk(
  action: Promise<{ ok: boolean; message?: string }>,
  refused: string,
  thrown = refused,
) {
  const result = await action.catch(() => ({ ok: false, message: thrown }));
  ensureSuccess(result.ok, result, refused);
}
