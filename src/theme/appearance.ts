/** The theme presets, and the user's persisted appearance preferences. */

export const PRESETS = (
  [
    ['QUENZA Signature', '#B45309', 'Jewellery'],
    ['Diamond Platinum', '#475569', 'Jewellery'],
    ['Sapphire Blue', '#1D4ED8', 'Jewellery'],
    ['Emerald Green', '#047857', 'Jewellery'],
    ['Royal Violet', '#6D28D9', 'Jewellery'],
    ['Rose Quartz', '#9D3858', 'Jewellery'],
    ['Champagne Gold', '#92620D', 'Jewellery'],
    ['Ocean Teal', '#0E7490', 'Nature'],
    ['Graphite Pro', '#374151', 'Professional'],
    ['Midnight Navy', '#1E3A8A', 'Professional'],
    ['Arctic Ice', '#03698F', 'Nature'],
    ['Sunset Coral', '#B94332', 'Nature'],
    ['Forest Sage', '#3F6B47', 'Nature'],
    ['Lavender Mist', '#7351A1', 'Nature'],
    ['Ruby Red', '#B91C1C', 'Jewellery'],
    ['Copper Bronze', '#984D24', 'Jewellery'],
    ['Monochrome Minimal', '#333333', 'Professional'],
    ['Pearl White', '#52616D', 'Professional'],
    ['Obsidian Luxe', '#5B496B', 'Professional'],
    ['Aurora Indigo', '#4338CA', 'Modern'],
    ['Sandstone Warm', '#856243', 'Nature'],
    ['Mint Fresh', '#087C67', 'Nature'],
    ['High Contrast', '#000000', 'Accessible'],
    ['Neon AI', '#126F60', 'Modern'],
  ] as const
).map(([name, primary, group]) => ({
  id: name.toLowerCase().replaceAll(' ', '-'),
  name,
  primary,
  group,
}));

type Preset = (typeof PRESETS)[number];
/**
 * Equals the id that `PRESETS` derives from its first name: 'QUENZA Signature' is lower-cased and
 * its space becomes a hyphen. `presetOf` falls back to the first entry, not to this constant, so
 * reordering the list would make the two disagree.
 */
export const DEFAULT_PRESET = 'quenza-signature';

/**
 * Accepts any value. The comparison is strict and case-sensitive, so null, a number or an unknown
 * id all give the first preset.
 */
export const presetOf = (id: unknown): Preset =>
  PRESETS.find((preset) => preset.id === id) ?? (PRESETS[0] as Preset);

export const resolvePresetId = (id: unknown) => presetOf(id).id;

type Brightness = 'light' | 'dark';

/** Per-device preferences. Unknown fields, such as those of later versions, are preserved. */
export interface AppearancePrefs {
  preset: string;
  mode: Brightness | 'system';
  /**
   * `normalizeAppearance` turns a missing or unknown value into null.
   */
  marketingScale: string | null;
  reducedEffects: boolean;
  /** Text scale; 1 is the default size. */
  scale: number;
  primary?: string | null;
  shape?: string | null;
  dock?: string | null;
  /**
   * Lets fields that this code doesn't know pass through the spread in `normalizeAppearance` and
   * back into storage.
   */
  [field: string]: unknown;
}

export const DEFAULT_APPEARANCE: AppearancePrefs = {
  preset: DEFAULT_PRESET,
  mode: 'light',
  marketingScale: 'compact',
  reducedEffects: false,
  scale: 1,
  shape: null,
  dock: null,
};

/** Migrates the modes of older versions to presets. */
const LEGACY_MODE_PRESETS = new Map<unknown, string>([
  ['emerald', 'emerald-green'],
  ['royal', 'sapphire-blue'],
  ['ruby', 'ruby-red'],
  ['violet', 'royal-violet'],
  ['ocean', 'ocean-teal'],
  ['midnight', 'midnight-navy'],
  ['gold', 'champagne-gold'],
  ['contrast', 'high-contrast'],
]);

const MODES = ['light', 'dark', 'system'] as const;
const MARKETING_SCALES = ['small', 'compact', 'normal', 'large'];

