/**
 * The ERP palette. Its initial colours depend on the persisted mode, so import this module only
 * after the entry point has set `__QV_THEME_MODE`.
 */
import { colourScheme } from '@/platform/appState';

import type { AppTheme } from './build';
import { channels } from './colour';
import { createThemedPalette } from './themedPalette';

/**
 * The position of a name is its column in `COLOURS`, so both must change together. 'light' must
 * stay first, because the accents build on column 0.
 */
const BASES = ['light', 'dark', 'midnight', 'gold', 'contrast'] as const;

/** One column for each of the bases, in their order. */
const COLOURS = {
  teal: ['#E07820', '#E07820', '#F08A2E', '#B8860B', '#C25500'],
  tealLite: ['#F2A55C', '#F2A55C', '#F2A55C', '#D4A017', '#E07820'],
  tealDeep: ['#A85A12', '#C9660F', '#C9660F', '#8B6508', '#8F3F00'],
  ink: ['#000000', '#F3F0EC', '#EDF1F7', '#241C0E', '#000000'],
  sub: ['#6B6B6B', '#A9A29A', '#9AA3B2', '#7A6B50', '#1F1F1F'],
  faint: ['#9B9B9B', '#7C766E', '#6C7686', '#A2946F', '#4A4A4A'],
  line: ['#E5E5E5', '#2B2925', '#232A36', '#E8DCC3', '#9A9A9A'],
  card: ['#ffffff', '#191713', '#141922', '#FFFDF6', '#FFFFFF'],
  bg: ['transparent', 'transparent', 'transparent', 'transparent', 'transparent'],
  surface: ['#FFFFFF', '#1D1B17', '#171D28', '#FFFDF6', '#FFFFFF'],
  fill: ['#F4F4F4', '#282520', '#202836', '#F5EEDC', '#EFEFEF'],
  chromeLite: ['#1E1B16', '#181510', '#161C28', '#2C1F0C', '#161616'],
  chromeDeep: ['#080706', '#050403', '#05080D', '#0D0903', '#000000'],
  chrome: ['#100F0D', '#0B0A08', '#0A0E15', '#1A1206', '#000000'],
  chromeLine: [
    'rgba(255,255,255,0.12)',
    'rgba(255,255,255,0.12)',
    'rgba(255,255,255,0.12)',
    'rgba(255,255,255,0.14)',
    'rgba(255,255,255,0.28)',
  ],
  onChrome: ['#FFFFFF', '#F3F0EC', '#EDF1F7', '#FFFDF6', '#FFFFFF'],
  onChromeSub: [
    'rgba(255,255,255,0.62)',
    'rgba(243,240,236,0.6)',
    'rgba(237,241,247,0.6)',
    'rgba(255,253,246,0.64)',
    'rgba(255,255,255,0.8)',
  ],
} as const;

/** The light colours with another accent. */
const ACCENTS = {
  emerald: { teal: '#0E8F5B', tealLite: '#34B77E', tealDeep: '#086B43' },
  royal: { teal: '#2456D6', tealLite: '#5B82E8', tealDeep: '#173FA3' },
  ruby: { teal: '#C2274B', tealLite: '#E05575', tealDeep: '#921B37' },
  violet: { teal: '#7C3AED', tealLite: '#A375F5', tealDeep: '#5B21B6' },
  ocean: { teal: '#0E7490', tealLite: '#22A3C4', tealDeep: '#0A5468' },
};

type Colours = Record<keyof typeof COLOURS, string>;
type Base = (typeof BASES)[number];
type Mode = Base | keyof typeof ACCENTS;

/** Once a theme has been applied, the palette also has all the theme's fields. */
export type ErpPalette = Colours &
  Partial<AppTheme> & { primaryDeep?: string; primaryLite?: string };

/**
 * 'midnight' takes column 2 unchanged. 'emerald' takes column 0 and then replaces `teal`,
 * `tealLite` and `tealDeep`, which is why the accent is spread last. For a base, `accent` is
 * undefined and spreading it adds nothing.
 */
function coloursOf(mode: Mode): Colours {
  const accent = mode in ACCENTS ? ACCENTS[mode as keyof typeof ACCENTS] : undefined;
  const column = accent ? 0 : BASES.indexOf(mode as Base);
  const colours = Object.entries(COLOURS).map(([name, shades]) => [name, shades[column]]);
  return { ...(Object.fromEntries(colours) as Colours), ...accent };
}

/**
 * Runs once, when the module loads. 'system' is resolved to the device's scheme at that moment,
 * and a missing or unknown mode gives 'light'.
 */
function readInitialMode(): Mode {
  try {
    const stored = (globalThis as { __QV_THEME_MODE?: unknown }).__QV_THEME_MODE;
    if (stored === 'system') return colourScheme() === 'dark' ? 'dark' : 'light';
    const modes: Mode[] = [...BASES, ...(Object.keys(ACCENTS) as Mode[])];
    return modes.find((mode) => mode === stored) ?? 'light';
  } catch {
    // An error here would otherwise make the import of this module fail.
    return 'light';
  }
}

const initialMode = readInitialMode();
/**
 * An import of this or of `IS_ERP_DARK` is a live binding and sees later changes, but a copy taken
 * at module level keeps the initial value. The type is string because a theme's mode replaces the
 * initial one.
 */
export let ERP_MODE: string = initialMode;
export let IS_ERP_DARK = initialMode === 'dark' || initialMode === 'midnight';
/**
 * The same object stays in use when the theme changes. Read its fields when they are needed, since
 * a colour copied at module level goes stale.
 */
export const ERP: ErpPalette = coloursOf(initialMode);

/** The accent implied by a legacy mode. */
export const ERP_PICKED_ACCENT = ['light', 'dark', 'midnight'].includes(initialMode)
  ? null
  : ERP.teal;

/**
 * Derives the palette's own names from a theme. All three teal shades become the theme's primary
 * colour, so once a theme is applied, a design can't rely on them being different. The chrome
 * colours likewise follow the theme's surfaces and text.
 */
const palette = createThemedPalette(ERP, (theme) => ({
  teal: theme.primary,
  tealLite: theme.primary,
  tealDeep: theme.primary,
  primaryDeep: theme.primary,
  primaryLite: theme.primary,
  chrome: theme.surface,
  chromeLite: theme.card,
  chromeDeep: theme.bg,
  chromeLine: theme.line,
  onChrome: theme.ink,
  onChromeSub: theme.sub,
}));
export const onErpThemeChange = palette.onChange;

/**
 * The mode and the dark flag are set first, so that code run by `applyTheme` already reads the new
 * values.
 */
export function setErpPalette(theme: AppTheme): void {
  ERP_MODE = theme.mode;
  IS_ERP_DARK = theme.dark;
  palette.applyTheme(theme);
}

/** Blends a colour over a background; returns an opaque colour. */
export function tint(colour: string, opacity = 0.08, background = ERP.surface): string {
  // The default background is evaluated on each call, so it follows the current theme. Both
  // colours must be hex strings: `channels` can't read the rgb() form that this function returns,
  // so don't pass a result back in.
  const base = channels(background || '#FFFFFF');
  // Black at 0.08 over white gives 255 × 0.92 = 234.6 for each channel, hence 'rgb(235, 235,
  // 235)'.
  const blend = channels(colour).map((value, i) =>
    Math.round(value * opacity + (base[i] ?? 0) * (1 - opacity)),
  );
  return `rgb(${blend.join(', ')})`;
}
