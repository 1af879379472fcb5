/*
 * Shows a badge with the label of a piece's certificates and decides what a press does. A single
 * target that can just be viewed opens directly; otherwise the press sets listOpen, which shows
 * the dialog rendered beside the badge. Badge and dialog share one busy flag and one run function,
 * so an action in either disables the buttons of both.
 */
import { useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { alpha } from '@/theme/colour';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { CertList } from './CertList';
import type { PieceCertSummary } from './certs';
import { openCertificate } from './open';
import { useExclusiveAction } from './useExclusiveAction';

interface CertBadgeProps {
  info?: PieceCertSummary | null;
  accent?: string;
  ink?: string;
  sub?: string;
  card?: string;
  style?: StyleProp<ViewStyle>;
}

/** Names the certifying lab and opens the piece's certificates. */
export function CertBadge(props: CertBadgeProps) {
  const {
    info,
    accent = '#B8860B',
    ink = '#1B1206',
    sub = '#6b6b6b',
    card = '#fff',
    style,
  } = props;
  const [listOpen, setListOpen] = useState(false);
  const { busy, run } = useExclusiveAction();
  // An empty label means a piece with neither certificates nor a document. This return must stay
  // below the hooks, which React needs in the same order on each render.
  if (!info?.label) return null;

  const { certs, piecePdf, label } = info;
  // Despite its name, this is also the first of several certificates; check others.length before
  // treating it as the sole one.
  const [only, ...others] = certs;
  // Three certificates give " · 3 certificates", a single 6123456 gives " · 6123456", and a piece
  // with just its own document gets no suffix.
  const suffix = others.length
    ? ` · ${certs.length} certificates`
    : only
      ? ` · ${only.cert_no}`
      : '';
  const badgeStyle = [styles.badge, { borderColor: alpha(accent, 0.3) }, style];
  const heading = (
    <HStack gap={6}>
      <Icon name="shield-checkmark-outline" size={17} color={accent} />
      <Text
        variant="caption"
        weight="700"
        numberOfLines={1}
        translate={false}
        style={[styles.label, { color: ink }]}
      >
        {label + suffix}
      </Text>
    </HStack>
  );
  // With nothing to open, the badge is a plain view instead of a button.
  if (!only && !piecePdf) return <View style={badgeStyle}>{heading}</View>;

  const open = () => {
    if (!only) return run(() => openCertificate(piecePdf));
    // A certificate with a PDF can also be shared, which only the list offers.
    if (!others.length && only.url && !only.pdf) return run(() => openCertificate(only.url));
    // Reached with several certificates, with one that has a PDF, and with one that has no URL,
    // whose number can still be shared from the list.
    setListOpen(true);
  };
  return (
    <>
      <Touchable
        noPressLoading
        disabled={busy}
        accessibilityLabel={`${label}${suffix}. View certificates`}
        onPress={open}
        style={badgeStyle}
      >
        {heading}
        <HStack gap={6}>
          <Text variant="caption" weight="600" style={[styles.view, { color: accent }]}>
            View certificate
          </Text>
          <Icon name="open-outline" size={13} color={accent} />
        </HStack>
      </Touchable>
      <CertList
        info={info}
        visible={listOpen}
        onClose={() => setListOpen(false)}
        busy={busy}
        run={run}
        colors={{ accent, ink, sub, card }}
      />
    </>
  );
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
  label: { flexShrink: 1 },
  view: { marginLeft: 23 },
});
