/*
 * Draws the footer of a document: a row of four tiles above a wide download button. The actions
 * come from the parent as functions that return promises, and the component itself knows nothing
 * of PDFs or mail. Email and both download controls run through one shared counter, which makes
 * the Share tile and the wide button show that work is going on. The status tile changes its label
 * with `isDraft`, while the parent holds the status itself.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

type Action = () => Promise<unknown>;

interface DocumentActionsProps {
  isDraft: boolean;
  onWhatsApp: Action;
  onEmail: Action;
  onDownload: Action;
  onToggleStatus: Action;
}

export function DocumentActions(props: DocumentActionsProps) {
  const { isDraft, onWhatsApp, onEmail, onDownload, onToggleStatus } = props;
  const styles = useStyles(makeStyles);
  // A count and not a flag, because an e-mail and a download can overlap: 0, 1, 2, then 1 when the
  // first ends. A flag would be cleared there, with one job still running.
  const [pdfJobs, setPdfJobs] = useState(0);
  // Wraps an action into a press handler that counts it while it runs. `finally` lowers the count
  // after a failure too, and still passes the rejection on to the button.
  const withPdf = (action: Action) => () => {
    // The updater form matters, since the handler may outlive the render that made it and
    // `pdfJobs` would then be stale.
    setPdfJobs((count) => count + 1);
    return action().finally(() => setPdfJobs((count) => count - 1));
  };
  return (
    <View style={styles.bar}>
      <HStack gap={8}>
        <Tile label="WhatsApp" icon="logo-whatsapp" color="#25D366" onPress={onWhatsApp} />
        <Tile label="Email" icon="mail-outline" onPress={withPdf(onEmail)} />
        <Tile
          label="Share"
          icon="share-social-outline"
          busy={pdfJobs > 0}
          onPress={withPdf(onDownload)}
        />
        <Tile
          label={isDraft ? 'Finalize' : 'Draft'}
          icon="document-text-outline"
          onPress={onToggleStatus}
        />
      </HStack>
      <ActionButton
        title="Download PDF"
        icon="download-outline"
        loading={pdfJobs > 0}
        onPress={withPdf(onDownload)}
        style={styles.download}
      />
    </View>
  );
}

interface TileProps {
  label: string;
  icon: IconName;
  color?: string;
  busy?: boolean;
  onPress: Action;
}

function Tile({ label, icon, color, busy, onPress }: TileProps) {
  const { gold } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable loading={busy} onPress={onPress} style={styles.tile}>
      <View style={styles.square}>
        <Icon name={icon} size={21} color={color ?? gold} />
      </View>
      <Text variant="caption" weight="600" numberOfLines={1}>
        {label}
      </Text>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    bar: { gap: t.spacing.md },
    tile: { flexGrow: 1, flexShrink: 1, minWidth: 56, alignItems: 'center', gap: t.spacing.xs },
    square: { padding: 11, borderRadius: t.radii.md, backgroundColor: t.goldSoft },
    download: { boxShadow: t.glow ? `0 3px 10px ${alpha(t.gold, 0.3)}` : undefined },
  });
