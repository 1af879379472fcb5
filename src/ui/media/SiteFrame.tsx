import { StyleSheet } from 'react-native';
import WebView, { type WebViewMessageEvent } from 'react-native-webview';

import { openLink } from '@/platform/links';

import { isExternalLink, originOf, type SiteFrameProps } from './siteFrameRules';

/** A WebView with camera and audio access. It stays on its site; other links open in the browser. */
export function SiteFrame({ url, title, onMessage }: SiteFrameProps) {
  const site = originOf(url);
  const shouldLoad = ({ url: next }: { url: string }) => {
    if (originOf(next) === site || next === 'about:blank') return true;
    if (isExternalLink(next)) void openLink(next);
    return false;
  };
  const handleMessage = ({ nativeEvent }: WebViewMessageEvent) => {
    if (originOf(nativeEvent.url) === site) onMessage?.(nativeEvent.data);
  };
  return (
    <WebView
      source={{ uri: url }}
      accessibilityLabel={title}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={shouldLoad}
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
