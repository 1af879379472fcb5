import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { Dialog } from '@/ui/Dialog';
import { GlowButton } from '@/ui/GlowButton';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

interface AccountCreatedProps {
  /** The address that was registered; none before that. */
  email: string;
  onLeave: () => void;
}

/** A new customer has to wait; the next page is the sign-in page either way. */
export function AccountCreated({ email, onLeave }: AccountCreatedProps) {
  const styles = useStyles(makeStyles);
  return (
    <Dialog
      visible={email !== ''}
      title="Account created"
      closable={false}
      onClose={onLeave}
      footer={<GlowButton still title="Go to Sign In" onPress={onLeave} />}
    >
      <View style={styles.content}>
        <Icon name="checkmark-circle" size={46} color="#16a34a" />
        <Text style={styles.message}>
          Your account is waiting for admin approval. Once it is approved you can sign in and start
          using the app.
        </Text>
        <Text translate={false} style={styles.email}>
          {email}
        </Text>
      </View>
    </Dialog>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    content: { alignItems: 'center', gap: 12 },
    message: { color: t.sub, fontSize: 14, lineHeight: 21, textAlign: 'center' },
    email: { color: t.ink, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  });
