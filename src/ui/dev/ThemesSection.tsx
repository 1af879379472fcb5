/*
 * Shows what the theme builder produces: a sample card for every preset in both modes, then lists
 * of named token values with colour swatches. The preset cards are styled from themes built here,
 * while the rest of the section follows the current theme. Token lists come from flattening a
 * theme or palette object into dotted names, and a list can leave out the names that the current
 * theme already has.
 */
import { Fragment } from 'react';
import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import { PRESETS } from '@/theme/appearance';
import { buildTheme, type AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ERP } from '@/theme/erpPalette';
import { OB } from '@/theme/onboardingPalette';

import { SectionTitle } from '../layout/Card';
import { HStack } from '../layout/HStack';
import { Text } from '../Text';
import { View } from '../View';

/** Every preset, light and dark, and the current theme's tokens by name. */
export function ThemesSection() {
  const theme = useTheme();
  // Light and dark of one preset end up next to each other, in the order of PRESETS: with presets
  // A and B the list is A light, A dark, B light, B dark. The cards rely on this order to show the
  // modes side by side.
  const themes = PRESETS.flatMap(({ id }) =>
    ['light', 'dark'].map((mode) => buildTheme({ theme: { preset: id, mode } })),
  );
  return (
    <>
      <View style={layout.group}>
        <SectionTitle title="Presets" />
        <HStack wrap gap={8} align="stretch">
          {themes.map((presetTheme) => (
            <Preset key={presetTheme.presetId + presetTheme.mode} theme={presetTheme} />
          ))}
        </HStack>
      </View>
      <Tokens title="Theme" record={theme} />
      {/* These palettes are mutated in place, so the key forces a remount. */}
      <Fragment key={theme.presetId + theme.mode}>
        <Tokens title="Accent" record={ACC} />
        <Tokens title="Staff palette" record={ERP} omit={theme} />
        <Tokens title="Onboarding palette" record={OB} omit={theme} />
      </Fragment>
    </>
  );
}

function Preset({ theme }: { theme: AppTheme }) {
  // The factory is called directly with the theme from the props, because useStyles(makeStyles) as
  // used in Tokens is given no theme. A card thus keeps its preset's colours whatever theme is
  // current.
  const styles = makePresetStyles(theme);
  // The order in the array below has to match the sample words: success is "Ready", warning "Due",
  // error "Late" and info "New".
  const { success, warning, error, info } = theme.status;
  return (
    <View style={styles.preset}>
      <Text style={styles.name}>{theme.presetName}</Text>
      <View style={styles.card}>
        <Text style={styles.sub}>Solitaire ring, 18K</Text>
        <Text style={styles.faint}>Certificate and weight</Text>
        <HStack wrap gap={8} align="stretch">
          <Text style={[styles.label, styles.button]}>Reserve</Text>
          <Text style={[styles.label, styles.pressed]}>Pressed</Text>
          <Text style={[styles.label, styles.disabled]}>Disabled</Text>
        </HStack>
      </View>
      <HStack wrap gap={8} align="stretch">
        {[success, warning, error, info].map(({ text, bg }, i) => (
          <Text key={i} style={[styles.label, { color: text, backgroundColor: bg }]}>
            {['Ready', 'Due', 'Late', 'New'][i]}
          </Text>
        ))}
      </HStack>
      <View style={styles.chart}>
        {theme.chart.map((colour, i) => (
          <View key={i} style={{ flex: 1, backgroundColor: colour }} />
        ))}
      </View>
    </View>
  );
}

type Token = [name: string, value: string | number | boolean];

/** Flattens nested objects into dotted names. */
function tokensOf(record: object, prefix = ''): Token[] {
  // Arrays are objects too, so their items get index names: the first chart colour becomes
  // "chart.0". The prefix grows with each level, as in "status.success.text". Null, undefined and
  // functions give an empty array, which flatMap drops. The record must not contain itself, or the
  // recursion would not end.
  return Object.entries(record).flatMap(([name, value]: [string, unknown]) => {
    if (typeof value === 'object' && value) return tokensOf(value, `${prefix}${name}.`);
    const isPrimitive = ['string', 'number', 'boolean'].includes(typeof value);
    return isPrimitive ? [[prefix + name, value] as Token] : [];
  });
}

function Tokens(props: { title: string; record: object; omit?: object }) {
  const { title, record, omit = {} } = props;
  const styles = useStyles(makeStyles);
  // Only the first part of the name is compared, and never the value. If omit has its own
  // "status", then "status.success.text" and everything else under "status" is left out, even
  // where the colours differ. With the default empty object nothing is left out.
  const tokens = tokensOf(record).filter(([name]) => !Object.hasOwn(omit, name.split('.')[0]!));
  // A swatch is drawn for values that start with "#" or "rgb", which includes "rgba". Other
  // values, such as the number 14, show as text alone.
  return (
    <View style={layout.group}>
      <SectionTitle title={title} />
      <HStack wrap gap={8} align="stretch">
        {tokens.map(([name, value]) => (
          <View key={name} style={styles.token}>
            {/^(#|rgb)/.test(String(value)) ? (
              <View style={[styles.swatch, { backgroundColor: String(value) }]} />
            ) : null}
            <Text style={styles.text}>{`${name}\n${value}`}</Text>
          </View>
        ))}
      </HStack>
    </View>
  );
}

const layout = StyleSheet.create({
  group: { gap: 14 },
});

const makePresetStyles = (t: AppTheme) => {
  // Shared by the buttons and the status chips. Each of them adds only its colours, in a later
  // style of the array.
  const label = { fontSize: 12, lineHeight: 17, paddingVertical: 4, paddingHorizontal: 8 };
  return StyleSheet.create({
    preset: {
      // Four per row, so that a preset's two modes stay together.
      width: 300,
      gap: 8,
      padding: t.spacing.md,
      borderRadius: t.radii.md,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.bg,
    },
    card: {
      gap: 6,
      padding: t.spacing.md,
      borderRadius: t.radii.sm,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    name: { color: t.ink, fontSize: 15, fontWeight: '700' },
    sub: { color: t.sub, fontSize: 13 },
    faint: { color: t.faint, fontSize: 12 },
    label: { ...label, borderRadius: t.radii.sm, overflow: 'hidden' },
    button: { color: t.onPrimary, backgroundColor: t.button.normal },
    pressed: { color: t.onPrimary, backgroundColor: t.button.pressed },
    disabled: { color: t.button.onDisabled, backgroundColor: t.button.disabled },
    chart: { flexDirection: 'row', height: 8, borderRadius: 4, overflow: 'hidden' },
  });
};

/**
 * With a swatch, the text gets 196 - 34 - 8 = 154 px; without one it has the full 196, since it
 * takes up the remaining width.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    token: { width: 196, flexDirection: 'row', gap: 8 },
    swatch: { width: 34, height: 34, borderRadius: 8, borderWidth: 1, borderColor: t.line },
    text: { flex: 1, color: t.sub, fontSize: 11.5, lineHeight: 17 },
  });
