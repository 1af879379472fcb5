/*
 * Offers sign-in with the enrolled face, plus two ways out: back to the e-mail form, or removal of
 * the enrolment. It holds no state of its own. Presses call into `face`, while `busy` and
 * `message` come from the parent and show how the attempt is going.
 */
import { StyleSheet } from 'react-native';

import { useLanguage } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { DiamondLoader } from '@/ui/feedback/DiamondLoader';
import { FormMessage } from '@/ui/forms/FormMessage';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { GlowHalo } from '@/ui/motion/GlowHalo';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Face } from './useFace';
import { RemoveLink } from '../RemoveLink';

/** Takes the place of the form on a device with an enrolled face. */
export function FaceZone({ face, busy, message }: { face: Face; busy: boolean; message: string }) {
  // Each call gives a key and an English text. The e-mail address below goes without `t` and has
  // `translate` off, since it must appear exactly as enrolled.
  const { t } = useLanguage();
  const theme = useTheme();
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  // The icon and the loader sit on the ring's card colour, so they take the gold accent in dark
  // themes and the deep one in light themes.
  const glyphColor = theme.dark ? accent.gold : accent.deep;
  return (
    <View style={styles.zone}>
      <Touchable disabled={busy} onPress={face.openScan} style={styles.scan}>
        <View style={styles.ringBox}>
          <GlowHalo color={accent.lite} size={190} strength={0.62} speed={1300} />
          <View style={styles.ring}>
            {busy ? (
              <DiamondLoader color={glyphColor} size={30} />
            ) : (
              <Icon set="material" name="face-recognition" size={52} color={glyphColor} />
            )}
          </View>
        </View>
        <Text variant="heading" style={styles.centred}>
          {busy ? t('signing_in', 'Signing in…') : t('face_login', 'Login with Face')}
        </Text>
        <Text variant="small" tone="sub" translate={false} numberOfLines={1}>
          {face.record?.email}
        </Text>
        <HStack gap={8} style={styles.pill}>
          <Icon name="scan" size={16} color={glyphColor} />
          <Text variant="label" style={styles.pillText}>
            {t('tap_to_scan', 'Tap to scan your face')}
          </Text>
        </HStack>
      </Touchable>
      <FormMessage text={message} />
      <View>
        <ActionButton
          variant="outline"
          icon="mail-outline"
          title={t('login_with_email', 'Login with Email')}
          disabled={busy}
          onPress={() => face.setFaceMode(false)}
        />
        <RemoveLink
          title={t('remove_face', 'Not you? Remove face from this device')}
          disabled={busy}
          onPress={face.remove}
        />
      </View>
    </View>
  );
}

/**
 * Here `t` is the theme, not the translation function of the component. The ring's radius of 58 is
 * half its 116 side, which makes it a circle. `pillText` may shrink so that a long translation
 * wraps inside the pill beside its icon.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    zone: { gap: 18 },
    scan: { alignItems: 'center', gap: 4 },
    ringBox: { marginTop: 8, marginBottom: 14 },
    ring: {
      width: 116,
      height: 116,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 2,
      borderRadius: 58,
      borderColor: t.primary,
      backgroundColor: t.card,
    },
    centred: { textAlign: 'center' },
    pill: {
      marginTop: 10,
      paddingHorizontal: 16,
      paddingVertical: 9,
      borderRadius: 20,
      backgroundColor: alpha(t.primary, 0.12),
    },
    pillText: { flexShrink: 1 },
  });
