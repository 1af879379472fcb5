/*
 * Edits one user in a full-screen modal: profile, user type, group and, once the user exists,
 * single screens. The draft lives in `access`, so fields send their changes there and show what
 * comes back as `user`. Screens take another path: they come from the record in `access.screens`,
 * and presses go to `access.cycleScreen` instead of into the draft.
 */
import { StyleSheet } from 'react-native';

import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Chip } from '@/ui/forms/Chip';
import { FormLock } from '@/ui/forms/FormLock';
import { LabelledField } from '@/ui/forms/Labelled';
import { Segmented } from '@/ui/forms/Segmented';
import { Badge } from '@/ui/layout/Badge';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Screen } from '@/ui/layout/Screen';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';

import { isEnabled, type ScreenGrant, type UserDraft } from './access';
import { ScreenChecklist } from './ScreenChecklist';
import type { UserAccess } from './useUserAccess';
import { Section } from '../kit/Section';
import { accountStyles, FORM_WIDTH } from '../kit/styles';

/**
 * The control needs two named segments, while the draft holds one boolean, `is_admin`. The key is
 * translated in both directions where the control is rendered.
 */
const USER_TYPES = [
  { key: 'normal', label: 'Normal' },
  { key: 'admin', label: 'Admin' },
] as const;

interface UserEditorProps {
  user: UserDraft;
  access: UserAccess;
}

export function UserEditor({ user, access }: UserEditorProps) {
  const { busy, changeUser, closeUser } = access;
  const { danger } = useTheme();
  const shared = useStyles(accountStyles);
  // A null `id` means that the user has not been saved yet. It switches the titles, the password
  // label and the left footer button, and hides the screen list, which needs an id to reset.
  const { id } = user;
  const title = id === null ? 'New User' : 'Edit User';
  // Supplies the value and change handler of a text field. Typing "a" into an empty email field
  // calls `changeUser({ email: 'a' })`: only the changed key is sent, unlike `editGroup`, which
  // takes the whole group.
  const field = (key: 'name' | 'email' | 'phone' | 'password') => ({
    value: user[key],
    onChangeText: (text: string) => changeUser({ [key]: text }),
  });
  // The left button depends on whether the user exists: a new one can only be cancelled, a saved
  // one can be removed. Both are disabled while a request is running.
  const footer = (
    <HStack gap={10} align="stretch">
      {id === null ? (
        <ActionButton
          title="Cancel"
          variant="outline"
          disabled={busy}
          onPress={closeUser}
          style={styles.button}
        />
      ) : (
        <ActionButton
          title="Remove user"
          variant="outline"
          color={danger}
          disabled={busy}
          onPress={() => access.removeUser(id, user.name)}
          style={styles.button}
        />
      )}
      <ActionButton
        title="Save & notify"
        loading={busy}
        onPress={() => access.saveUser(user)}
        style={styles.button}
      />
    </HStack>
  );
  // The group chips start with a made-up "No group" of id 0, the only one whose label is
  // translated. Ids are compared as strings, so a `group_id` of "3" still matches group 3. Until
  // the groups have loaded, "No group" is the only chip.
  return (
    <Modal label={title} animationType="slide" onRequestClose={closeUser}>
      <Screen
        title={title}
        subtitle={id === null ? 'Create a portal account' : 'Profile & everything they can open'}
        onBack={closeUser}
        footer={footer}
        width={FORM_WIDTH}
        style={shared.content}
      >
        <FormLock busy={busy}>
          <Section title="PROFILE">
            <Card style={shared.form}>
              <LabelledField {...field('name')} label="Full name" autoCapitalize="words" />
              <LabelledField {...field('email')} label="Email" keyboardType="email-address" />
              <LabelledField {...field('phone')} label="Phone" keyboardType="phone-pad" />
              <LabelledField
                {...field('password')}
                label={id === null ? 'Password' : 'New password (leave blank to keep)'}
                secureTextEntry
                autoComplete="new-password"
              />
            </Card>
          </Section>
          <Section title="USER TYPE">
            <Segmented
              label="User type"
              segments={USER_TYPES}
              value={user.is_admin ? 'admin' : 'normal'}
              onChange={(type) => changeUser({ is_admin: type === 'admin' })}
            />
            <Text variant="caption" tone="sub">
              An Admin sees every screen and every price, whatever the group says.
            </Text>
          </Section>
          <Section title="GROUP">
            <HStack wrap gap={8}>
              {[{ id: 0, name: 'No group' }, ...(access.groups.data ?? [])].map((group) => (
                <Chip
                  key={group.id}
                  label={group.name}
                  translate={!group.id}
                  active={String(group.id) === String(user.group_id)}
                  onPress={() => changeUser({ group_id: group.id ?? 0 })}
                />
              ))}
            </HStack>
          </Section>
          {id === null ? (
            <Text variant="small" tone="sub">
              Save the user first, then pick their screens.
            </Text>
          ) : (
            <Section
              title="SCREENS"
              action={{ title: 'Reset to group', onPress: () => access.resetScreens(id) }}
            >
              <Card>
                <UserScreens user={user} access={access} />
              </Card>
            </Section>
          )}
        </FormLock>
      </Screen>
    </Modal>
  );
}

/**
 * Looks at the draft's `is_admin` first, so switching the type above swaps this part at once,
 * before saving. The error comes before the loading state because a failed first load has no
 * record either and would otherwise seem to load forever.
 */
function UserScreens({ user, access }: UserEditorProps) {
  const { record, error, reload } = access.screens;
  if (user.is_admin) {
    return (
      <Text variant="small" tone="sub">
        This user is an Admin — every screen is open. Switch them to Normal to pick screens.
      </Text>
    );
  }
  if (error) return <FeedbackState error message={error} onRetry={reload} />;
  if (!record) return <FeedbackState loading />;
  // `isEnabled` gets the record's `is_admin`, not the draft's, which is always false or unset by
  // this point.
  return (
    <ScreenChecklist
      sections={record.sections}
      isChecked={(screen) => isEnabled(screen, record.is_admin)}
      renderState={({ manual }) => <OverrideBadge manual={manual} />}
      onPress={access.cycleScreen}
    />
  );
}

function OverrideBadge({ manual }: Pick<ScreenGrant, 'manual'>) {
  const { sub, success, danger } = useTheme();
  // `manual` has three states, so null must be told apart from false before the truth test. Null
  // follows the group, true is forced on and false is forced off; without this line, null would
  // show as "forced off".
  if (manual === null) return <Badge text="group" color={sub} />;
  return manual ? (
    <Badge text="forced on" color={success} />
  ) : (
    <Badge text="forced off" color={danger} />
  );
}

const styles = StyleSheet.create({ button: { flex: 1 } });
