import WebView from 'react-native-webview';

import type { UrlFrameProps } from './frameTypes';
import { staysOnSite } from './siteFrameRules';

/** A web view for a page of the firm's servers. It stays there; other links open in the browser. */
export function UrlFrame({
  url,
  title,
  background,
  onLoadStart,
  onLoadEnd,
  onError,
}: UrlFrameProps) {
  return (
    <WebView
      source={{ uri: url }}
      accessibilityLabel={title}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={(next) => staysOnSite(url, next.url)}
      javaScriptEnabled
      domStorageEnabled
      startInLoadingState
      // Android also reports a page's `pushState`, which no `onLoadEnd` follows.
      onLoadStart={({ nativeEvent }) => nativeEvent.loading && onLoadStart()}
      onLoadEnd={() => onLoadEnd()}
      onError={() => onError('load')}
      onHttpError={() => onError('http')}
      onRenderProcessGone={() => onError('load')}
      style={{ backgroundColor: background }}
    />
  );
}
