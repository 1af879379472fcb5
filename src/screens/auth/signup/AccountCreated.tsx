/*
 * Tells a newly registered user that an administrator must approve the account before they can
 * sign in, and shows the email address they gave. The component has no state and no prop to hide
 * it, so the parent shows it by rendering it. The button and the modal's own close request both
 * call `onLeave`, which has to do the navigation.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { serifFont } from '@/theme/typography';
import { GlowButton } from '@/ui/buttons/GlowButton';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

interface AccountCreatedProps {
  /**
   * Rendered with `translate={false}`, because an address is data and must appear exactly as
   * given.
   */
  email: string;
  /**
   * Must take the user off this notice, since the component can't close itself.
   */
  onLeave: () => void;
}

/** Says that the account awaits approval; every way of closing it leads to Login. */
export function AccountCreated({ email, onLeave }: AccountCreatedProps) {
  const styles = useStyles(makeStyles);
  return (
    <Modal transparent animationType="fade" label="Account created" onRequestClose={onLeave}>
      <View style={styles.backdrop}>
        <Card style={styles.card}>
          <Icon name="checkmark-circle" size={46} color="#16a34a" />
          <Text role="heading" style={styles.title}>
            Account created
          </Text>
          <Text variant="body" tone="sub" style={styles.text}>
            Your account is waiting for admin approval. Once it is approved you can sign in and
            start using the app.
          </Text>
          <Text variant="body" tone="sub" weight="700" translate={false} style={styles.email}>
            {email}
          </Text>
          <GlowButton noGlow title="Go to Sign In" onPress={onLeave} style={styles.button} />
        </Card>
      </View>
    </Modal>
  );
}

/**
 * The card fills the width up to 440 and is centred beyond that: in a window 400 wide, the
 * backdrop's padding of 20 on each side leaves it 360. Its `alignItems` shrinks the children to
 * their content, so anything that needs the full width has to stretch itself.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    backdrop: { flex: 1, justifyContent: 'center', padding: 20, backgroundColor: t.overlay },
    card: {
      width: '100%',
      maxWidth: 440,
      alignSelf: 'center',
      alignItems: 'center',
      gap: 8,
      padding: 22,
      paddingTop: 26,
      borderRadius: 22,
      boxShadow: '0 18px 50px rgba(0,0,0,0.28)',
    },
    title: { ...serifFont(t), color: t.ink, fontSize: 22, lineHeight: 29 },
    text: { textAlign: 'center' },
    email: {
      // Full width, so that a long address wraps.
      alignSelf: 'stretch',
      textAlign: 'center',
    },
    button: { marginTop: 12 },
  });
