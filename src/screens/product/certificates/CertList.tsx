/*
 * Shows a piece's certificates in a dialog, one row each, preceded by the document about the whole
 * piece when no certificate already carries it. Each certificate is turned into labels and
 * deferred actions by rowProps, and Row draws these as buttons. A press hands its action to the
 * caller's run function, and the caller's busy flag disables the buttons, so the dialog keeps no
 * state of its own.
 */
import { StyleSheet } from 'react-native';

import { counted, joined } from '@/lib/text';
import { shareText } from '@/platform/share';
import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Dialog } from '@/ui/overlays/Dialog';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { LabCert, PieceCertSummary } from './certs';
import { openCertificate, shareCertFile } from './open';
import type { RunAction } from './useExclusiveAction';

interface Colors {
  accent: string;
  ink: string;
  sub: string;
  card: string;
}

interface CertListProps {
  info: PieceCertSummary;
  visible: boolean;
  onClose: () => void;
  /**
   * Owned by the caller together with run, so that the list and the control that opened it block
   * each other.
   */
  busy: boolean;
  run: RunAction;
  colors: Colors;
}

/** Lists a piece's certificates, each with view and share buttons. */
export function CertList({ info, visible, onClose, busy, run, colors }: CertListProps) {
  const theme = useTheme();
  // The piece's document is often also the PDF of its first certificate. Comparing the URLs below
  // keeps it from being listed twice.
  const { certs, piecePdf, label } = info;
  const { accent, ink, sub, card } = colors;
  // A piece with just its own document has no certificates to count, so the title is the label
  // alone.
  const count = certs.length ? ` · ${counted(certs.length, 'certificate')}` : '';
  const row = { busy, run, colors };
  return (
    <Dialog
      visible={visible}
      title={label + count}
      icon="ribbon-outline"
      closeLabel="Close certificates"
      onClose={onClose}
      onBackdropPress={onClose}
      theme={{ ...theme, primary: accent, ink, sub, card }}
      style={styles.list}
    >
      {piecePdf && !certs.some(({ pdf }) => pdf === piecePdf) ? (
        <Row
          {...row}
          name="Piece certificate"
          subtitle=""
          view={['View piece certificate', () => openCertificate(piecePdf)]}
          share={['Share piece certificate', () => shareCertFile(piecePdf, 'certificate')]}
        />
      ) : null}
      {certs.map((cert) => (
        <Row key={cert.key} {...row} {...rowProps(cert)} />
      ))}
    </Dialog>
  );
}

/**
 * Decides what a certificate offers. A URL gives a view button, and a PDF makes the share button
 * send the file instead of the number. GIA 6123456 without a PDF but with a report page reads
 * "View on GIA report check" and shares the text "GIA 6123456".
 */
function rowProps({ lab, cert_no, pdf, url }: LabCert) {
  // Spoken by screen readers, since the buttons show just an icon. The number tells the rows'
  // buttons apart.
  const description = `${lab || 'unknown lab'} certificate ${cert_no}`;
  const linkText = url ? `View on ${lab || 'lab'} report check` : 'Number only';
  return {
    name: joined(lab, cert_no),
    subtitle: pdf ? 'Report PDF' : linkText,
    view: url ? ([`View ${description}`, () => openCertificate(url)] as const) : null,
    share: pdf
      ? ([`Share ${description}`, () => shareCertFile(pdf, `${lab || 'cert'}-${cert_no}`)] as const)
      : ([
          `Share certificate number ${cert_no}`,
          () => shareNumber(`${lab || 'Certificate'} ${cert_no}`),
        ] as const),
  };
}

async function shareNumber(text: string) {
  // A falsy result becomes a rejection, so that run receives a failed share as a failed action.
  if (!(await shareText(text))) throw new Error();
}

/**
 * The action is a function, not a promise, because run must decide when it starts.
 */
type RowAction = readonly [label: string, action: () => Promise<unknown>];

interface RowProps extends Pick<CertListProps, 'busy' | 'run' | 'colors'> {
  name: string;
  subtitle: string;
  /**
   * Null when there is nothing to open, which leaves the row with its share button alone.
   */
  view: RowAction | null;
  share: RowAction;
}

function Row({ name, subtitle, view, share, busy, run, colors }: RowProps) {
  const { accent, ink, sub } = colors;
  // Both buttons come from here, so they dim and stop responding together while an action runs.
  const button = (icon: IconName, [label, action]: RowAction) => (
    <Touchable
      noPressLoading
      disabled={busy}
      accessibilityLabel={label}
      onPress={() => run(action)}
      style={[styles.button, { backgroundColor: alpha(accent, 0.1) }, busy && styles.busy]}
    >
      <Icon name={icon} size={19} color={accent} />
    </Touchable>
  );
  return (
    <HStack gap={8} style={styles.row}>
      <View style={styles.names}>
        <Text variant="body" weight="700" translate={false} style={{ color: ink }}>
          {name}
        </Text>
        {subtitle ? (
          <Text variant="caption" style={{ color: sub }}>
            {subtitle}
          </Text>
        ) : null}
      </View>
      {view && button('eye-outline', view)}
      {button('share-social-outline', share)}
    </HStack>
  );
}

const styles = StyleSheet.create({
  list: { gap: 4 },
  row: { minHeight: 56 },
  names: { flex: 1, minWidth: 0 },
  button: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
  busy: { opacity: 0.5 },
});
