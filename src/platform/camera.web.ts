import { ask } from './device';

/** A browser asks by itself, once a page wants the camera. */
export const askForCamera = async (): Promise<boolean> => ask('camera', 'permission', {}, true);
