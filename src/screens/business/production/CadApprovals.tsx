import { StyleSheet } from 'react-native';

import { bizImg } from '@/net/portal';
import { showAlert } from '@/platform/alerts';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Field } from '@/ui/forms/Field';
import { Fill, HStack } from '@/ui/layout/HStack';
import { Touchable } from '@/ui/Touchable';

import type { CadFile } from './production';
import { Section } from '../kit/blocks';
import { Detail, Divided, NeutralButton, RowTitle, Thumb } from '../kit/controls';
import { dmy } from '../kit/figures';
import { openExternal } from '../kit/openExternal';
import type { Draft, Drafts } from '../kit/useDrafts';
import { usePortalPost } from '../kit/usePortalPost';

type Decision = 'approve' | 'changes';

interface CadApprovalsProps {
  files: readonly CadFile[];
  notes: Drafts;
  reload: () => Promise<void>;
  /** Takes a reviewed drawing off the list, even if that can't be loaded again. */
  remove: (id: CadFile['id']) => void;
}

export function CadApprovals({ files, notes, reload, remove }: CadApprovalsProps) {
  const post = usePortalPost('cad/review', {
    unconfirmed: unconfirmed('your answer', 'sent', 'at this list'),
    onUnconfirmed: reload,
  });

  const review = async ({ id }: CadFile, decision: Decision, note: string) => {
    if (decision === 'changes' && !note.trim()) {
      showAlert('What should change?', 'Write the change you want, then tap "Ask for changes".');
    } else if (await post.run({ id, decision, note })) {
      showAlert(
        decision === 'approve' ? 'Approved' : 'Sent',
        'Thank you — the bench has been told.',
      );
      remove(id);
      await reload();
    }
  };

  return (
    <Section title="CAD waiting for your approval">
      {files.map((file, index) => (
        <Divided key={file.id ?? index} first={index === 0} style={styles.drawing}>
          <Drawing
            file={file}
            note={notes.of(file.id ?? `row ${index}`)}
            busy={post.busy}
            onReview={review}
          />
        </Divided>
      ))}
    </Section>
  );
}

interface DrawingProps {
  file: CadFile;
  note: Draft;
  busy: boolean;
  onReview: (file: CadFile, decision: Decision, note: string) => Promise<void>;
}

function Drawing({ file, note, busy, onReview }: DrawingProps) {
  const title = file.design || file.name;
  const button = { disabled: busy, style: [styles.button, busy && styles.dimmed] };
  return (
    <>
      <HStack gap={12}>
        <Touchable
          accessibilityLabel={`Open CAD ${title}`}
          onPress={() => file.url && openExternal(bizImg(file.url))}
        >
          <Thumb image={/image/i.test(file.mime) ? file.url : ''} size={64} icon="cube-outline" />
        </Touchable>
        <Fill gap={2}>
          <RowTitle>{title}</RowTitle>
          <Detail>{`Job ${file.job_no} · ${dmy(file.at)}`}</Detail>
        </Fill>
      </HStack>
      <Field
        accessibilityLabel={`Changes for ${title}`}
        placeholder="Changes you want (optional for approval)"
        autoCapitalize="sentences"
        autoCorrect
        readOnly={busy}
        value={note.value}
        onChangeText={note.onChangeText}
      />
      <HStack gap={8} align="stretch">
        <ActionButton
          title="Approve"
          accessibilityLabel={`Approve ${title}`}
          onPress={() => onReview(file, 'approve', note.value)}
          {...button}
        />
        <NeutralButton
          title="Ask for changes"
          accessibilityLabel={`Ask for changes to ${title}`}
          onPress={() => onReview(file, 'changes', note.value)}
          {...button}
        />
      </HStack>
    </>
  );
}

const styles = StyleSheet.create({
  drawing: { gap: 10 },
  button: { flexGrow: 1, flexShrink: 1 },
  dimmed: { opacity: 0.6 },
});
