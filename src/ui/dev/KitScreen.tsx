import { loadAsync } from 'expo-font';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

// So that `__device.emit('keys', 'back')` closes what is open here, too.
import '@/platform/backKey';
import { setAccentPalette } from '@/theme/accent';
import { PRESETS } from '@/theme/appearance';
import { buildTheme, setAppearanceTheme } from '@/theme/build';
import { setErpPalette } from '@/theme/erpPalette';
import { fontFiles, FONT_OPTIONS, resolvePreset } from '@/theme/fonts';
import { setOnboardingPalette } from '@/theme/onboardingPalette';
import { setGlobalShape, SHAPES } from '@/theme/shape';

import { DisplayPrefsOverride } from '../displayPrefs';
import { AuthSection } from './AuthSection';
import { Chips, type ChipItem } from '../forms/Chip';
import { Screen } from '../layout/Screen';
import { ToastHost } from '../overlays/Toast';
import { View } from '../View';
import { BasicsSection } from './BasicsSection';
import { FormSection } from './FormSection';
import { State } from './Group';
import { ScreenSection } from './ScreenSection';
import { ThemesSection } from './ThemesSection';

/** All building blocks in all their states: `?dev=kit`, and `&mode=dark&scale=1.4` for a look. */
export function KitScreen() {
  const [look, setLook] = useState(lookOfAddress);
  const faces = resolvePreset(look.font);
  useEffect(() => {
    const { preset, mode, font } = look;
    const theme = buildTheme({ theme: { preset, mode }, settings: { font_preset: font } });
    setAccentPalette(theme.primary);
    setErpPalette(theme);
    setOnboardingPalette(theme);
    setAppearanceTheme(theme);
    void loadAsync(fontFiles(font));
  }, [look]);

  return (
    <DisplayPrefsOverride
      scale={Number(look.scale)}
      shape={setGlobalShape(look.shape)}
      face={faces.body}
      bold={faces.bodyBold}
    >
      <View role="main" style={styles.whole}>
        <Screen key={look.shape} title="Building blocks" width={1280} style={styles.page}>
          <View style={styles.looks}>
            {SWITCHES.map(({ key, name, items }) => (
              <State key={key} name={name}>
                <Chips
                  items={items}
                  value={look[key]}
                  onChange={(value) => setLook({ ...look, [key]: value })}
                />
              </State>
            ))}
          </View>
          <View style={styles.groups}>
            <FormSection />
            <ScreenSection />
            <AuthSection />
          </View>
          <BasicsSection />
          <ThemesSection />
        </Screen>
        <ToastHost />
      </View>
    </DisplayPrefsOverride>
  );
}

const FIRST = { mode: 'light', scale: '1', shape: 'default', font: 'default', preset: '' };
type Look = typeof FIRST;

const SWITCHES: { key: keyof Look; name: string; items: ChipItem[] }[] = [
  {
    key: 'mode',
    name: 'Brightness',
    items: [
      ['light', 'Light'],
      ['dark', 'Dark'],
    ],
  },
  { key: 'scale', name: 'Text size', items: ['0.85', '1', '1.2', '1.4'].map((of) => [of, of]) },
  { key: 'shape', name: 'Corners', items: SHAPES.map(({ key, label }) => [key, label]) },
  { key: 'font', name: 'Fonts', items: FONT_OPTIONS.map(({ key, label }) => [key, label]) },
  { key: 'preset', name: 'Colours', items: PRESETS.map(({ id, name }) => [id, name]) },
];

function lookOfAddress(): Look {
  const asked = new URLSearchParams(globalThis.location?.search);
  const first = { ...FIRST, preset: PRESETS[0]?.id ?? '' };
  const keys = Object.keys(first) as (keyof Look)[];
  return Object.fromEntries(keys.map((key) => [key, asked.get(key) ?? first[key]])) as Look;
}

const styles = StyleSheet.create({
  whole: { flex: 1 },
  page: { gap: 28 },
  looks: { gap: 12 },
  groups: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 32, rowGap: 36 },
});
