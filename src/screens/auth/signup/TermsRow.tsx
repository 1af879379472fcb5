import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { asText } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { stylesFor } from '@/theme/current';
import { CheckRow } from '@/ui/fields';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { inTheNameOf, PRIVACY, TERMS } from './legal';
import { LegalDialog } from './LegalDialog';

interface TermsRowProps {
  accepted: boolean;
  onChange: (accepted: boolean) => void;
  /** In whose name the texts are. */
  house: string;
  theme: AppTheme;
}

/** The box to tick, and the two texts that it is about. */
export function TermsRow({ accepted, onChange, house, theme }: TermsRowProps) {
  const own = useConfig().moduleConfig('signup');
  const styles = stylesFor(theme, makeStyles);
  const [read, setRead] = useState({ title: '', text: '' });
  const close = () => setRead({ ...read, text: '' });
  const link = (title: string, text: string) => (
    <Touchable
      accessibilityRole="link"
      hitSlop={{ top: 10, bottom: 10 }}
      onPress={() => setRead({ title, text })}
    >
      <Text style={styles.link}>{title}</Text>
    </Touchable>
  );
  return (
    <>
      <CheckRow
        theme={theme}
        checked={accepted}
        onChange={onChange}
        label="I agree to the Terms & Conditions and Privacy Policy"
      >
        <View style={styles.sentence}>
          <Text style={styles.text}>I agree to the</Text>
          {link('Terms & Conditions', asText(own.terms_content) || inTheNameOf(house, TERMS))}
          <Text style={styles.text}>and</Text>
          {link('Privacy Policy', asText(own.privacy_content) || inTheNameOf(house, PRIVACY))}
        </View>
      </CheckRow>
      <LegalDialog
        {...read}
        theme={theme}
        onClose={close}
        onAgree={() => {
          onChange(true);
          close();
        }}
      />
    </>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    sentence: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', columnGap: 4, marginLeft: 10 },
    text: { color: t.sub, fontSize: 13, lineHeight: 24 },
    link: {
      color: t.gold,
      fontSize: 13,
      lineHeight: 24,
      fontWeight: '700',
      textDecorationLine: 'underline',
    },
  });
