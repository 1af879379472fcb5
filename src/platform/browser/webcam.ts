/** The browser's camera, behind `CameraView.web`. Webcams rarely zoom, so the zoom is digital. */
import type { Point } from '../barcodeTypes';
import { recordCall } from '../device';
import type { Unsubscribe } from '../types';

export const magnification = (zoom: number) => 1 + zoom * 3;

/** Plays a camera in the video element until the returned function is called. */
export function playWebcam(
  video: HTMLVideoElement,
  facing: 'front' | 'back',
  onError: (message: string) => void,
): Unsubscribe {
  let stream: MediaStream | undefined;
  let isStopped = false;
  const release = () => stream?.getTracks().forEach((track) => track.stop());
  const start = async () => {
    recordCall('camera', 'start', { facing }, null);
    const facingMode = facing === 'front' ? 'user' : 'environment';
    stream = await navigator.mediaDevices.getUserMedia({
      video: { facingMode, width: { ideal: 1920 } },
    });
    if (isStopped) release();
    else video.srcObject = stream;
  };
  start().catch((error: Error) => isStopped || onError(error.message));
  return () => {
    isStopped = true;
    release();
    video.srcObject = null;
    recordCall('camera', 'stop', {}, null);
  };
}

export function setTorch(video: HTMLVideoElement, on: boolean) {
  recordCall('camera', 'torch', { on }, null);
  const [track] = (video.srcObject as MediaStream | null)?.getVideoTracks() ?? [];
  // Most webcams have no torch and reject this.
  track?.applyConstraints({ advanced: [{ torch: on } as object] }).catch(() => undefined);
}

/** The current frame, zoomed as on screen; null while there is none. */
export function grabFrame(video: HTMLVideoElement | null, zoom: number): HTMLCanvasElement | null {
  if (!video || video.readyState < video.HAVE_CURRENT_DATA || !video.videoWidth) return null;
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(video.videoWidth / magnification(zoom));
  canvas.height = Math.round(video.videoHeight / magnification(zoom));
  const left = Math.round((canvas.width - video.videoWidth) / 2);
  const top = Math.round((canvas.height - video.videoHeight) / 2);
  canvas.getContext('2d', { willReadFrequently: true })?.drawImage(video, left, top);
  return canvas;
}

/** Where a point of a grabbed frame shows in the video's box, which the frame covers. */
export function toViewPoint(point: Point, frame: HTMLCanvasElement, video: HTMLElement): Point {
  const { clientWidth, clientHeight } = video;
  const scale = Math.max(clientWidth / frame.width, clientHeight / frame.height);
  return {
    x: clientWidth / 2 + (point.x - frame.width / 2) * scale,
    y: clientHeight / 2 + (point.y - frame.height / 2) * scale,
  };
}
