/*
 * Shows a string of HTML in a web view and carries text both ways. The page's messages arrive
 * through `onMessage`, and the parent sends its own by calling `post` on the ref, which runs a
 * small script in the page. A load error and a lost render process both end in `onError`.
 */
import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import WebView from 'react-native-webview';

import type { HtmlFrameProps } from './frameTypes';
import { View } from '../View';

/** Inline HTML in a web view without access to files, exchanging string messages with the app. */
export function HtmlFrame({
  html,
  title,
  onMessage,
  onError,
  scrollEnabled = true,
  showLoading = false,
  background = 'transparent',
  style = styles.fill,
  ref,
}: HtmlFrameProps) {
  const webView = useRef<WebView>(null);
  // `JSON.stringify` turns the text into a quoted, escaped literal, so quotes and line breaks in
  // it can't end the script's string early.
  useImperativeHandle(ref, () => ({
    // The web view's own postMessage dispatches on `document` on Android, unlike a browser.
    post: (text) =>
      webView.current?.injectJavaScript(
        `window.dispatchEvent(new MessageEvent('message', { data: ${JSON.stringify(text)} })); true`,
      ),
  }));
  // The wide `originWhitelist` lets each request reach the handler below it, which allows `about:`
  // addresses and refuses the rest.
  return (
    <View style={style}>
      <WebView
        ref={webView}
        source={{ html }}
        accessibilityLabel={title}
        originWhitelist={['*']}
        onShouldStartLoadWithRequest={({ url }) => url.startsWith('about:')}
        setSupportMultipleWindows={false}
        onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data)}
        onError={() => onError?.()}
        onRenderProcessGone={() => onError?.()}
        javaScriptEnabled
        domStorageEnabled
        startInLoadingState={showLoading}
        scrollEnabled={scrollEnabled}
        showsVerticalScrollIndicator={scrollEnabled}
        showsHorizontalScrollIndicator={scrollEnabled}
        style={{ backgroundColor: background }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