/**
 * Returns the matching allowed item, which narrows an unknown value to `T`, or undefined so that
 * the caller can add its own fallback with `??`.
 */
const oneOf = <T>(allowed: readonly T[], value: unknown) => allowed.find((item) => item === value);

/** Turns any persisted value into valid preferences. */
export function normalizeAppearance(value?: unknown): AppearancePrefs {
  // `typeof null` is also 'object', but spreading null gives an empty object. Arrays are excluded
  // because their indices would become fields.
  const stored: Record<string, unknown> =
    typeof value === 'object' && !Array.isArray(value) ? { ...value } : {};
  // The raw mode decides two fields: `{ mode: 'midnight' }` gives the preset 'midnight-navy' and
  // the mode 'dark', while 'emerald' gives 'emerald-green' and 'light'. A stored preset wins over
  // the one implied by the mode. The scale is clamped, so 3 becomes 1.4 and 0.5 becomes 0.85; 0
  // and non-numbers become 1.
  const { mode, scale } = stored;
  return {
    ...stored,
    marketingScale: oneOf(MARKETING_SCALES, stored.marketingScale) ?? null,
    preset: resolvePresetId(stored.preset || LEGACY_MODE_PRESETS.get(mode)),
    mode: oneOf(MODES, mode) ?? (mode === 'midnight' ? 'dark' : 'light'),
    reducedEffects: stored.reducedEffects === true,
    scale: Math.min(1.4, Math.max(0.85, Number(scale) || 1)),
  };
}

/**
 * Only 'system' consults the device. A missing or unknown scheme counts as light.
 */
export function resolveBrightness(mode: unknown, deviceScheme?: string | null): Brightness {
  return (mode === 'system' ? deviceScheme : mode) === 'dark' ? 'dark' : 'light';
}

interface KeyValueStore {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, text: string): Promise<void>;
}

const STORAGE_KEY = 'qv_theme';

/** Persists the preferences. Saves are serialized, each merged into the previous result. */
export function createAppearanceStorage(
  store: KeyValueStore,
  onChange: (prefs: AppearancePrefs) => void = () => {},
) {
  // Holds the defaults until `hydrate` has finished. A save merges into this value and not into
  // what is stored, so await `hydrate` before the first save.
  let current = normalizeAppearance();
  let storedMode: string | null = null;
  // The tail of the save queue. It never rejects.
  let lastSave: Promise<unknown> = Promise.resolve();

  // Updates `current` before notifying, so a listener that calls `get` sees the new preferences.
  const apply = (prefs: AppearancePrefs) => {
    current = prefs;
    onChange(prefs);
    return prefs;
  };

  // A missing entry, unreadable JSON or a failing store all give the defaults, so none of them
  // makes `hydrate` reject.
  const read = async () => {
    try {
      const stored = JSON.parse((await store.getItem(STORAGE_KEY)) ?? 'null') as {
        mode?: unknown;
      } | null;
      // Kept before normalizing, which replaces the modes of older versions. Saving doesn't update
      // it.
      if (typeof stored?.mode === 'string') storedMode = stored.mode;
      return normalizeAppearance(stored);
    } catch {
      return normalizeAppearance();
    }
  };

  return {
    get: () => current,
    /** The mode as it was read, which may be one of an older version. */
    storedMode: () => storedMode,
    hydrate: async () => apply(await read()),
    save(patch: Partial<AppearancePrefs>): Promise<AppearancePrefs> {
      // The merge waits for the previous save, so it starts from that save's result. Saving a mode
      // and then a scale without awaiting the first call therefore stores both.
      const saved = lastSave.then(async () => {
        const next = normalizeAppearance({ ...current, ...patch });
        // Written before it is applied: if the write fails, `current` stays as it was and
        // `onChange` isn't called.
        await store.setItem(STORAGE_KEY, JSON.stringify(next));
        return apply(next);
      });
      // Only the queue swallows the error, so that later saves still run. The caller's promise
      // still rejects.
      lastSave = saved.catch(() => {});
      return saved;
    },
  };
}
