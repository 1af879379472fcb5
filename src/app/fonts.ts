import { loadAsync } from 'expo-font';
import { useEffect, useState } from 'react';
import { Platform } from 'react-native';

import { deployment } from '@/config';
import { useConfig } from '@/context/app';
import { fontFiles } from '@/theme/fonts';
import { iconFonts } from '@/ui/Icon';

const PATIENCE = 4000;
// A browser draws the page first and each glyph as its font arrives; their places are kept.
const WAITS = Platform.OS !== 'web';

/** True once the icon fonts are there, or it is clear that the app starts without them. */
export function useFontsSettled() {
  const [settled, setSettled] = useState(!WAITS);
  useEffect(() => {
    const bundled = loadAsync(iconFonts);
    const late = setTimeout(() => void giveUp(), PATIENCE);
    const giveUp = async () => {
      clearTimeout(late);
      setSettled(true);
      await loadCopies();
    };
    bundled.then(() => {
      clearTimeout(late);
      setSettled(true);
    }, giveUp);
    return () => clearTimeout(late);
  }, []);
  return settled;
}

/** The same two fonts from another server, for a build whose own files can't be read. */
async function loadCopies() {
  const origin = deployment('ICON_FONT_ORIGIN');
  if (!origin) return;
  await loadAsync({
    Ionicons: `${origin}/Ionicons.ttf`,
    MaterialCommunityIcons: `${origin}/MaterialCommunityIcons.ttf`,
  }).catch(() => console.warn('Icon font fallback unavailable'));
}

/** The typefaces that the firm chose; loaded while the splash page stands. */
export function PresetFonts() {
  const preset = useConfig().config.settings.font_preset;
  useEffect(() => {
    const files = fontFiles(preset);
    // Without them the system's own faces stand in.
    if (Object.keys(files).length) loadAsync(files).catch(() => undefined);
  }, [preset]);
  return null;
}
