import { on } from './device';
import type { ColourScheme, Unsubscribe } from './types';

let foreground = true;
export const isForeground = () => foreground;
export const onForeground = (listener: () => void) => on('app', 'foreground', listener);
export const onBackground = (listener: () => void) => on('app', 'background', listener);
on('app', 'foreground', () => (foreground = true));
on('app', 'background', () => (foreground = false));

export const colourScheme = (): ColourScheme => 'light';
export const onColourScheme =
  (_listener: (scheme: ColourScheme) => void): Unsubscribe =>
  () => {};
export const reduceMotion = async () => false;
export const onReduceMotion =
  (_listener: (reduced: boolean) => void): Unsubscribe =>
  () => {};
export function setRootBackground(_colour: string) {}
export const onOnline =
  (_listener: () => void): Unsubscribe =>
  () => {};
