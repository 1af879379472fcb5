import { useEffect, useState } from 'react';

import { deployment } from '@/config';
import { useConfig } from '@/context/app';
import { createStore } from '@/lib/store';
import { drawsWithoutFonts, loadFonts } from '@/platform/fonts';
import { fontFiles } from '@/theme/fonts';
import { iconFonts } from '@/ui/Icon';

const PATIENCE = 4000;

/** How the icon fonts came, for the page that shows it. */
export const fontReport = createStore({
  loaded: false,
  failure: null as unknown,
  copiesLoaded: false,
  copiesFailure: '',
});

/** True once the icon fonts are there, or it is clear that the app starts without them. */
export function useFontsSettled() {
  const [settled, setSettled] = useState(drawsWithoutFonts);
  useEffect(() => {
    const late = setTimeout(() => void giveUp(), PATIENCE);
    const settle = () => {
      clearTimeout(late);
      setSettled(true);
    };
    const giveUp = () => {
      settle();
      return loadCopies();
    };
    loadFonts(iconFonts).then(
      () => {
        fontReport.patch({ loaded: true });
        settle();
      },
      (failure: unknown) => {
        fontReport.patch({ failure });
        return giveUp();
      },
    );
    return () => clearTimeout(late);
  }, []);
  return settled;
}

/** The same two fonts from another server, for a build whose own files can't be read. */
async function loadCopies() {
  const origin = deployment('ICON_FONT_ORIGIN');
  if (!origin) return;
  await loadFonts({
    Ionicons: `${origin}/Ionicons.ttf`,
    MaterialCommunityIcons: `${origin}/MaterialCommunityIcons.ttf`,
  }).then(
    () => fontReport.patch({ copiesLoaded: true }),
    () => fontReport.patch({ copiesFailure: 'Icon font fallback unavailable' }),
  );
}

/** The typefaces that the firm chose; loaded while the splash page stands. */
export function PresetFonts() {
  const preset = useConfig().config.settings.font_preset;
  useEffect(() => {
    // Without them the system's own faces stand in.
    loadFonts(fontFiles(preset)).catch(() => undefined);
  }, [preset]);
  return null;
}
