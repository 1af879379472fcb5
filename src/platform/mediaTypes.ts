export interface ImageFile {
  uri: string;
  width: number;
  height: number;
}

export interface PickedImage extends ImageFile {
  /** "" when the picker reports none. */
  name: string;
  /** "image/jpeg" when the picker reports none. */
  mime: string;
  /** Without a "data:" header; "" unless it was asked for. */
  base64: string;
}

export interface PickOptions {
  /** JPEG quality, from 0 to 1. */
  quality: number;
  base64?: boolean;
}

/** Applied in this order. */
export interface ImageEdits {
  crop?: { originX: number; originY: number; width: number; height: number };
  /** Resizes to this width, with the height in proportion. */
  width?: number;
  /** Degrees clockwise. */
  rotate?: 90 | 180 | 270;
  /** JPEG quality, from 0 to 1; the best by default. */
  quality?: number;
  /** Saves a PNG: a JPEG shows transparent parts in black. */
  png?: boolean;
}

export interface AudioFile {
  uri: string;
  /** "audio/m4a", except in a browser that can't record it. */
  mime: string;
  /** Without the dot. */
  extension: string;
  readBase64(): Promise<string>;
}

export interface Recorder {
  /** Releases the microphone, also when it rejects. */
  stop(): Promise<AudioFile>;
}

export interface PlayerEvents {
  /** In seconds. */
  onProgress?(position: number): void;
  /** Also reports a pause by the system, as for a phone call. */
  onPlayingChange?(playing: boolean): void;
  onEnd(): void;
  /** A failure after the sound has loaded. */
  onError(): void;
}

export interface AudioPlayer {
  play(): void;
  pause(): void;
  release(): void;
}

export interface SpeechOptions {
  /** Such as "en-IN". */
  language: string;
  pitch: number;
  rate: number;
}

export type SpeechEnd = 'done' | 'stopped' | 'failed';
