/** The switch for how the server stands with the outside register. */
import { shopData, type ShopState } from '../state';

export const REGISTER_MODES = {
  ready: 'Proformas get their number at once.',
  offline: 'The server queues proformas, and lists stock from its last synced copy.',
  'not-ready': 'The register takes no writes, so proformas stay on the device as drafts.',
};
export type RegisterMode = keyof typeof REGISTER_MODES;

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
