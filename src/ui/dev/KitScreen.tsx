/*
 * Puts the sections on one screen under a row of switches for brightness, text size, corners,
 * fonts and colours. The switches' values live in a single object of strings, which starts from
 * the URL and is replaced whole at each choice. From there they take two routes: an effect builds
 * a theme and hands it to the theme setters, while scale, shape and fonts go down through
 * `DisplayPrefsOverride` during render. Choices are not written back to the URL, so a reload
 * returns to what the address says.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { setAccentPalette } from '@/theme/accent';
import { PRESETS } from '@/theme/appearance';
import { buildTheme, setAppearanceTheme } from '@/theme/build';
import { setErpPalette } from '@/theme/erpPalette';
import { FONT_OPTIONS, resolvePreset } from '@/theme/fonts';
import { setOnboardingPalette } from '@/theme/onboardingPalette';
import { setGlobalShape, SHAPES } from '@/theme/shape';

import { AuthSection } from './AuthSection';
import { BasicsSection } from './BasicsSection';
import { FormSection } from './FormSection';
import { State } from './Group';
import { ListSection } from './ListSection';
import { ScreenSection } from './ScreenSection';
import { ThemesSection } from './ThemesSection';
import { ValuesSection } from './ValuesSection';
import { DisplayPrefsOverride } from '../displayPrefs';
import { Chips, type ChipItem } from '../forms/Chip';
import { Screen } from '../layout/Screen';
import { ToastHost } from '../overlays/Toast';
import { View } from '../View';

/** All building blocks in all their states: `?dev=kit`, optionally with `&mode=dark&scale=1.4`. */
export function KitScreen() {
  // The function itself is passed, not its result, so the URL is read for the initial state and
  // not at every render.
  const [options, setOptions] = useState(optionsFromUrl);
  const fonts = resolvePreset(options.font);
  // Runs after the render has been committed, since the setters change state outside this
  // component. The setters all get their colours from the same `theme`, which keeps the palettes
  // in step.
  useEffect(() => {
    const { preset, mode, font } = options;
    const theme = buildTheme({ theme: { preset, mode }, settings: { font_preset: font } });
    setAccentPalette(theme.primary);
    setErpPalette(theme);
    setOnboardingPalette(theme);
    setAppearanceTheme(theme);
  }, [options]);

  // `setGlobalShape` is called while rendering because its result is needed for the `shape` prop.
  // The shape is also the key of `Screen`: a new one remounts everything below, so sections pick
  // up the new corners but lose their local state, such as typed text.
  return (
    <DisplayPrefsOverride
      scale={Number(options.scale)}
      shape={setGlobalShape(options.shape)}
      bodyFont={fonts.body}
      boldFont={fonts.bodyBold}
    >
      <View role="main" style={styles.root}>
        <Screen key={options.shape} title="Building blocks" width={1280} style={styles.content}>
          <View style={styles.switches}>
            {SWITCHES.map(({ key, name, items }) => (
              <State key={key} name={name}>
                <Chips
                  items={items}
                  value={options[key]}
                  onChange={(value) => setOptions({ ...options, [key]: value })}
                />
              </State>
            ))}
          </View>
          <View style={styles.groups}>
            <FormSection />
            <ValuesSection />
            <ScreenSection />
            <AuthSection />
            <ListSection />
          </View>
          <BasicsSection />
          <ThemesSection />
        </Screen>
        <ToastHost />
      </View>
    </DisplayPrefsOverride>
  );
}

/**
 * Strings throughout, because both the URL and the chips deal in text; `scale` becomes a number
 * just where it is passed on. `preset` is replaced by the first of `PRESETS` in `optionsFromUrl`.
 */
const DEFAULTS = { mode: 'light', scale: '1', shape: 'default', font: 'default', preset: '' };
type KitOptions = typeof DEFAULTS;

/**
 * One row of chips per entry. `key` names the option it changes, so a new switch also needs an
 * entry in `DEFAULTS`, which makes it readable from the URL too.
 */
const SWITCHES: { key: keyof KitOptions; name: string; items: ChipItem[] }[] = [
  {
    key: 'mode',
    name: 'Brightness',
    items: [
      ['light', 'Light'],
      ['dark', 'Dark'],
    ],
  },
  {
    key: 'scale',
    name: 'Text size',
    items: ['0.85', '1', '1.2', '1.4'].map((scale) => [scale, scale]),
  },
  { key: 'shape', name: 'Corners', items: SHAPES.map(({ key, label }) => [key, label]) },
  { key: 'font', name: 'Fonts', items: FONT_OPTIONS.map(({ key, label }) => [key, label]) },
  { key: 'preset', name: 'Colours', items: PRESETS.map(({ id, name }) => [id, name]) },
];

/**
 * Takes the known keys alone, so `dev` is ignored. `?dev=kit&mode=dark&scale=1.4` gives mode
 * 'dark' and scale '1.4', with defaults for the rest. Without a `location` the query is empty and
 * all defaults apply. The cast does not check values against the chips.
 */
function optionsFromUrl(): KitOptions {
  const query = new URLSearchParams(globalThis.location?.search);
  const defaults = { ...DEFAULTS, preset: PRESETS[0]?.id ?? '' };
  const keys = Object.keys(defaults) as (keyof KitOptions)[];
  return Object.fromEntries(
    keys.map((key) => [key, query.get(key) ?? defaults[key]]),
  ) as KitOptions;
}

/**
 * Groups with a basis of 320 wrap by the room they find: in a row 1280 wide, three need 3 × 320 +
 * 2 × 32 = 1024, while four would need 1376.
 */
const styles = StyleSheet.create({
  root: { flex: 1 },
  content: { gap: 28 },
  switches: { gap: 12 },
  groups: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 32, rowGap: 36 },
});
