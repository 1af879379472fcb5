/*
 * Shows the current language in a pill that opens a sheet of radio rows. The language lives in the
 * app's context: `lang` decides the pill's text and the checked row, and a choice goes back
 * through `setLanguage`. The only state kept here is whether the sheet is open.
 */
import { useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useLanguage } from '@/context/app';
import { LANGS } from '@/i18n/languages';
import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { legible } from '@/theme/readableOn';

import { Icon } from '../Icon';
import { HStack } from '../layout/HStack';
import { Sheet } from '../overlays/Sheet';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

/**
 * Without `abbr` the pill shows the language code in capitals, and without `flag` it leaves the
 * flag out.
 */
interface Language {
  code: string;
  name: string;
  abbr?: string;
  flag?: string;
}
/**
 * Typed as `Language` so that `abbr` and `flag` can be read from an entry whether or not it has
 * them.
 */
const LANGUAGES: readonly Language[] = LANGS;

interface LanguageSwitchProps {
  /**
   * Colours the pill's globe and the selected row's text and checkmark. With `dark` set, neither
   * uses it.
   */
  tint?: string;
  /** For use on a dark background. */
  dark?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A pill that shows the current language and opens a picker; works before sign-in too. */
export function LanguageSwitch({ tint = '#E07820', dark = false, style }: LanguageSwitchProps) {
  const { lang, setLanguage } = useLanguage();
  // The same theme goes to the sheet and colours the names in it, so that the text suits its
  // background.
  const theme = lightCardTheme(useTheme());
  const [open, setOpen] = useState(false);
  // Falls back to the first language when `lang` matches no entry. No row is checked then, because
  // the rows compare their code with `lang` itself.
  const current: Language = LANGUAGES.find(({ code }) => code === lang) ?? LANGS[0];
  const textColor = dark ? '#e8edf5' : '#475569';
  // The sheet is always light, whatever the pill's background.
  const selectedColor = legible(dark ? theme.primary : tint, SELECTED_BACKGROUND);

  // Closes the sheet without waiting for the language to change; `void` discards what
  // `setLanguage` returns. Pressing the current language takes the same path.
  const select = (code: string) => {
    setOpen(false);
    void setLanguage(code);
  };
  return (
    <View style={[styles.container, style]}>
      <Touchable
        accessibilityLabel={`Language: ${current.name}`}
        activeOpacity={0.85}
        onPress={() => setOpen(true)}
        style={styles.touchable}
      >
        <HStack gap={5} style={[styles.pill, dark ? styles.onDark : styles.onLight]}>
          <Icon name="globe-outline" size={14} color={dark ? '#ffffff' : tint} />
          {current.flag ? (
            <Text translate={false} style={styles.flag}>
              {current.flag}
            </Text>
          ) : null}
          <Text translate={false} style={[styles.code, { color: textColor }]}>
            {current.abbr ?? lang.toUpperCase()}
          </Text>
          <Icon name="chevron-down" size={12} color={textColor} />
        </HStack>
      </Touchable>
      <Sheet theme={theme} visible={open} title="Select Language" onClose={() => setOpen(false)}>
        <View accessibilityRole="radiogroup" accessibilityLabel="Select Language">
          {LANGUAGES.map(({ code, name, flag }) => {
            const selected = code === lang;
            // The selected row differs in background, text colour, weight and checkmark, so it can
            // be told apart without relying on colour.
            return (
              <Touchable
                key={code}
                accessibilityRole="radio"
                accessibilityLabel={name}
                accessibilityState={{ checked: selected }}
                onPress={() => select(code)}
                style={[styles.row, selected && { backgroundColor: SELECTED_BACKGROUND }]}
              >
                <Text translate={false} style={styles.rowFlag}>
                  {flag}
                </Text>
                <Text
                  // Users must be able to find their language without reading the current one.
                  translate={false}
                  style={[
                    styles.name,
                    { color: selected ? selectedColor : theme.ink },
                    selected && styles.selected,
                  ]}
                >
                  {name}
                </Text>
                {selected ? <Icon name="checkmark-circle" size={18} color={selectedColor} /> : null}
              </Touchable>
            );
          })}
        </View>
      </Sheet>
    </View>
  );
}

/**
 * Serves as the selected row's background and as the colour that `legible` fits the text to, so
 * the two stay in step. It can be declared below the component because it is read only on render,
 * after the module has loaded.
 */
const SELECTED_BACKGROUND = '#faf5ec';

/**
 * `touchable` is at least 48 high while the pill inside keeps its own smaller height, so the space
 * above and below the pill takes presses too. The radius of 999 is far more than half the pill's
 * height, which makes its ends fully round.
 */
const styles = StyleSheet.create({
  container: { alignSelf: 'flex-end' },
  touchable: { minHeight: 48, justifyContent: 'center' },
  pill: {
    paddingHorizontal: 11,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 999,
  },
  onDark: { borderColor: 'rgba(255,255,255,0.22)', backgroundColor: 'rgba(255,255,255,0.10)' },
  onLight: { borderColor: 'rgba(0,0,0,0.12)', backgroundColor: 'rgba(255,255,255,0.78)' },
  flag: { fontSize: 13 },
  code: { fontSize: 11.5, fontWeight: '800' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    paddingHorizontal: 12,
    borderRadius: 12,
  },
  rowFlag: { fontSize: 20 },
  name: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '600' },
  selected: { fontWeight: '800' },
});
