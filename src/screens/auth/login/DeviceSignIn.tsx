/*
 * Presents the sign-in methods tied to this device. `QuickButtons` serves those already enrolled,
 * and `EnrolmentOffers` those that could be. The `face` and `fingerprint` hooks supply the data
 * and the handlers, and in both `canEnrol` requires that no enrolment exists, so a method never
 * appears as a button and a checkbox at once. Ticking a box only records the wish, which is acted
 * on after the next password sign-in.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { CheckRow } from '@/ui/forms/Field';
import { Icon, type IconProps } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Face } from '../face/useFace';
import type { Fingerprint } from '../fingerprint/useFingerprint';
import { RemoveLink } from '../RemoveLink';

const FACE: IconProps = { set: 'material', name: 'face-recognition' };
const FINGERPRINT: IconProps = { name: 'finger-print' };

interface DeviceMethods {
  face: Face;
  fingerprint: Fingerprint;
}

/** A button for each method that is enrolled on this device. */
export function QuickButtons({ face, fingerprint }: DeviceMethods) {
  // The two buttons act differently. The face one only turns face mode back on, and as the
  // automatic scan runs once per loaded record, it doesn't start again. The fingerprint one begins
  // the sign-in at once.
  return (
    <>
      {face.record && (
        <QuickButton
          icon={FACE}
          title="Login with Face"
          email={face.record.email}
          onPress={() => face.setFaceMode(true)}
        />
      )}
      {fingerprint.enrolment && (
        <View>
          <QuickButton
            icon={FINGERPRINT}
            title="Login with fingerprint"
            email={fingerprint.enrolment.email}
            onPress={fingerprint.signIn}
          />
          <RemoveLink
            title="Not you? Remove fingerprint from this device"
            onPress={fingerprint.remove}
          />
        </View>
      )}
    </>
  );
}

interface QuickButtonProps {
  icon: IconProps;
  title: string;
  email: string;
  /**
   * Returns `unknown` so that handlers returning a promise fit as well as plain ones.
   */
  onPress: () => unknown;
}

function QuickButton({ icon, title, email, onPress }: QuickButtonProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable onPress={onPress} style={styles.button}>
      <View style={styles.tile}>
        <Icon {...icon} size={22} color={primary} />
      </View>
      <View style={styles.labels}>
        <Text variant="body" weight="700">
          {title}
        </Text>
        <Text variant="caption" tone="sub" translate={false} numberOfLines={1}>
          {email}
        </Text>
      </View>
      <Icon name="arrow-forward" size={18} color={primary} />
    </Touchable>
  );
}

/** A checkbox for each method that the password sign-in could enrol. */
export function EnrolmentOffers({ face, fingerprint }: DeviceMethods) {
  // Stays above the early return, because hooks must run in the same order on each render.
  const styles = useStyles(makeStyles);
  // An empty container would still apply its negative margins and pull its neighbours together by
  // 16 points.
  if (!face.canEnrol && !fingerprint.canEnrol) return null;
  return (
    <View style={styles.offers}>
      {fingerprint.canEnrol && (
        <CheckRow
          icon={FINGERPRINT}
          label="Enable fingerprint login on this device"
          checked={fingerprint.optIn}
          onChange={fingerprint.setOptIn}
        />
      )}
      {face.canEnrol && (
        <CheckRow
          icon={FACE}
          label="Enable Face Login on this device"
          checked={face.optIn}
          onChange={face.setOptIn}
        />
      )}
    </View>
  );
}

/**
 * The tile's radius of 20 is half its side of 40, which makes it a circle. `labels` takes the free
 * width, so a long email is cut to one line instead of pushing the arrow out.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    button: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingHorizontal: 12,
      paddingVertical: 10,
      borderWidth: t.borderWidth,
      borderRadius: 13,
      borderColor: alpha(t.primary, 0.45),
    },
    tile: {
      width: 40,
      height: 40,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 20,
      backgroundColor: alpha(t.primary, 0.12),
    },
    labels: { flex: 1 },
    offers: { marginTop: -10, marginBottom: -6 },
  });
