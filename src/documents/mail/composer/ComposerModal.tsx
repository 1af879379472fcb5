import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { FormLock } from '@/ui/forms/FormLock';
import { HStack } from '@/ui/layout/HStack';
import { useTopInset } from '@/ui/layout/insets';
import { Screen } from '@/ui/layout/Screen';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { ComposeForm } from './ComposeForm';
import { createComposer } from './composerStore';
import { MailPreview } from './MailPreview';
import { refreshSender } from './sender';
import type { MailComposeRequest } from '../bus';

export interface ComposerModalProps {
  request: MailComposeRequest;
  onClose: () => void;
}

const FORM_WIDTH = 640;

export function ComposerModal({ request, onClose }: ComposerModalProps) {
  const styles = useStyles(makeStyles);
  const paddingTop = useTopInset(6);
  const [composer] = useState(() => createComposer(request, onClose));
  const mail = useStore(composer.state);
  useEffect(() => refreshSender(composer.sender), [composer]);

  const isPreview = mail.mode === 'preview';
  const title = isPreview ? 'Preview & send' : 'New e-mail';
  const header = (
    <HStack gap={4} style={[styles.header, { paddingTop }]}>
      <IconButton
        icon={isPreview ? 'arrow-back' : 'close'}
        label={isPreview ? 'Go back' : 'Close'}
        onPress={composer.back}
      />
      <Text variant="heading" accessibilityRole="header" aria-level={1}>
        {title}
      </Text>
    </HStack>
  );
  const footer = isPreview ? (
    <HStack gap={10}>
      <ActionButton title="Edit" icon="pencil" variant="outline" onPress={composer.back} />
      <ActionButton
        title={mail.busy === 'send' ? 'Sending…' : 'Send now'}
        icon="send"
        loading={mail.busy === 'send'}
        disabled={!!mail.busy}
        onPress={composer.send}
        style={[styles.send, !!mail.busy && styles.busy]}
      />
    </HStack>
  ) : (
    <ActionButton title="Preview" icon="eye-outline" onPress={composer.preview} />
  );

  return (
    <Modal label={title} animationType="slide" onRequestClose={composer.back}>
      <View style={styles.background}>
        {/* The key starts each mode scrolled to the top. */}
        <Screen
          key={mail.mode}
          header={header}
          footer={footer}
          width={FORM_WIDTH}
          style={styles.content}
        >
          {isPreview ? (
            <MailPreview composer={composer} mail={mail} />
          ) : (
            <FormLock busy={!!mail.busy}>
              <ComposeForm
                composer={composer}
                mail={mail}
                hadAttachments={request.attachments.length > 0}
              />
            </FormLock>
          )}
        </Screen>
      </View>
    </Modal>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    background: { flex: 1, backgroundColor: t.bg },
    header: {
      paddingHorizontal: 8,
      paddingBottom: 6,
      borderBottomWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.surface,
    },
    content: { gap: 14, paddingTop: 16 },
    send: { flex: 1 },
    busy: { opacity: 0.7 },
  });
