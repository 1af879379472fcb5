/*
 * Shows on one screen whether the icon fonts loaded and whether their glyphs can be drawn. The
 * upper rows print the load status from the shared font store and two code points from the bundled
 * glyph maps. The samples then draw the same icons twice, through the Icon component and as raw
 * characters in the named font, so comparing the two rows separates a component problem from a
 * font problem.
 */
import ionicons from '@assets/icons/Ionicons.json';
import material from '@assets/icons/MaterialCommunityIcons.json';
import { Platform, ScrollView, StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { iconFontStatus } from '../fonts';

/**
 * These code points come from the glyph maps, not from the fonts, so they can be present while the
 * font itself failed to load.
 */
const HOME = ionicons.home;
const GEM = material['diamond-stone'];

/** Diagnoses missing icon fonts on a device: `?dev=fonts`. */
export function FontDebug({ onClose = openApp }: { onClose?: () => void }) {
  // Subscribes to the font status, so the rows update if a font finishes loading while the screen
  // is open.
  const { loaded, error, fallbackLoaded, fallbackError } = useStore(iconFontStatus);
  return (
    <ScrollView role="main" style={styles.screen} contentContainerStyle={styles.content}>
      <Text role="heading" style={styles.title}>
        Font / Icon Debug
      </Text>
      <Check label="Platform" value={`${Platform.OS} v${Platform.Version ?? ''}`} passes />
      <Check label="Bundled fonts loaded" value={String(loaded)} passes={loaded} />
      <Check label="Bundled font error" value={errorText(error)} passes={!error} />
      <Check label="CDN fonts loaded" value={String(fallbackLoaded)} passes={fallbackLoaded} />
      <Check label="CDN font error" value={fallbackError || 'none'} passes={!fallbackError} />
      <Check label="Ionicons glyphMap.home" value={String(HOME ?? 'n/a')} passes={!!HOME} />
      <Check label="MCI glyphMap.diamond-stone" value={String(GEM ?? 'n/a')} passes={!!GEM} />

      <Text style={styles.heading}>A) Icon components (should show icons):</Text>
      <View style={styles.samples}>
        <Sample name="Ion home">
          <Icon name="home" size={42} color={INK} />
        </Sample>
        <Sample name="Ion heart">
          <Icon name="heart" size={42} color={INK} />
        </Sample>
        <Sample name="MCI gem">
          <Icon set="material" name="diamond-stone" size={42} color={INK} />
        </Sample>
      </View>
      <Text style={styles.heading}>B) Raw glyph via fontFamily (font-only test):</Text>
      <View style={styles.samples}>
        <Sample name="Ion raw">
          <Text style={[styles.glyph, { fontFamily: 'Ionicons' }]}>{glyph(HOME)}</Text>
        </Sample>
        <Sample name="MCI raw">
          <Text style={[styles.glyph, { fontFamily: 'MaterialCommunityIcons' }]}>{glyph(GEM)}</Text>
        </Sample>
      </View>
      <Text style={styles.legend}>A shows + B shows → icons WORK.</Text>
      <Text style={styles.legend}>A blank, B shows → icon-component issue.</Text>
      <Text style={styles.legend}>Both blank → font not applied.</Text>
      <Text style={styles.legend}>📸 Send a screenshot of this whole screen.</Text>
      <Touchable onPress={onClose} style={styles.button}>
        <Text style={styles.buttonText}>Continue to App →</Text>
      </Touchable>
    </ScrollView>
  );
}

/**
 * Loads the root address without the dev parameter, so the app starts on its normal screen. As the
 * default of onClose it is only read when FontDebug renders, by which time this constant is set.
 */
const openApp = () => globalThis.location.assign('/');
/**
 * Null and undefined read as "none", an Error gives its message, and other values are turned into
 * text.
 */
const errorText = (error: unknown) =>
  error instanceof Error ? error.message : String(error ?? 'none');
/**
 * A missing code shows "?" instead of throwing. fromCodePoint also handles icons above 0xFFFF,
 * such as 0xF0001, which fromCharCode would cut down to a different character.
 */
const glyph = (code?: number) => (code ? String.fromCodePoint(code) : '?');

/**
 * The caller decides what passes means, and it only sets the colour: an error row passes when
 * there is no error, and the platform row is informational and stays green.
 */
function Check({ label, value, passes }: { label: string; value: string; passes: boolean }) {
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <Text style={[styles.value, { color: passes ? '#16a34a' : '#dc2626' }]}>{value}</Text>
    </View>
  );
}

const Sample = ({ name, children }: { name: string; children: React.ReactNode }) => (
  <View style={styles.sample}>
    {children}
    <Text style={styles.caption}>{name}</Text>
  </View>
);

/**
 * Must stay above the styles, which read it as soon as the module loads. The fixed dark ink and
 * white background keep the page readable without the app theme.
 */
const INK = '#1f2937';
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#ffffff' },
  content: { gap: 8, paddingVertical: 40, paddingHorizontal: 20 },
  title: { marginBottom: 8, fontSize: 22, fontWeight: '800', color: INK },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 16 },
  label: { fontSize: 14, color: INK },
  value: { flexShrink: 1, fontSize: 14, fontWeight: '700' },
  heading: { marginTop: 16, fontSize: 15, fontWeight: '700', color: INK },
  samples: { flexDirection: 'row', gap: 28 },
  sample: { alignItems: 'center', gap: 4 },
  glyph: { fontSize: 42, lineHeight: 46, color: INK },
  caption: { fontSize: 12, color: INK },
  legend: { fontSize: 13, color: INK },
  button: {
    minHeight: 48,
    marginTop: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: INK,
  },
  buttonText: { fontSize: 15, fontWeight: '700', color: '#ffffff' },
});
