/*
 * Decides whether two images show the same person by rendering a matcher element while the
 * comparison lasts: `compare` hands the element to the hook's state, and its `onResult` settles
 * the promise.
 */
import { useState, type ReactNode } from 'react';

import { withDeadline } from '@/net/deadline';

const TIMEOUT_MS = 60_000;

async function compare(images: [string, string], render: (matcher: ReactNode) => void) {
  const { FaceMatcher, matchPage } = await import('./FaceMatcher');
  const page = await matchPage();
  return withDeadline(
    () =>
      new Promise<boolean>((resolve) =>
        render(<FaceMatcher page={page} images={images} onResult={resolve} />),
      ),
    TIMEOUT_MS,
  );
}

/** Render `matcher`; it and its 9 MB of models exist only while `isSamePerson` runs. */
export function useFaceMatch() {
  const [matcher, setMatcher] = useState<ReactNode>(null);
  const isSamePerson = async (capture: string, photo: string) => {
    // An empty image, like a rejection from `compare`, counts as no match.
    if (!capture || !photo) return false;
    const matches = await compare([capture, photo], setMatcher).catch(() => false);
    setMatcher(null);
    return matches;
  };
  return { matcher, isSamePerson };
}
