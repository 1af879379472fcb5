/*
 * Looks up a single certificate by its report number and shows the answer. The hook holds the
 * typed text, the number asked for and the request, and returns them as one object, which the
 * component takes as its props; the component keeps no state. Typing sends nothing: submit copies
 * the trimmed text into asked, and that change starts the request.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { encodeComponent } from '@/lib/uri';
import { wl } from '@/net/portal';
import { openWebLink } from '@/platform/links';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { useLoad } from '@/ui/data/useLoad';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Field } from '@/ui/forms/Field';
import { Fill, HStack } from '@/ui/layout/HStack';
import { View } from '@/ui/View';

import { readLookup } from './certificates';
import { KV, Section } from '../kit/blocks';
import { Detail, RowLink } from '../kit/controls';
import { TINT } from '../kit/tints';

/** Call it in the screen: the section unmounts when the list fails to reload. */
export function useCertificateLookup() {
  const [typed, setTyped] = useState('');
  // A new object for each lookup, so that the same number can be tried again.
  const [asked, setAsked] = useState<{ no: string } | null>(null);
  // Held back until the first submit, so the empty fallback only satisfies the types and is never
  // asked for. The number is encoded so that an & or # in it can't cut the parameter short.
  // readLookup throws when there is no certificate to show.
  const { data, error, loading } = useLoad(
    () => wl(`certificate?no=${encodeComponent(asked?.no ?? '')}`),
    [asked],
    readLookup,
    { enabled: asked !== null },
  );
  // Blank input is ignored and leaves the last report standing; " 123 " asks for 123.
  const submit = () => {
    if (typed.trim()) setAsked({ no: typed.trim() });
  };
  // The second test keeps the spinner away before the first lookup, whatever useLoad reports while
  // it is disabled.
  return { typed, setTyped, submit, report: data, error, loading: loading && asked !== null };
}

export function CertificateLookup(lookup: ReturnType<typeof useCertificateLookup>) {
  const { typed, setTyped, submit, report, error, loading } = lookup;
  const { primary, onPrimary } = useTheme();
  // The live region stays mounted while it is empty, because screen readers often miss a region
  // that appears together with its text. The keyboard's search key and the button share submit, so
  // both follow the same rules. An empty external address leaves out the link.
  return (
    <Section title="Look up a certificate">
      <HStack gap={8} style={styles.form}>
        <Fill gap={2}>
          <Field
            accessibilityLabel="Certificate report number"
            placeholder="Report number"
            autoCapitalize="characters"
            returnKeyType="search"
            value={typed}
            onChangeText={setTyped}
            onSubmitEditing={submit}
          />
        </Fill>
        <IconButton
          icon="search"
          label="Look up certificate"
          size={50}
          color={onPrimary}
          onPress={submit}
          style={[styles.button, { backgroundColor: primary }]}
        />
      </HStack>
      {loading ? <GlowSpinner color={primary} style={styles.spinner} /> : null}
      <Detail
        accessibilityRole="alert"
        variant="small"
        tint={TINT.red}
        translate
        style={styles.error}
      >
        {error}
      </Detail>
      <View aria-live="polite">
        {report ? (
          <>
            <KV k="Report" v={report.number} strong />
            <KV k="Lab" v={report.name} />
            {report.external ? (
              <RowLink
                title="Verify on the lab website ›"
                accessibilityRole="link"
                onPress={() => openWebLink(report.external)}
              />
            ) : null}
          </>
        ) : null}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  form: { marginVertical: 6 },
  button: { borderRadius: 13 },
  spinner: { alignSelf: 'center', marginVertical: 8 },
  error: { marginTop: 4 },
});
