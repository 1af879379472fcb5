export type Unsubscribe = () => void;

/** What `app.config.ts` hands to the running app. */
export interface BuildExtra {
  apiBase?: string;
  appKey?: string;
  erpCcode?: string;
  appMode?: string;
  allSections?: string;
  embed?: string;
  packageId?: string;
  servers?: Record<string, string>;
  /** Where Expo's tools note the project whose push relay the app uses. */
  eas?: { projectId?: string };
}

export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface KeyValueStore {
  getItem(name: string): Promise<string | null>;
  setItem(name: string, value: string): Promise<void>;
  removeItem(name: string): Promise<void>;
  multiRemove(names: string[]): Promise<void>;
  getAllKeys(): Promise<string[]>;
}

export type SecureStore = Pick<KeyValueStore, 'getItem' | 'setItem' | 'removeItem'>;

export type ColourScheme = 'light' | 'dark';

export interface SharedFile {
  uri: string;
  name: string;
  mime: string;
  title?: string;
}

export interface Download {
  headers?: Record<string, string>;
  signal?: AbortSignal;
}

export interface Position {
  latitude: number;
  longitude: number;
  /** In metres; null when the phone doesn't know. */
  accuracy: number | null;
}

/** A sound of the app (an imported asset) or an address. */
export type SoundSource = number | string;

export type Permission = 'granted' | 'denied' | 'undetermined';

/** A notice that came in or was tapped. */
export interface Notice {
  id: string;
  title?: string;
  body?: string;
  data: Record<string, unknown>;
}

/** What the phone shows of a notice that comes in while the app is open. */
export interface Presentation {
  alert: boolean;
  sound: boolean;
  badge: boolean;
}

export interface NoticeChannel {
  id: string;
  name: string;
  vibration?: number[];
  light?: string;
  sound?: string;
}

export interface Reminder {
  title: string;
  body: string;
  at: Date;
  channel?: string;
  sound?: string;
  data?: Record<string, unknown>;
}
