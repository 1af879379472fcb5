import { StyleSheet } from 'react-native';

import { shareText } from '@/platform/share';
import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { Dialog } from '@/ui/overlays/Dialog';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { RunAction } from './CertBadge';
import type { LabCert, PieceCertSummary } from './certs';
import { openCertificate, shareCertFile } from './open';

interface Colours {
  accent: string;
  ink: string;
  sub: string;
  card: string;
}

interface CertListProps {
  info: PieceCertSummary;
  visible: boolean;
  onClose: () => void;
  busy: boolean;
  run: RunAction;
  colours: Colours;
}

/** Every certificate of a piece, to be viewed and shared one by one. */
export function CertList({ info, visible, onClose, busy, run, colours }: CertListProps) {
  const theme = useTheme();
  const { certs, piecePdf, label } = info;
  const { accent, ink, sub, card } = colours;
  const count = certs.length ? ` · ${certs.length} certificate${certs.length > 1 ? 's' : ''}` : '';
  const row = { busy, run, colours };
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
          about=""
          view={['View piece certificate', () => openCertificate(piecePdf)]}
          share={['Share piece certificate', () => shareCertFile(piecePdf, 'certificate')]}
        />
      ) : null}
      {certs.map((cert) => (
        <Row key={cert.key} {...row} {...rowOf(cert)} />
      ))}
    </Dialog>
  );
}

function rowOf({ lab, cert_no, pdf, url }: LabCert) {
  const named = `${lab || 'unknown lab'} certificate ${cert_no}`;
  const page = url ? `View on ${lab || 'lab'} report check` : 'Number only';
  return {
    name: lab ? `${lab} · ${cert_no}` : cert_no,
    about: pdf ? 'Report PDF' : page,
    view: url ? ([`View ${named}`, () => openCertificate(url)] as const) : null,
    share: pdf
      ? ([`Share ${named}`, () => shareCertFile(pdf, `${lab || 'cert'}-${cert_no}`)] as const)
      : ([
          `Share certificate number ${cert_no}`,
          () => shareNumber(`${lab || 'Certificate'} ${cert_no}`),
        ] as const),
  };
}

async function shareNumber(text: string) {
  if (!(await shareText(text))) throw new Error();
}

type Act = readonly [label: string, action: () => Promise<unknown>];

interface RowProps extends Pick<CertListProps, 'busy' | 'run' | 'colours'> {
  name: string;
  about: string;
  view: Act | null;
  share: Act;
}

function Row({ name, about, view, share, busy, run, colours }: RowProps) {
  const { accent, ink, sub } = colours;
  const button = (icon: IconName, [label, action]: Act) => (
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
    <View style={styles.row}>
      <View style={styles.names}>
        <Text translate={false} style={[styles.name, { color: ink }]}>
          {name}
        </Text>
        {about ? <Text style={[styles.about, { color: sub }]}>{about}</Text> : null}
      </View>
      {view && button('eye-outline', view)}
      {button('share-social-outline', share)}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 56 },
  names: { flex: 1, minWidth: 0 },
  name: { fontSize: 14.5, lineHeight: 20, fontWeight: '700' },
  about: { fontSize: 12.5, lineHeight: 18 },
  button: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
  busy: { opacity: 0.5 },
});
