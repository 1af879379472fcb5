import { StyleSheet } from 'react-native';

import { useLanguage } from '@/context/app';
import { Segmented } from '@/ui/forms/Segmented';

import type { LoginRole } from './roles';

interface RoleSwitchProps {
  roles: readonly LoginRole[];
  value: LoginRole;
  onChange: (role: LoginRole) => void;
}

/** Selects the role to sign in as, in a build that has several. */
export function RoleSwitch({ roles, value, onChange }: RoleSwitchProps) {
  const { t } = useLanguage();
  return (
    <Segmented
      label="Sign in as"
      segments={roles.map(({ key, label, icon }) => ({
        key,
        icon,
        label: t(`role_${key}`, label),
      }))}
      style={styles.wide}
      value={value.key}
      onChange={(key) => onChange(roles.find((role) => role.key === key) ?? value)}
    />
  );
}

// Five labels need the full width of the card.
const styles = StyleSheet.create({ wide: { marginHorizontal: -10 } });
