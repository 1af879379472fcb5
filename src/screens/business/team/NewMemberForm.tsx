import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Field, PasswordField } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { TEAM_ROLES, type NewMember } from './team';
import { Section } from '../kit/blocks';

interface NewMemberFormProps {
  member: NewMember;
  busy: boolean;
  onChange: (member: NewMember) => void;
  onCancel: () => void;
  onSubmit: () => unknown;
}

export function NewMemberForm({ member, busy, onChange, onCancel, onSubmit }: NewMemberFormProps) {
  const { primary, faint } = useTheme();
  const input = (name: keyof NewMember, label: string) => ({
    placeholder: label,
    accessibilityLabel: label,
    value: member[name],
    onChangeText: (text: string) => onChange({ ...member, [name]: text }),
  });
  return (
    <Section title="Add a team member">
      <FormLock busy={busy}>
        <View style={styles.form}>
          <Field
            autoFocus
            icon="person-outline"
            autoCapitalize="words"
            {...input('name', 'Name')}
          />
          <Field icon="mail-outline" keyboardType="email-address" {...input('email', 'Email')} />
          <PasswordField autoComplete="off" {...input('password', 'Temporary password')} />
          <View role="radiogroup">
            {TEAM_ROLES.map(({ role, label }) => {
              const checked = role === member.role;
              return (
                <Touchable
                  key={role}
                  accessibilityRole="radio"
                  accessibilityState={{ checked }}
                  onPress={() => onChange({ ...member, role })}
                  style={styles.radio}
                >
                  <Icon
                    name={checked ? 'radio-button-on' : 'radio-button-off'}
                    color={checked ? primary : faint}
                  />
                  <Text variant="small" style={styles.fill}>
                    {label}
                  </Text>
                </Touchable>
              );
            })}
          </View>
          <HStack gap={8} align="stretch">
            <ActionButton title="Cancel" variant="outline" onPress={onCancel} />
            <ActionButton
              title={busy ? 'Saving…' : 'Add member'}
              loading={busy}
              onPress={onSubmit}
              style={styles.fill}
            />
          </HStack>
        </View>
      </FormLock>
    </Section>
  );
}

const styles = StyleSheet.create({
  form: { gap: 10, marginTop: 6 },
  radio: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  fill: { flex: 1 },
});
