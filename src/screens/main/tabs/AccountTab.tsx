import { StyleSheet } from 'react-native';

import { useLanguage, useSession } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { LanguageSwitch } from '@/ui/forms/LanguageSwitch';
import { Card } from '@/ui/layout/Card';
import { MenuRow } from '@/ui/layout/MenuRow';
import { useNav } from '@/ui/navigation/nav';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { LaterTab } from './LaterTab';

export function AccountTab({ tabKey }: MainTabProps) {
  const { isAuthed, logout } = useSession();
  const { t } = useLanguage();
  const nav = useNav();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const signOut = async () => {
    await logout();
    nav?.reset('Login');
  };
  return (
    <LaterTab tabKey={tabKey}>
      <Card style={styles.card}>
        <View style={styles.language}>
          <Text style={styles.label}>{t('language')}</Text>
          <LanguageSwitch tint={theme.primary} dark={theme.dark} />
        </View>
        {isAuthed ? (
          <MenuRow last icon="log-out-outline" label="Sign out" right={null} onPress={signOut} />
        ) : (
          <MenuRow
            last
            icon="person-outline"
            label={t('login')}
            onPress={() => nav?.navigate('Login')}
          />
        )}
      </Card>
    </LaterTab>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { width: '100%', maxWidth: 440, alignSelf: 'center', marginTop: 16 },
    language: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: 56,
      borderBottomWidth: t.borderWidth,
      borderBottomColor: t.line,
    },
    label: { color: t.ink, fontSize: 14.5, lineHeight: 20, fontWeight: '700' },
  });
