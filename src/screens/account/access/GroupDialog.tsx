/*
 * Shows the dialog that names a group and ticks the screens it opens. It keeps no state: the group
 * comes in as a prop, and each edit hands a complete changed copy to `access.editGroup`, whose
 * result is expected back through that prop. Saving passes on the group as last rendered. While
 * `busy` is set, the dialog is locked.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { LabelledField } from '@/ui/forms/Labelled';
import { HStack } from '@/ui/layout/HStack';
import { Dialog } from '@/ui/overlays/Dialog';
import { Text } from '@/ui/Text';

import type { AppUserGroup } from './access';
import { ScreenChecklist } from './ScreenChecklist';
import type { UserAccess } from './useUserAccess';

export function GroupDialog({ group, access }: { group: AppUserGroup; access: UserAccess }) {
  const { busy, editGroup } = access;
  const { danger } = useTheme();
  const { id, name, screens } = group;
  // The group holds only screen keys. Sections and labels are borrowed from the record loaded for
  // a user, so without one there is nothing to tick and a hint takes the list's place.
  const { record } = access.screens;
  // Builds a new array instead of changing the prop. With Compare and Orders ticked, pressing
  // Orders leaves Compare, and pressing Rewards appends it as a third key.
  const toggle = (key: string) =>
    editGroup({
      ...group,
      screens: screens.includes(key) ? screens.filter((other) => other !== key) : [...screens, key],
    });
  // A null `id` marks a group that has not been saved, so there is nothing to remove yet.
  const footer = (
    <HStack gap={10} align="stretch">
      {id === null ? null : (
        <ActionButton
          title="Remove"
          variant="outline"
          color={danger}
          disabled={busy}
          onPress={() => access.removeGroup(id, name)}
        />
      )}
      <ActionButton
        title="Save group"
        loading={busy}
        onPress={() => access.saveGroup(group)}
        style={styles.save}
      />
    </HStack>
  );
  return (
    <Dialog
      visible
      title={id === null ? 'New group' : 'Edit group'}
      locked={busy}
      footer={footer}
      onClose={access.closeGroup}
    >
      <LabelledField
        label="Group name"
        value={name}
        autoCapitalize="words"
        onChangeText={(text) => editGroup({ ...group, name: text })}
      />
      <Text variant="caption" tone="sub">
        Pick the screens this group opens. A member sees exactly these, unless User Access forces
        something on or off for them individually.
      </Text>
      {record ? (
        <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.list}>
          <ScreenChecklist
            sections={record.sections}
            isChecked={({ key }) => screens.includes(key)}
            onPress={toggle}
          />
        </ScrollView>
      ) : (
        <Text variant="label">Open any user once to load the screen list.</Text>
      )}
    </Dialog>
  );
}

/**
 * The height limit makes the checklist scroll inside the dialog, so a long one can't push the
 * footer away.
 */
const styles = StyleSheet.create({ list: { maxHeight: 300 }, save: { flex: 1 } });
