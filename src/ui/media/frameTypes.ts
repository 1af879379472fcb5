import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface HtmlFrameHandle {
  /** The page receives the text as the `data` of a `message` event on its `window`. */
  post(text: string): void;
}

export interface HtmlFrameProps {
  /** A whole document. Its links do nothing, so that the page can't be left. */
  html: string;
  /** The accessibility label. */
  title: string;
  /** Receives what the page passes to `window.ReactNativeWebView.postMessage(text)`. */
  onMessage?: (text: string) => void;
  /** The web view failed, or Android ended its process. */
  onError?: () => void;
  scrollEnabled?: boolean;
  /** Shows the web view's own loading indicator while the page starts. */
  showLoading?: boolean;
  background?: string;
  /** Fills its parent by default. */
  style?: StyleProp<ViewStyle>;
  ref?: Ref<HtmlFrameHandle>;
}

export interface UrlFrameProps {
  /** A page of the firm's servers; it gets no access to the app. */
  url: string;
  /** The accessibility label. */
  title: string;
  background: string;
  onLoadStart: () => void;
  onLoadEnd: () => void;
  /** `http`: the server responded with an error status. */
  onError: (kind: 'load' | 'http') => void;
}
