import { StyleSheet } from 'react-native';

import { api } from '@/net/storefront';
import { DOUBLE_TAP_MS } from '@/platform/alertQueue';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Group } from '@/ui/a11y/Group';
import { IconButton } from '@/ui/buttons/IconButton';
import { useWrite } from '@/ui/data/useWrite';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { fmtWhen, isOverdue, type AppTask } from './task';
import { DELETE, DONE, LATE } from '../tints';

interface TaskRowProps {
  task: AppTask;
  done: boolean;
  now: Date;
  /** Called after a change, whatever its outcome. */
  onChanged: () => Promise<void>;
}

/** When a row last left the list: what has moved under the finger isn't what it aimed at. */
let movedAt = -Infinity;

export function TaskRow({ task, done, now, onChanged }: TaskRowProps) {
  const theme = useTheme();
  const write = useWrite((send: typeof api.appTaskDone) => send(task.id), {
    onFailed: (message) => showToast(message),
  });
  const change = async (send: typeof api.appTaskDone) => {
    if (performance.now() - movedAt < DOUBLE_TAP_MS) return;
    const hasLeft = await write.run(send);
    await onChanged();
    if (hasLeft) movedAt = performance.now();
  };

  const isReminder = task.kind === 'reminder';
  const late = !done && isOverdue(task.due_at, now);
  return (
    <Group name={task.title}>
      <Card style={styles.row}>
        {done ? (
          <View style={styles.check}>
            <Icon name="checkmark-circle" size={24} color={DONE} />
          </View>
        ) : (
          <IconButton
            icon="ellipse-outline"
            label="Mark as done"
            iconSize={24}
            color={theme.sub}
            onPress={() => change(api.appTaskDone)}
          />
        )}
        <View style={styles.texts}>
          <Text
            variant="body"
            weight="600"
            tone={done ? 'sub' : 'ink'}
            numberOfLines={2}
            translate={false}
            style={done && styles.struck}
          >
            {task.title}
          </Text>
          <HStack wrap style={styles.marks}>
            <Text variant="caption" weight="600" tone={isReminder ? 'primary' : 'sub'}>
              {isReminder ? 'Reminder' : 'Task'}
            </Text>
            {task.assignee ? (
              <Text variant="caption" tone="sub" translate={false}>{`· ${task.assignee}`}</Text>
            ) : null}
            {task.due_at ? (
              <Text
                variant="caption"
                tone="sub"
                weight={late ? '700' : undefined}
                translate={false}
                style={late && { color: legible(LATE, theme.card) }}
              >
                {`· ${fmtWhen(task.due_at, now)}`}
              </Text>
            ) : null}
          </HStack>
        </View>
        <IconButton
          icon="trash-outline"
          label="Delete task"
          iconSize={18}
          color={legible(DELETE, theme.card)}
          onPress={() => change(api.appTaskDelete)}
        />
      </Card>
    </Group>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: 10, paddingHorizontal: 2 },
  check: { width: 48, alignItems: 'center' },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  struck: { textDecorationLine: 'line-through' },
  marks: { columnGap: 4 },
});
