/** Design tokens, derived from a preset, a mode and an optional custom primary colour. */
import { presetOf } from './appearance';
import { contrastRatio, mix } from './colour';

const isHexColour = (value: unknown): value is string =>
  typeof value === 'string' && /^#[0-9a-f]{6}$/i.test(value);

/**
 * Inferred from the returned object, so a token added there is part of the type at once.
 */
export type AppearanceTokens = ReturnType<typeof appearanceTokens>;

/** A custom primary colour is used only if it has the form #rrggbb. */
export function appearanceTokens(presetId: unknown, mode = 'light', customPrimary?: unknown) {
  const preset = presetOf(presetId);
  const highContrast = preset.id === 'high-contrast';
  const base = isHexColour(customPrimary) ? customPrimary : preset.primary;
  // Any mode but 'dark' gets the light colours, though `mode` is returned as given.
  const dark = mode === 'dark';
  const pick = <T>(light: T, inDark: T) => (dark ? inDark : light);

  // The last argument of `mix` is the share of the second colour, so dark mode takes 45 % of the
  // base and 55 % white: #B45309 becomes #ddb290.
  const primary = pick(base, mix(base, '#FFFFFF', 0.55));
  // White is preferred wherever it reaches 4.5:1, even if black has more. Where it doesn't, black
  // does, since the two ratios multiply to 21.
  const onPrimary = contrastRatio(primary, '#FFFFFF') >= 4.5 ? '#FFFFFF' : '#000000';
  // False or a colour, so that `||` below falls through to the tinted colours outside the high
  // contrast preset.
  const plain = highContrast && pick('#FFFFFF', '#000000');
  // Tinted from `base`, not `primary`, so that the lightening for dark mode doesn't carry over to
  // the backgrounds.
  const bg = plain || pick(mix(base, '#FFFFFF', 0.97), mix(base, '#080B11', 0.93));
  const surface = plain || pick(mix(base, '#FFFFFF', 0.995), mix(base, '#151923', 0.95));
  const card = plain || pick(mix(base, '#FFFFFF', 0.99), mix(base, '#202532', 0.96));

  const strong = highContrast && pick('#111111', '#FFFFFF');
  const ink = pick('#111827', '#F8FAFC');
  const sub = strong || pick('#475569', '#CBD5E1');
  const line = strong || pick('#CBD5E1', '#526078');
  const disabledBg = pick('#E2E8F0', '#30394A');
  const success = pick('#166534', '#6EE7A0');
  const danger = pick('#B91C1C', '#FDA4AF');
  const warn = pick('#92400E', '#FDE68A');
  const info = pick('#1D4ED8', '#93C5FD');
  // The background is 90 % surface, so `surface` must be set first: #B91C1C over #fffefe gives
  // #f8e7e7.
  const state = (text: string) => ({ text, bg: mix(text, surface, 0.9) });

  // Several names share one value, such as `gold`, `accent` and `focus` for the primary colour;
  // changing one alone would separate what now matches. `goldSoft` and `fill` mix `primary` into
  // `surface`, so they keep a tint of it even in the high contrast preset's dark mode.
  return {
    presetId: preset.id,
    presetName: preset.name,
    mode,
    dark,
    primary,
    onPrimary,
    gold: primary,
    goldSoft: mix(primary, surface, 0.87),
    accent: primary,
    bg,
    surface,
    card,
    ink,
    sub,
    faint: pick('#58677C', '#ACB8CA'),
    line,
    fill: mix(primary, surface, 0.94),
    input: card,
    focus: primary,
    disabled: pick('#637084', '#8894A7'),
    disabledBg,
    divider: line,
    success,
    danger,
    warn,
    info,
    button: {
      normal: primary,
      // Shift away from the label's colour, so that contrast never drops.
      pressed: mix(primary, onPrimary === '#FFFFFF' ? '#000000' : '#FFFFFF', 0.14),
      loading: primary,
      disabled: disabledBg,
      onDisabled: pick('#475569', '#CBD5E1'),
    },
    navigation: { selected: primary, unselected: sub, background: surface },
    status: {
      success: state(success),
      error: state(danger),
      warning: state(warn),
      info: state(info),
    },
    chart: [primary, info, success, warn, danger, pick('#6D28D9', '#C4B5FD')],
    skeleton: mix(ink, surface, 0.91),
    shimmer: mix(ink, surface, 0.96),
    overlay: pick('rgba(15,23,42,0.48)', 'rgba(0,0,0,0.72)'),
    shadowColor: '#000000',
    statusBarStyle: pick<'dark' | 'light'>('dark', 'light'),
    navigationBar: surface,
    borderWidth: highContrast ? 2 : 1,
    spacing: { xs: 4, sm: 8, md: 12, lg: 16, xl: 24, xxl: 32 },
    radii: { sm: 8, md: 12, lg: 18, pill: 999 },
    sizing: { touch: 44, button: 48, input: 48, icon: 22 },
    typography: { caption: 12, body: 14, title: 20 },
    motion: { fast: 120, normal: 200 },
    elevation: {
      shadowColor: '#000000',
      shadowOpacity: pick(0.08, 0.2),
      shadowRadius: 8,
      shadowOffset: { width: 0, height: 3 },
      elevation: 2,
    },
  };
}
