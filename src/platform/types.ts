export type Unsubscribe = () => void;

/** What `app.config.ts` hands to the running app. */
export interface BuildExtra {
  apiBase?: string;
  appKey?: string;
  erpCcode?: string;
  appMode?: string;
  allSections?: string;
  embed?: string;
  cart?: string;
  packageId?: string;
  servers?: Record<string, string>;
  /** Set by Expo's tools; identifies the project for Expo push tokens. */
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
  /** Apple's uniform type identifier. */
  uti?: string;
}

export interface Download {
  headers?: Record<string, string>;
  signal?: AbortSignal;
  /** Follow only when neither the URL nor the headers hold a token. */
  redirect?: 'error' | 'follow';
}

export interface Position {
  latitude: number;
  longitude: number;
  /** In metres; null when the phone doesn't know. */
  accuracy: number | null;
}

/** An imported asset or a URL. */
export type SoundSource = number | string;

export type Permission = 'granted' | 'denied' | 'undetermined';

/** A notification that was received or tapped. */
export interface AppNotification {
  id: string;
  title?: string;
  body?: string;
  data: Record<string, unknown>;
}

/** How the system presents a notification while the app is in the foreground. */
export interface Presentation {
  alert: boolean;
  sound: boolean;
  badge: boolean;
}

export interface NotificationChannel {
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

export interface Insets {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** In points, 72 to the inch. */
export interface PageSize {
  width: number;
  height: number;
}

export interface PdfOptions {
  /** Printed without margins. When missing, the print service's default page is used. */
  page?: PageSize;
  base64?: boolean;
}

export interface PdfFile {
  uri: string;
  base64?: string;
}

export type PrintJob = { html: string; page: PageSize } | { uri: string };

/** How the fingerprint prompt ended. Android gives no text for a failure, only a code. */
export interface PromptResult {
  success: boolean;
}
