import { StyleSheet } from 'react-native';
import WebView, { type WebViewMessageEvent } from 'react-native-webview';

import { openLink } from '@/platform/links';

import { isOutward, originOf, type SiteFrameProps } from './siteFrameRules';

/** A web page with camera and sound. The frame stays on its site; other links open in the browser. */
export function SiteFrame({ url, title, onMessage }: SiteFrameProps) {
  const site = originOf(url);
  const mayLoad = ({ url: next }: { url: string }) => {
    if (originOf(next) === site || next === 'about:blank') return true;
    if (isOutward(next)) void openLink(next);
    return false;
  };
  const hear = ({ nativeEvent }: WebViewMessageEvent) => {
    if (originOf(nativeEvent.url) === site) onMessage?.(nativeEvent.data);
  };
  return (
    <WebView
      source={{ uri: url }}
      accessibilityLabel={title}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={mayLoad}
      onMessage={hear}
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
