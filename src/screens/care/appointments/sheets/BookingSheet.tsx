import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { mediaUrl } from '@/config/media';
import { openLink } from '@/platform/links';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { dismissKeyboard } from '@/ui/keyboard';
import { HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { AppointmentAttachment } from './attachments';
import { SheetField } from './SheetField';
import { SheetFooter } from './SheetFooter';
import { SheetNote } from './SheetNote';
import { useAttachments } from './useAttachments';
import type { AppointmentDraft } from '../calendar';
import type { Editor } from '../useEditor';

interface BookingSheetProps {
  initial: AppointmentDraft;
  /** Used while the date is empty. */
  day: string;
  editor: Editor;
}

type TextField =
  `customer_${'name' | 'phone' | 'email'}` | `${'start' | 'end'}_time` | 'appt_date' | 'notes';

export function BookingSheet({ initial, day, editor }: BookingSheetProps) {
  const styles = useStyles(makeStyles);
  const [draft, setDraft] = useState(initial);
  // A transcript can arrive while `save` waits for it.
  const latest = useRef(initial);
  const versions = useRef([initial]);
  function change(fields: Partial<AppointmentDraft>) {
    latest.current = { ...latest.current, ...fields };
    setDraft(latest.current);
  }
  const files = useAttachments(initial.id, editor, (transcript) =>
    change({ notes: [latest.current.notes, transcript].filter(Boolean).join(' ') }),
  );
  const [settling, setSettling] = useState(false);
  const busy = editor.busy || settling;

  async function save() {
    setSettling(true);
    const isSettled = await files.settleRecordings();
    setSettling(false);
    if (isSettled) editor.saveAppointment(latest.current, versions.current, files.fail);
  }

  const field = (name: TextField) => ({
    value: draft[name] ?? '',
    onChangeText: (text: string) => change({ [name]: text }),
  });

  const isSaved = initial.id !== undefined;
  const newTitle = draft.kind === 'walkin' ? 'Record walk-in' : 'New appointment';
  const times = draft.start_time ? ` · ${draft.start_time}-${draft.end_time ?? ''}` : '';
  return (
    <Sheet
      visible={editor.visible}
      locked={busy}
      onClose={editor.close}
      onBackdropPress={dismissKeyboard}
      title={isSaved ? 'Edit appointment' : newTitle}
      subtitle={(draft.appt_date || day) + times}
      note={files.note?.text ? <SheetNote {...files.note} /> : null}
      maxHeightRatio={0.94}
      style={styles.form}
      footer={
        <SheetFooter
          busy={busy}
          saveTitle={isSaved ? 'Save' : 'Book'}
          onSave={save}
          deleteTitle={isSaved ? 'Delete' : undefined}
          onDelete={() => void editor.deleteAppointment(initial, files.fail)}
        />
      }
    >
      <SheetField
        label="Customer"
        placeholder="Name"
        autoCapitalize="words"
        {...field('customer_name')}
      />
      <SheetField
        label="Phone"
        placeholder="+39..."
        keyboardType="phone-pad"
        {...field('customer_phone')}
      />
      <SheetField
        label="Email"
        placeholder="name@example.com"
        keyboardType="email-address"
        {...field('customer_email')}
      />
      <SheetField date label="Date" {...field('appt_date')} value={draft.appt_date || day} />
      <HStack gap={10}>
        <SheetField inRow time label="From" {...field('start_time')} />
        <SheetField inRow time label="To" {...field('end_time')} />
      </HStack>
      <SheetField
        label="Notes"
        placeholder="What are they coming for?"
        multiline
        autoCapitalize="sentences"
        style={styles.notes}
        {...field('notes')}
      />
      <HStack gap={10} align="stretch">
        <ActionButton
          title={files.recording ? 'Stop & transcribe' : 'Voice note'}
          icon={files.recording ? 'stop' : 'mic-outline'}
          variant={files.recording ? 'danger' : 'outline'}
          disabled={!files.canRecord}
          onPress={files.toggleRecording}
          style={styles.tool}
        />
        <ActionButton
          title="Attach file"
          icon="attach"
          variant="outline"
          onPress={files.attachFile}
          style={styles.tool}
        />
      </HStack>
      {isSaved ? null : (
        <Text variant="caption" tone="sub">
          Save the appointment first to attach files to it.
        </Text>
      )}
      {files.attachments.map((attachment) => (
        <AttachmentRow
          key={attachment.id}
          attachment={attachment}
          onRemove={() => files.remove(attachment.id)}
        />
      ))}
    </Sheet>
  );
}

interface AttachmentRowProps {
  attachment: AppointmentAttachment;
  onRemove: () => unknown;
}

function AttachmentRow({ attachment, onRemove }: AttachmentRowProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const { kind, title, url, transcript } = attachment;
  return (
    <HStack style={styles.attachment}>
      <Touchable
        accessibilityRole="link"
        onPress={() => void openLink(mediaUrl(url))}
        style={styles.link}
      >
        <Icon
          name={kind === 'voice' ? 'mic' : 'document-outline'}
          size={18}
          color={theme.primary}
        />
        <View style={styles.texts}>
          <Text variant="label" numberOfLines={1} translate={false}>
            {title}
          </Text>
          {transcript ? (
            <Text variant="caption" tone="sub" numberOfLines={2} translate={false}>
              {transcript}
            </Text>
          ) : null}
        </View>
      </Touchable>
      <IconButton
        icon="close"
        label="Remove attachment"
        size={44}
        iconSize={18}
        color={theme.sub}
        onPress={onRemove}
      />
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    form: { gap: 10 },
    notes: { minHeight: 76, paddingTop: 12 },
    tool: { flexGrow: 1, flexShrink: 1, paddingHorizontal: 8, gap: 6 },
    attachment: { borderRadius: 12, backgroundColor: t.fill },
    link: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      minHeight: 48,
      paddingVertical: 6,
      paddingLeft: 12,
    },
    texts: { flex: 1, minWidth: 0 },
  });
