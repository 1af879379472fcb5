import { ask } from './device';
import type { AlertButton } from './types';

export function showAlert(title: string, message?: string, buttons?: AlertButton[]) {
  ask('alerts', 'show', { title, message, buttons: buttons?.map(({ text }) => text) }, undefined);
}
export { confirm } from './confirm';
