import { useState, type ComponentType } from 'react';
import { StyleSheet, type TextStyle } from 'react-native';

import { useConfig } from '@/context/app';
import { asText } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { stylesFor } from '@/theme/current';
import { useActionPress } from '@/ui/buttons/useActionPress';
import { CheckRow } from '@/ui/forms/Field';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { LegalDialogProps } from './legal/LegalDialog';

interface TermsRowProps {
  accepted: boolean;
  onChange: (accepted: boolean) => void;
  /** In whose name the texts are. */
  house: string;
  theme: AppTheme;
}

interface Opened {
  Dialog: ComponentType<LegalDialogProps>;
  title: string;
  text: string;
}

/** The box to tick, and the two texts that it is about, which are fetched to be read. */
export function TermsRow({ accepted, onChange, house, theme }: TermsRowProps) {
  const own = useConfig().moduleConfig('signup');
  const styles = stylesFor(theme, makeStyles);
  const [opened, setOpened] = useState<Opened | null>(null);
  const [visible, setVisible] = useState(false);

  const read = async (title: string, which: 'TERMS' | 'PRIVACY', sent: unknown) => {
    const [{ LegalDialog }, { legalText }] = await Promise.all([
      import('./legal/LegalDialog'),
      import('./legal/legalText'),
    ]);
    const text = asText(sent) || (await legalText(which, house));
    setOpened({ Dialog: LegalDialog, title, text });
    setVisible(true);
  };
  const close = () => setVisible(false);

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
          <TextToRead
            title="Terms & Conditions"
            onOpen={(title) => read(title, 'TERMS', own.terms_content)}
            style={styles.link}
          />
          <Text style={styles.text}>and</Text>
          <TextToRead
            title="Privacy Policy"
            onOpen={(title) => read(title, 'PRIVACY', own.privacy_content)}
            style={styles.link}
          />
        </View>
      </CheckRow>
      {opened && (
        <opened.Dialog
          visible={visible}
          title={opened.title}
          text={opened.text}
          theme={theme}
          onClose={close}
          onAgree={() => {
            onChange(true);
            close();
          }}
        />
      )}
    </>
  );
}

interface TextToReadProps {
  title: string;
  onOpen: (title: string) => Promise<void>;
  style: TextStyle;
}

function TextToRead({ title, onOpen, style }: TextToReadProps) {
  const { press } = useActionPress(() => onOpen(title));
  return (
    <Touchable accessibilityRole="link" hitSlop={{ top: 10, bottom: 10 }} onPress={press}>
      <Text style={style}>{title}</Text>
    </Touchable>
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
