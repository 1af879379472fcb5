/*
 * Shows three tiles and a wide button that pass a document on, and leaves the work itself to the
 * handlers it is given. Each handler is wrapped once by `useActionPress`, which supplies the press
 * function and a busy flag for the controls. The two message tiles share one combined flag, while
 * the share tile and the download button share one wrapped action.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useActionPress } from '@/ui/buttons/useActionPress';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

export interface SendHandlers {
  onWhatsApp: () => Promise<void>;
  onEmail: () => Promise<void>;
  /** For "Share" too. */
  onDownload: () => Promise<void>;
}

/** The buttons that send or download a document. */
export function SendActions({ onWhatsApp, onEmail, onDownload }: SendHandlers) {
  const whatsApp = useActionPress(onWhatsApp);
  const email = useActionPress(onEmail);
  // One wrapped action serves two controls, so both show as busy whichever was pressed. Wrapping
  // `onDownload` twice would give each its own flag.
  const download = useActionPress(onDownload);
  // Either message marks both tiles as busy, but not the download.
  const sending = whatsApp.busy || email.busy;
  return (
    <>
      <HStack gap={10}>
        <Act icon="logo-whatsapp" label="WhatsApp" press={whatsApp.press} busy={sending} />
        <Act icon="mail-outline" label="Email" press={email.press} busy={sending} />
        <Act icon="share-social-outline" label="Share" {...download} />
      </HStack>
      <ActionButton
        title="Download PDF"
        icon="download-outline"
        loading={download.busy}
        onPress={download.press}
      />
    </>
  );
}

interface ActProps {
  icon: IconName;
  label: string;
  /**
   * The result is ignored, so a function that returns a promise fits too.
   */
  press: () => unknown;
  busy: boolean;
}

/**
 * The tiles share the row equally through `flex: 1`. The label stays on one line and grows to at
 * most 1.5 times its size with the system's font setting.
 */
function Act({ icon, label, press, busy }: ActProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable accessibilityLabel={label} loading={busy} onPress={press} style={styles.tile}>
      <Icon name={icon} size={21} color={primary} />
      <Text variant="label" numberOfLines={1} maxFontSizeMultiplier={1.5}>
        {label}
      </Text>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    tile: {
      flex: 1,
      alignItems: 'center',
      gap: 4,
      paddingVertical: 11,
      borderRadius: 14,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
  });
