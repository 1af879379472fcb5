import { useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useLanguage } from '@/context/app';
import { LANGS } from '@/i18n/languages';
import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { legible } from '@/theme/readableOn';

import { Icon } from '../Icon';
import { Sheet } from '../overlays/Sheet';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface Language {
  code: string;
  name: string;
  abbr?: string;
  flag?: string;
}
const LANGUAGES: readonly Language[] = LANGS;

interface LanguageSwitchProps {
  tint?: string;
  /** The pill sits on a dark ground. */
  dark?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The current language, to be changed at any time, also before signing in. */
export function LanguageSwitch({ tint = '#E07820', dark = false, style }: LanguageSwitchProps) {
  const { lang, setLanguage } = useLanguage();
  const theme = lightCardTheme(useTheme());
  const [open, setOpen] = useState(false);
  const current: Language = LANGUAGES.find(({ code }) => code === lang) ?? LANGS[0];
  const ink = dark ? '#e8edf5' : '#475569';
  // The sheet is light whatever the pill lies on.
  const chosenInk = legible(dark ? theme.primary : tint, CHOSEN_GROUND);

  const choose = (code: string) => {
    setOpen(false);
    void setLanguage(code);
  };
  return (
    <View style={[styles.place, style]}>
      <Touchable
        accessibilityLabel={`Language: ${current.name}`}
        activeOpacity={0.85}
        onPress={() => setOpen(true)}
        style={styles.press}
      >
        <View style={[styles.pill, dark ? styles.onDark : styles.onLight]}>
          <Icon name="globe-outline" size={14} color={dark ? '#ffffff' : tint} />
          {current.flag ? (
            <Text translate={false} style={styles.flag}>
              {current.flag}
            </Text>
          ) : null}
          <Text translate={false} style={[styles.code, { color: ink }]}>
            {current.abbr ?? lang.toUpperCase()}
          </Text>
          <Icon name="chevron-down" size={12} color={ink} />
        </View>
      </Touchable>
      <Sheet theme={theme} visible={open} title="Select Language" onClose={() => setOpen(false)}>
        <View accessibilityRole="radiogroup" accessibilityLabel="Select Language">
          {LANGUAGES.map(({ code, name, flag }) => {
            const chosen = code === lang;
            return (
              <Touchable
                key={code}
                accessibilityRole="radio"
                accessibilityLabel={name}
                accessibilityState={{ checked: chosen }}
                onPress={() => choose(code)}
                style={[styles.row, chosen && { backgroundColor: CHOSEN_GROUND }]}
              >
                <Text translate={false} style={styles.rowFlag}>
                  {flag}
                </Text>
                <Text
                  // Whoever can't read the language in use still finds their own.
                  translate={false}
                  style={[
                    styles.name,
                    { color: chosen ? chosenInk : theme.ink },
                    chosen && styles.chosen,
                  ]}
                >
                  {name}
                </Text>
                {chosen ? <Icon name="checkmark-circle" size={18} color={chosenInk} /> : null}
              </Touchable>
            );
          })}
        </View>
      </Sheet>
    </View>
  );
}

const CHOSEN_GROUND = '#faf5ec';

const styles = StyleSheet.create({
  place: { alignSelf: 'flex-end' },
  press: { minHeight: 48, justifyContent: 'center' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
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
  chosen: { fontWeight: '800' },
});
