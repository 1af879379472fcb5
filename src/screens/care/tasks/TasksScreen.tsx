import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import { api } from '@/net/storefront';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { succeeded } from '@/ui/data/succeeded';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { useLoad } from '@/ui/data/useLoad';
import { useWrite } from '@/ui/data/useWrite';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { Chips } from '@/ui/forms/Chip';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { FirstRows } from '@/ui/layout/BelowFold';
import { Card } from '@/ui/layout/Card';
import { Screen } from '@/ui/layout/Screen';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';

import { authorOf, readTasks } from './task';
import { TaskRow } from './TaskRow';

const LISTS = [
  ['open', 'Open'],
  ['done', 'Done'],
] as const;

export function TasksScreen() {
  const leave = useBackOrMain();
  const { user } = useSession();
  const [list, setList] = useState<'open' | 'done'>('open');
  const [title, setTitle] = useState('');
  const [when, setWhen] = useState('');
  const done = list === 'done';
  const { data, state, loading, error, reload } = useLoad(
    () => api.appTasks(done ? 1 : 0),
    [done],
    (response) => ({ tasks: readTasks(response), now: new Date() }),
  );

  const shown = loading ? undefined : data;

  const add = useWrite(
    () => {
      const due_at = when.trim() || null;
      const task = { title: title.trim(), due_at, created_by: authorOf(user) };
      const call = api.appTaskCreate({ ...task, kind: due_at ? 'reminder' : 'task' });
      return succeeded(call, 'Could not save. Please try again.');
    },
    {
      visible: !done,
      unconfirmed: unconfirmed('the task', 'saved', 'at the open tasks'),
      onUnconfirmed: reload,
      onDone: () => {
        setTitle('');
        setWhen('');
        void reload();
      },
    },
  );

  return (
    <Screen
      title="Tasks & Reminders"
      subtitle="From the assistant, or added here"
      onBack={leave}
      dismissKeyboardOnDrag
      style={styles.stack}
    >
      <Chips items={LISTS} value={list} onChange={setList} />
      {done ? null : (
        <Card style={styles.stack}>
          <Text variant="overline" tone="sub">
            NEW
          </Text>
          <FormLock busy={add.busy}>
            <Field
              placeholder="What needs doing?"
              autoCapitalize="sentences"
              value={title}
              onChangeText={setTitle}
            />
            <Field
              placeholder="When (YYYY-MM-DD HH:MM) — optional"
              value={when}
              onChangeText={setWhen}
            />
          </FormLock>
          <FormMessage text={add.error ?? ''} />
          <ActionButton
            title="Add"
            icon="add"
            disabled={!title.trim()}
            loading={add.busy}
            onPress={() => add.run()}
          />
        </Card>
      )}
      <InlineError message={data && error} action="Retry" onAction={reload} />
      {data ? (
        <FirstRows name="Tasks & Reminders" rows={loading ? [] : data.tasks}>
          {(task) => (
            <TaskRow key={task.id} task={task} done={done} now={data.now} onChanged={reload} />
          )}
        </FirstRows>
      ) : null}
      {!shown || (shown.tasks.length === 0 && !error) ? (
        <FeedbackState
          state={loading ? { loading } : state}
          onRetry={reload}
          icon="checkmark-done-outline"
          title={done ? 'Nothing completed yet' : 'Nothing open'}
          message="Say “remind me in 10 minutes…” to the assistant, or add one above."
        />
      ) : null}
    </Screen>
  );
}

const styles = StyleSheet.create({ stack: { gap: 10 } });
