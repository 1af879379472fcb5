import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';

import type { HtmlFrameProps } from './frameTypes';
import { View } from '../View';

/** Android's web view shows nothing for longer HTML. */
const MAX_LENGTH = 15 * 1024 * 1024;

/** The same channel as in Android's web view, so that one page serves both. */
const BRIDGE = `<script>window.ReactNativeWebView = { postMessage: (text) => parent.postMessage(String(text), '*') };</script>`;
const BLOCK_LINKS = `<script>addEventListener('click', (event) => event.target.closest('a[href]') && event.preventDefault());</script>`;

export function HtmlFrame({
  html,
  title,
  onMessage,
  scrollEnabled = true,
  background = 'transparent',
  style = styles.fill,
  ref,
}: HtmlFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  useImperativeHandle(ref, () => ({
    // A sandboxed page has no origin that `postMessage` could name.
    post: (text) => frame.current?.contentWindow?.postMessage(text, '*'),
  }));
  const emitMessage = useEffectEvent((text: string) => onMessage?.(text));
  useEffect(() => {
    const handleMessage = ({ source, data }: MessageEvent) => {
      if (source === frame.current?.contentWindow && typeof data === 'string') emitMessage(data);
    };
    window.addEventListener('message', handleMessage);
    return () => window.removeEventListener('message', handleMessage);
  }, []);
  return (
    <View style={style}>
      <iframe
        ref={frame}
        srcDoc={html.length > MAX_LENGTH ? '' : BRIDGE + BLOCK_LINKS + html}
        title={title}
        // No allow-same-origin: the page must not reach the app's storage.
        sandbox="allow-scripts"
        scrolling={scrollEnabled ? undefined : 'no'}
        style={{ flex: 1, width: '100%', minHeight: 0, border: 0, backgroundColor: background }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
