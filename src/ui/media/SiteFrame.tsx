/*
 * Shows one site in a web view that fills its parent and passes the site's messages on. Both
 * directions are checked against `url`: `staysOnSite` judges each navigation, and a message counts
 * only if the page that sent it has the same origin.
 */
import { StyleSheet } from 'react-native';
import WebView, { type WebViewMessageEvent } from 'react-native-webview';

import { siteOrigin, staysOnSite, type SiteFrameProps } from './siteFrameRules';

/** A WebView with camera and audio access. It stays on its site; other links open in the browser. */
export function SiteFrame({ url, title, onMessage }: SiteFrameProps) {
  const handleMessage = ({ nativeEvent }: WebViewMessageEvent) => {
    if (siteOrigin(nativeEvent.url) === siteOrigin(url)) onMessage?.(nativeEvent.data);
  };
  // With a narrower `originWhitelist`, some requests would never reach `staysOnSite`.
  return (
    <WebView
      source={{ uri: url }}
      accessibilityLabel={title}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={(next) => staysOnSite(url, next.url)}
      onMessage={handleMessage}
      javaScriptEnabled
      domStorageEnabled
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      mediaCapturePermissionGrantType="grant"
      style={styles.frame}
    />
  );
}

const styles = StyleSheet.create({ frame: { flex: 1, backgroundColor: '#000000' } });
