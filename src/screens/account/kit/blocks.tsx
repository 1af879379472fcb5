/** Small blocks of text that the account screens share. */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon, type IconName, type IconProps } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

interface BlockProps {
  icon: IconName;
  title?: string;
  text: string;
}

/** A tinted hint. */
export function Tip({ icon, title, text }: BlockProps) {
  const { goldSoft, primary } = useTheme();
  return (
    <HStack gap={12} style={[styles.tip, { backgroundColor: goldSoft }]}>
      <Icon name={icon} size={24} color={primary} />
      <View style={styles.fill}>
        <Text variant="label" weight="700">
          {title}
        </Text>
        <Text variant="caption" tone="sub">
          {text}
        </Text>
      </View>
    </HStack>
  );
}

export function Footnote({ icon, text }: BlockProps) {
  const { faint } = useTheme();
  return (
    <HStack gap={6} justify="center">
      <Icon name={icon} size={14} color={faint} />
      <Text variant="caption" tone="faint" style={styles.shrink}>
        {text}
      </Text>
    </HStack>
  );
}

export function SuccessLine({ text }: { text: string }) {
  return (
    <Text aria-live="polite" variant="label" tone="success" style={styles.centered}>
      {text}
    </Text>
  );
}

interface NoticeProps {
  icon: IconProps;
  title?: string;
  text: string;
  children?: ReactNode;
}

/** A centred card for a welcome, an empty list or a confirmation. */
export function Notice({ icon, title, text, children }: NoticeProps) {
  return (
    <Card style={styles.notice}>
      <IconTile round size={56} {...icon} />
      {title ? (
        <Text variant="title" style={styles.centered}>
          {title}
        </Text>
      ) : null}
      <Text variant="body" tone="sub" style={styles.centered}>
        {text}
      </Text>
      {children ? <View style={styles.action}>{children}</View> : null}
    </Card>
  );
}

export function SignInNotice({ icon, text }: BlockProps) {
  const nav = useNav();
  return (
    <Notice icon={{ name: icon }} text={text}>
      <ActionButton title="Sign In" onPress={() => nav?.navigate('Login')} />
    </Notice>
  );
}

const styles = StyleSheet.create({
  tip: { padding: 14, borderRadius: 12 },
  fill: { flex: 1, minWidth: 0, gap: 2 },
  shrink: { flexShrink: 1 },
  centered: { textAlign: 'center' },
  notice: { alignItems: 'center', gap: 10, padding: 24 },
  action: { minWidth: 160, marginTop: 4 },
});
