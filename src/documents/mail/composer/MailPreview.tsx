import { StyleSheet } from 'react-native';

import { useLanguage } from '@/context/app';
import { useStore } from '@/lib/store';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text, type TextProps } from '@/ui/Text';

import type { Composer, ComposerState } from './composerStore';
import { deviceAddress } from './sender';
import { fromLine } from '../accounts';
import { attachName } from '../attachments';

interface MailPreviewProps {
  composer: Composer;
  mail: ComposerState;
}

export function MailPreview({ composer, mail }: MailPreviewProps) {
  const { account, smtp } = useStore(composer.sender);
  const from = fromLine(account) || deviceAddress(smtp);
  const files = mail.attachments.map(attachName);
  const { t } = useLanguage();
  return (
    <>
      <Card style={styles.envelope}>
        <Row label={t('mail_from')} value={from || 'Device Mail app'} translate={!from} />
        <Row label={t('mail_to')} value={mail.to.trim()} />
        {mail.cc.trim() ? <Row label="CC" value={mail.cc.trim()} /> : null}
        <Row label="Subject" value={mail.subject.trim()} weight="700" />
        <Row label="Attached" value={files.join(', ') || '—'} />
      </Card>
      <Card style={styles.message}>
        <Text variant="body" translate={false} selectable>
          {mail.body}
        </Text>
      </Card>
      <Text variant="caption" tone="sub" translate={!account}>
        {account
          ? `It goes out from ${account.email} with the file${files.length === 1 ? '' : 's'} attached.`
          : 'No admin account is selected — this will use the SMTP set on this device.'}
      </Text>
    </>
  );
}

interface RowProps extends Pick<TextProps, 'weight' | 'translate'> {
  label: string;
  value: string;
}

function Row({ label, value, weight, translate = false }: RowProps) {
  return (
    <HStack gap={10} align="baseline">
      <Text variant="small" tone="sub" style={styles.label}>
        {label}
      </Text>
      <Text variant="body" weight={weight} translate={translate} style={styles.value}>
        {value}
      </Text>
    </HStack>
  );
}

const styles = StyleSheet.create({
  envelope: { gap: 10, padding: 14 },
  message: { minHeight: 120, padding: 14 },
  label: { minWidth: 62 },
  value: { flex: 1, minWidth: 0 },
});
