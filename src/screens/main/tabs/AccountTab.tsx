/*
 * Shows the account tab's placeholder with a card beneath it, holding a language switch and one
 * session row. The session decides whether that row signs out or opens the login screen. Both ways
 * lead to the route `Login`, but signing out resets the navigation instead of adding to it.
 */
import { StyleSheet } from 'react-native';

import { useLanguage, useSession } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { LanguageSwitch } from '@/ui/forms/LanguageSwitch';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { MenuRow } from '@/ui/layout/MenuRow';
import { useNav } from '@/ui/navigation/nav';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';

import { ComingSoonTab } from './ComingSoonTab';

export function AccountTab({ tabKey }: MainTabProps) {
  const { isAuthed, logout } = useSession();
  const { t } = useLanguage();
  const nav = useNav();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const signOut = async () => {
    // The reset waits for the logout, so the login screen isn't shown while the session is still
    // ending. If the logout rejects, the reset is skipped.
    await logout();
    // `nav` can be missing; the logout then still runs, without a change of screen.
    nav?.reset('Login');
  };
  return (
    <ComingSoonTab tabKey={tabKey}>
      <Card style={styles.card}>
        <HStack justify="space-between" style={styles.language}>
          <Text variant="body" weight="700">
            {t('language')}
          </Text>
          <LanguageSwitch tint={theme.primary} dark={theme.dark} />
        </HStack>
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
    </ComingSoonTab>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { width: '100%', maxWidth: 440, alignSelf: 'center', marginTop: 16 },
    language: { minHeight: 56, borderBottomWidth: t.borderWidth, borderBottomColor: t.line },
  });
