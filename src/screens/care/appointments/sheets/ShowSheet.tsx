import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { dismissKeyboard } from '@/ui/keyboard';
import { HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';

import { SheetField } from './SheetField';
import { SheetFooter } from './SheetFooter';
import { SheetNote } from './SheetNote';
import type { ShowDraft } from '../calendar';
import type { Editor } from '../useEditor';

type TextField =
  'name' | 'city' | 'starts_on' | 'ends_on' | 'day_start' | 'day_end' | 'slot_minutes';

export function ShowSheet({ initial, editor }: { initial: ShowDraft; editor: Editor }) {
  const [draft, setDraft] = useState(initial);
  const versions = useRef([initial]);
  const [problem, setProblem] = useState('');
  const field = (name: TextField, clean = (text: string) => text) => ({
    value: String(draft[name] ?? ''),
    onChangeText: (text: string) => setDraft((old) => ({ ...old, [name]: clean(text) })),
  });

  const isSaved = initial.id !== undefined;
  return (
    <Sheet
      visible={editor.visible}
      locked={editor.busy}
      onClose={editor.close}
      onBackdropPress={dismissKeyboard}
      title={isSaved ? 'Edit show' : 'New show'}
      note={problem ? <SheetNote failed text={problem} /> : null}
      style={styles.form}
      footer={
        <SheetFooter
          busy={editor.busy}
          saveTitle="Save show"
          onSave={() => editor.saveShow(draft, versions.current, setProblem)}
          deleteTitle={isSaved && draft.name !== 'General' ? 'Remove' : undefined}
          onDelete={() => void editor.deleteShow(initial, setProblem)}
        />
      }
    >
      <SheetField label="Name" placeholder="HK Sept 26" autoCapitalize="words" {...field('name')} />
      <SheetField label="City" placeholder="Hong Kong" autoCapitalize="words" {...field('city')} />
      <HStack wrap gap={10}>
        <SheetField inRow date label="From" {...field('starts_on')} />
        <SheetField inRow date label="To" {...field('ends_on')} />
      </HStack>
      <HStack gap={10} align="flex-end">
        <SheetField inRow time label="Day start" placeholder="10:00" {...field('day_start')} />
        <SheetField inRow time label="Day end" placeholder="18:00" {...field('day_end')} />
        <SheetField
          inRow
          label="Slot (min)"
          keyboardType="number-pad"
          {...field('slot_minutes', (text) => text.replace(/\D/g, ''))}
        />
      </HStack>
    </Sheet>
  );
}

const styles = StyleSheet.create({ form: { gap: 10 } });
