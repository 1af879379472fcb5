import { requestCameraPermission } from '@/platform/camera';

/** Asks for the camera before a scanner opens; a refusal shows `message` in an alert. */
export const allowScanning = (message: string): Promise<boolean> =>
  requestCameraPermission({ title: 'Camera access needed', message }).catch(() => false);
