import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Field } from '@/ui/forms/Field';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { Composer, ComposerState } from './composerStore';
import type { MailForm } from './form';
import { SenderPicker } from './SenderPicker';
import { attachName } from '../attachments';

interface ComposeFormProps {
  composer: Composer;
  mail: ComposerState;
  hadAttachments: boolean;
}

const PROSE = { autoCapitalize: 'sentences', autoCorrect: true } as const;

export function ComposeForm({ composer, mail, hadAttachments }: ComposeFormProps) {
  const { app, branding } = useConfig().config;
  const { t } = useLanguage();
  const brand = app.app_name || branding.name;
  const bind = (name: keyof MailForm, accessibilityLabel: string) => ({
    accessibilityLabel,
    value: mail[name],
    onChangeText: (value: string) => composer.state.patch({ [name]: value }),
  });
  return (
    <>
      <Section label={t('mail_from')}>
        <SenderPicker composer={composer} />
      </Section>
      <Section label={t('mail_to')}>
        <Field
          {...bind('to', t('mail_to'))}
          placeholder="client@example.com"
          keyboardType="email-address"
        />
      </Section>
      <Section label="CC">
        <Field {...bind('cc', 'CC')} placeholder="optional" keyboardType="email-address" />
      </Section>
      <Section label="Subject">
        <Field {...bind('subject', 'Subject')} {...PROSE} />
      </Section>
      <Section label="Write it with AI">
        <Field
          {...bind('hint', 'Write it with AI')}
          {...PROSE}
          placeholder="Hint: follow-up, Hindi me, mention 10% off…"
        />
        <ActionButton
          title={mail.busy === 'ai' ? 'Writing…' : 'Draft'}
          icon="sparkles"
          loading={mail.busy === 'ai'}
          disabled={!!mail.busy}
          onPress={() => composer.draft(brand)}
          style={styles.draft}
        />
      </Section>
      <Section label="Message">
        <Field {...bind('body', 'Message')} {...PROSE} multiline style={styles.message} />
      </Section>
      {hadAttachments ? (
        <Section label="Attachments">
          {mail.attachments.map((attachment, index) => (
            <AttachmentRow
              // Not the index alone, which the next one takes when this one is removed.
              key={`${index}:${attachName(attachment)}`}
              name={attachName(attachment)}
              onRemove={() => composer.removeAttachment(index)}
            />
          ))}
        </Section>
      ) : null}
    </>
  );
}

function Section({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <Text variant="label" tone="sub">
        {label}
      </Text>
      {children}
    </View>
  );
}

function AttachmentRow({ name, onRemove }: { name: string; onRemove: () => void }) {
  const theme = useTheme();
  return (
    <Card style={styles.attachment}>
      <Icon name="attach" size={20} color={theme.primary} />
      <Text variant="body" translate={false} numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <IconButton
        icon="close-circle"
        label={`Remove ${name}`}
        iconSize={20}
        color={theme.sub}
        onPress={onRemove}
      />
    </Card>
  );
}

const styles = StyleSheet.create({
  section: { gap: 6 },
  draft: { alignSelf: 'flex-end', minWidth: 128, marginTop: 2 },
  message: { height: 180, paddingVertical: 12, lineHeight: 20 },
  attachment: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 0,
    paddingRight: 0,
  },
  name: { flex: 1 },
});
