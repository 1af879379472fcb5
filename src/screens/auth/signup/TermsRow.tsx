/*
 * Lets the user tick consent and read the terms or the privacy policy first. A link loads the
 * dialog and the text code on demand, takes the server's text or the built-in one, and then shows
 * the dialog. The tick itself belongs to the parent: both the checkbox and the dialog's agree
 * button report through onChange.
 */
import { useState, type ComponentType } from 'react';
import { StyleSheet, type TextStyle } from 'react-native';

import { useConfig } from '@/context/app';
import { asText } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { stylesFor } from '@/theme/current';
import { useActionPress } from '@/ui/buttons/useActionPress';
import { CheckRow } from '@/ui/forms/Field';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import type { LegalDialogProps } from './legal/LegalDialog';

interface TermsRowProps {
  accepted: boolean;
  onChange: (accepted: boolean) => void;
  firmName: string;
  theme: AppTheme;
}

interface OpenDocument {
  Dialog: ComponentType<LegalDialogProps>;
  title: string;
  text: string;
}

/** The consent checkbox, with links to the two lazily loaded legal texts. */
export function TermsRow({ accepted, onChange, firmName, theme }: TermsRowProps) {
  const options = useConfig().moduleConfig('signup');
  const styles = stylesFor(theme, makeStyles);
  // Kept apart from visible: closing only clears visible, so the dialog stays mounted with its
  // title and text while it closes.
  const [opened, setOpened] = useState<OpenDocument | null>(null);
  const [visible, setVisible] = useState(false);

  const openDocument = async (title: string, kind: 'TERMS' | 'PRIVACY', serverText: unknown) => {
    // Both modules load in parallel, and no state changes until the text is ready, so the dialog
    // never opens empty while loading.
    const [{ LegalDialog }, { legalText }] = await Promise.all([
      import('./legal/LegalDialog'),
      import('./legal/legalText'),
    ]);
    // A non-empty server text is shown as it came. Only the built-in text has the firm's name put
    // in, by legalText.
    const text = asText(serverText) || (await legalText(kind, firmName));
    // The component sits inside an object because a bare function given to a state setter would be
    // called as an updater.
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
        <HStack wrap align="stretch" style={styles.sentence}>
          <Text style={styles.text}>I agree to the</Text>
          <LegalLink
            title="Terms & Conditions"
            onOpen={(title) => openDocument(title, 'TERMS', options.terms_content)}
            style={styles.link}
          />
          <Text style={styles.text}>and</Text>
          <LegalLink
            title="Privacy Policy"
            onOpen={(title) => openDocument(title, 'PRIVACY', options.privacy_content)}
            style={styles.link}
          />
        </HStack>
      </CheckRow>
      {opened && (
        <opened.Dialog
          visible={visible}
          title={opened.title}
          text={opened.text}
          theme={theme}
          onClose={close}
          onAgree={() => {
            // Passes true rather than toggling, so agreeing when the box is already ticked leaves
            // it ticked.
            onChange(true);
            close();
          }}
        />
      )}
    </>
  );
}

interface LegalLinkProps {
  title: string;
  onOpen: (title: string) => Promise<void>;
  style: TextStyle;
}

function LegalLink({ title, onOpen, style }: LegalLinkProps) {
  // The arrow returns the promise of onOpen, so the hook can tell when loading ends or fails.
  const { press } = useActionPress(() => onOpen(title));
  return (
    <Touchable accessibilityRole="link" hitSlop={{ top: 10, bottom: 10 }} onPress={press}>
      <Text style={style}>{title}</Text>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    sentence: { flex: 1, columnGap: 4, marginLeft: 10 },
    text: { color: t.sub, fontSize: 13, lineHeight: 24 },
    link: {
      color: t.primary,
      fontSize: 13,
      lineHeight: 24,
      fontWeight: '700',
      textDecorationLine: 'underline',
    },
  });
