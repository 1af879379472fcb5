import { useRef, useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { alpha } from '@/theme/colour';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { CertList } from './CertList';
import type { PieceCertSummary } from './certs';
import { certificateError, openCertificate } from './open';

export interface CertBadgeProps {
  info?: PieceCertSummary | null;
  accent?: string;
  ink?: string;
  sub?: string;
  card?: string;
  style?: StyleProp<ViewStyle>;
}

/** Who vouches for a piece, and the way to the certificates. */
export function CertBadge(props: CertBadgeProps) {
  const {
    info,
    accent = '#B8860B',
    ink = '#1B1206',
    sub = '#6b6b6b',
    card = '#fff',
    style,
  } = props;
  const [isListed, list] = useState(false);
  const { busy, run } = useOneAtATime();
  if (!info?.label) return null;

  const { certs, piecePdf, label } = info;
  const [only, ...others] = certs;
  const suffix = others.length
    ? ` · ${certs.length} certificates`
    : only
      ? ` · ${only.cert_no}`
      : '';
  const look = [styles.badge, { borderColor: alpha(accent, 0.3) }, style];
  const name = (
    <View style={styles.line}>
      <Icon name="shield-checkmark-outline" size={17} color={accent} />
      <Text numberOfLines={1} translate={false} style={[styles.label, { color: ink }]}>
        {label + suffix}
      </Text>
    </View>
  );
  if (!only && !piecePdf) return <View style={look}>{name}</View>;

  const open = () => {
    if (!only) return run(() => openCertificate(piecePdf));
    // With its report, a certificate can be shared as well.
    if (!others.length && only.url && !only.pdf) return run(() => openCertificate(only.url));
    list(true);
  };
  return (
    <>
      <Touchable
        noPressLoading
        disabled={busy}
        accessibilityLabel={`${label}${suffix}. View certificates`}
        onPress={open}
        style={look}
      >
        {name}
        <View style={styles.line}>
          <Text style={[styles.view, { color: accent }]}>View certificate</Text>
          <Icon name="open-outline" size={13} color={accent} />
        </View>
      </Touchable>
      <CertList
        info={info}
        visible={isListed}
        onClose={() => list(false)}
        busy={busy}
        run={run}
        colours={{ accent, ink, sub, card }}
      />
    </>
  );
}

export type RunAction = (action: () => Promise<unknown>) => Promise<void>;

/** A second tap does nothing while the first is still at work. */
function useOneAtATime(): { busy: boolean; run: RunAction } {
  const [busy, setBusy] = useState(false);
  const isRunning = useRef(false);
  const run: RunAction = async (action) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    await action().catch(certificateError);
    isRunning.current = false;
    setBusy(false);
  };
  return { busy, run };
}

const styles = StyleSheet.create({
  badge: {
    maxWidth: '100%',
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 12,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { flexShrink: 1, fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
  view: { marginLeft: 23, fontSize: 12, lineHeight: 17, fontWeight: '600' },
});
