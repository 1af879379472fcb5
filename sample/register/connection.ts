import { shopData, type ShopState } from '../state';

/**
 * `offline`: the server queues proformas, and lists stock from its last synced copy. `not-ready`:
 * the register takes no writes, so proformas stay on the device as drafts.
 */
type RegisterMode = 'ready' | 'offline' | 'not-ready';

const connection = shopData(() => ({
  mode: 'ready' as RegisterMode,
  waiting: [] as (() => void)[],
}));

export const registerMode = (shop: ShopState) => connection(shop).mode;

/** Queues a write until the register is ready again. */
export const whenReady = (shop: ShopState, write: () => void) =>
  void connection(shop).waiting.push(write);

export function setRegisterMode(shop: ShopState, mode: RegisterMode) {
  connection(shop).mode = mode;
  if (mode === 'ready') for (const write of connection(shop).waiting.splice(0)) write();
}
