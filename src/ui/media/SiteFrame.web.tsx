import { useEffect, useRef } from 'react';

import { originOf, type SiteFrameProps } from './siteFrameRules';

export function SiteFrame({ url, title, onMessage }: SiteFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const latest = useRef(onMessage);
  useEffect(() => void (latest.current = onMessage));
  useEffect(() => {
    const hear = ({ source, origin, data }: MessageEvent) => {
      const isOurs = source === frame.current?.contentWindow && origin === originOf(url);
      if (isOurs && typeof data === 'string') latest.current?.(data);
    };
    window.addEventListener('message', hear);
    return () => window.removeEventListener('message', hear);
  }, [url]);
  return (
    <iframe
      ref={frame}
      src={url}
      title={title}
      allow="camera; microphone; autoplay; fullscreen"
      // It can't take the app's own page elsewhere.
      sandbox="allow-scripts allow-same-origin allow-forms allow-popups"
      style={{ flex: 1, border: 0, backgroundColor: '#000000' }}
    />
  );
}
