import { useEffect, useState } from 'react';

import { deployment } from '@/config';
import { createStore } from '@/lib/store';
import { rendersBeforeFonts, loadFonts } from '@/platform/fonts';
import { FONT_MAP } from '@/theme/fonts';
import { iconFonts } from '@/ui/Icon';

const TIMEOUT_MS = 4000;

/** Read by `FontDebug`. */
export const iconFontStatus = createStore({
  loaded: false,
  error: null as unknown,
  fallbackLoaded: false,
  fallbackError: '',
});

/**
 * True once the fonts have loaded, failed or timed out. Every preset's are loaded before the first
 * screen, because Android never redraws a text whose font arrives later.
 */
export function useFontsSettled() {
  const [settled, setSettled] = useState(rendersBeforeFonts);
  useEffect(() => {
    const timer = setTimeout(() => void fallBack(), TIMEOUT_MS);
    const settle = () => {
      clearTimeout(timer);
      setSettled(true);
    };
    const fallBack = () => {
      settle();
      return loadFallbackFonts();
    };
    loadFonts({ ...FONT_MAP, ...iconFonts }).then(
      () => {
        iconFontStatus.patch({ loaded: true });
        settle();
      },
      (error: unknown) => {
        iconFontStatus.patch({ error });
        return fallBack();
      },
    );
    return () => clearTimeout(timer);
  }, []);
  return settled;
}

/** Loads the icon fonts from a server when the bundled files are unreadable. */
async function loadFallbackFonts() {
  const origin = deployment('ICON_FONT_ORIGIN');
  if (!origin) return;
  await loadFonts({
    Ionicons: `${origin}/Ionicons.ttf`,
    MaterialCommunityIcons: `${origin}/MaterialCommunityIcons.ttf`,
  }).then(
    () => iconFontStatus.patch({ fallbackLoaded: true }),
    () => iconFontStatus.patch({ fallbackError: 'Icon font fallback unavailable' }),
  );
}
