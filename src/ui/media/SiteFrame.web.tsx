/*
 * Shows one site in an iframe and passes its string messages to `onMessage`, listening on the
 * app's window for as long as the frame is mounted.
 */
import { useEffect, useEffectEvent, useRef } from 'react';

import { siteOrigin, type SiteFrameProps } from './siteFrameRules';

export function SiteFrame({ url, title, onMessage }: SiteFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const emitMessage = useEffectEvent((data: string) => onMessage?.(data));
  useEffect(() => {
    const handleMessage = ({ source, origin, data }: MessageEvent) => {
      // Both tests are needed: a frame keeps its window when it navigates, so `source` alone would
      // accept another site's page, and `origin` alone another window of the same site.
      const isTrusted = source === frame.current?.contentWindow && origin === siteOrigin(url);
      if (isTrusted && typeof data === 'string') emitMessage(data);
    };
    window.addEventListener('message', handleMessage);
    return () => window.removeEventListener('message', handleMessage);
  }, [url]);
  return (
    <iframe
      ref={frame}
      src={url}
      title={title}
      allow="camera; microphone; autoplay; fullscreen"
      // No allow-top-navigation: the frame must not navigate the app away.
      sandbox="allow-scripts allow-same-origin allow-forms allow-popups"
      style={{ flex: 1, border: 0, backgroundColor: '#000000' }}
    />
  );
}
