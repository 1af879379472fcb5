import { useEffect, useEffectEvent, useState } from 'react';

import type { UrlFrameProps } from './frameTypes';

/** An iframe never reports a failure, so the page is requested first to find out. */
async function failureOf(url: string, signal: AbortSignal) {
  const options = { signal, credentials: 'omit' } as const;
  try {
    return (await fetch(url, options)).ok ? null : 'http';
  } catch {
    // A site that forbids reading its responses can still show that it is reachable.
    return fetch(url, { ...options, mode: 'no-cors' }).then(
      () => null,
      () => 'load' as const,
    );
  }
}

export function UrlFrame({
  url,
  title,
  background,
  onLoadStart,
  onLoadEnd,
  onError,
}: UrlFrameProps) {
  const [checkedUrl, setCheckedUrl] = useState('');
  const emitStart = useEffectEvent(onLoadStart);
  const emitError = useEffectEvent(onError);
  useEffect(() => {
    const controller = new AbortController();
    emitStart();
    void failureOf(url, controller.signal).then((failure) => {
      if (controller.signal.aborted) return;
      if (failure) emitError(failure);
      else setCheckedUrl(url);
    });
    return () => controller.abort();
  }, [url]);
  if (checkedUrl !== url) return null;
  return (
    <iframe
      src={url}
      title={title}
      // No allow-same-origin: a page on the app's own origin could read its storage.
      sandbox="allow-scripts allow-forms allow-popups"
      referrerPolicy="no-referrer"
      onLoad={() => onLoadEnd()}
      style={{ flex: 1, border: 0, backgroundColor: background }}
    />
  );
}
