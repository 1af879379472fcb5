import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useSession } from '@/context/app';
import { alpha } from '@/theme/colour';
import { useStyles } from '@/theme/current';
import { depthStyles } from '@/theme/depth';
import { HStack } from '@/ui/layout/HStack';
import { DepthRow } from '@/ui/layout/MenuRow';
import { Screen } from '@/ui/layout/Screen';
import { Avatar } from '@/ui/media/Avatar';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { HUB_ROWS, type HubRow, type Picker } from './rows';
import { ThemePicker } from '../appearance/ThemePicker';
import { DangerRow } from '../kit/DangerRow';
import { useSignOut } from '../kit/useSignOut';
import { LanguagePicker } from '../pickers/LanguagePicker';
import { VoiceLanguagePicker } from '../pickers/VoiceLanguagePicker';

const ROSE = '#e11d48';

export function AccountHubScreen() {
  const { isAdmin } = useSession();
  const { feat } = useConfig();
  const nav = useNav();
  const switchTab = useTabSwitch();
  const signOut = useSignOut();
  const [picker, setPicker] = useState<Picker | null>(null);
  const closePicker = () => setPicker(null);

  const rows = HUB_ROWS.filter(
    ({ key, always, adminOnly }) => always || (feat('more', key) && (isAdmin || !adminOnly)),
  );
  const open = ({ to }: HubRow) => {
    if ('picker' in to) setPicker(to.picker);
    else if ('tab' in to) switchTab(to.tab);
    else nav?.navigate(to.route);
  };
  return (
    <Screen
      title="Profile & Settings"
      subtitle="Your details and preferences"
      onBack={useBackOrMain()}
    >
      <ProfileCard />
      {rows.map((row) => (
        <DepthRow
          key={row.key}
          icon={row.icon}
          label={row.label}
          sub={row.sub}
          onPress={() => open(row)}
        />
      ))}
      <DangerRow
        icon="log-out-outline"
        label="Log out"
        color={ROSE}
        onPress={signOut}
        style={styles.logOut}
      />
      <ThemePicker visible={picker === 'appearance'} onClose={closePicker} />
      <LanguagePicker visible={picker === 'language'} onClose={closePicker} />
      <VoiceLanguagePicker visible={picker === 'voice'} onClose={closePicker} />
    </Screen>
  );
}

function ProfileCard() {
  const { user } = useSession();
  const depth = useStyles(depthStyles);
  return (
    <HStack gap={14} style={[depth.card, styles.profile]}>
      <Avatar size={56} />
      <View style={styles.names}>
        <Text variant="heading" translate={!user?.name} numberOfLines={1}>
          {user?.name || 'Guest'}
        </Text>
        <Text variant="small" tone="primary" translate={!user} numberOfLines={1}>
          {user ? user.email || user.phone : 'Not signed in'}
        </Text>
      </View>
    </HStack>
  );
}

const styles = StyleSheet.create({
  profile: { marginBottom: 16 },
  names: { flex: 1, minWidth: 0 },
  logOut: { marginTop: 8, borderRadius: 15, backgroundColor: alpha(ROSE, 0.08) },
});
