/*
 * Lays out the sign-in page. A single useSignIn call owns the role, the form, the busy flag and
 * the message, and the screen hands parts of it to the role switch, the form and the face
 * components so that they stay in step. The card holds either the face zone or the password form,
 * with the customer extras or the role's note under the form.
 */
import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { asText } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { serifFont } from '@/theme/typography';
import { IconButton } from '@/ui/buttons/IconButton';
import { FormLock } from '@/ui/forms/FormLock';
import { LanguageSwitch } from '@/ui/forms/LanguageSwitch';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { useTopInset } from '@/ui/layout/insets';
import { Ornament } from '@/ui/layout/Ornament';
import { Screen } from '@/ui/layout/Screen';
import { Reveal } from '@/ui/motion/Reveal';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { CustomerOptions } from './CustomerOptions';
import { RoleSwitch } from './RoleSwitch';
import { SignInForm } from './SignInForm';
import { TrustPoints } from './TrustPoints';
import { useSignIn } from './useSignIn';
import { Brand } from '../Brand';
import { FaceScan } from '../face/FaceScan';
import { FaceZone } from '../face/FaceZone';

/** `role` preselects a role in a build that has several. */
export function LoginScreen({ role: requestedRole }: ScreenProps<'Login'>) {
  const { config, moduleConfig, feat } = useConfig();
  const { t } = useLanguage();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const nav = useNav();
  // The role is read on the first render only, because useSignIn keeps the choice in state. A role
  // that this build doesn't offer falls back to the first one in its list.
  const signIn = useSignIn(asText(requestedRole));
  // The busy flag also goes to the lock around the role switch, because a running attempt keeps
  // the role it started with.
  const { role, roles, face, busy, message } = signIn;
  // A title or subtitle set for the page replaces that of every role. Without one, the admin role
  // shows the translation of admin_erp, or else "Admin · ERP".
  const options = moduleConfig('login');
  // The brand chains these with ||, so an empty string falls through like a missing value:
  // app_name "" and name "Shop" give "SHOP".
  const { app_name: appName, name } = config.app;
  const isCustomer = role.key === 'customer';
  const paddingTop = useTopInset(8);

  // FaceScan and face.matcher stand outside the branch that swaps the face zone and the form, so a
  // swap doesn't unmount them. The empty View in the header holds the left place when there is no
  // back button; with space-between, a lone language switch would move to the left.
  return (
    <Screen header={null} width={480} style={{ paddingTop }}>
      <HStack align="stretch" justify="space-between" style={styles.header}>
        {nav?.canGoBack ? (
          <IconButton icon="arrow-back" label="Go back" onPress={nav.goBack} />
        ) : (
          <View />
        )}
        <LanguageSwitch tint={theme.primary} dark={theme.dark} />
      </HStack>
      <View style={styles.content}>
        <View>
          <Brand
            name={(appName || name || t('customer_portal', 'CUSTOMER PORTAL')).toUpperCase()}
            translate={false}
            logoStyle={styles.logo}
          />
          <Ornament outline style={styles.ornament} />
        </View>
        <Reveal rise={20} duration={240}>
          <Card style={styles.card}>
            <FormLock busy={busy}>
              {roles.length > 1 && (
                <RoleSwitch roles={roles} value={role} onChange={signIn.choose} />
              )}
            </FormLock>
            <View>
              <Text role="heading" style={styles.title}>
                {asText(options.title) || t(role.titleKey, role.title)}
              </Text>
              <Text variant="body" tone="sub" style={styles.subtitle}>
                {asText(options.subtitle) || t(role.subKey, role.sub)}
              </Text>
            </View>
            <Ornament line={22} />
            {face.showsZone ? (
              <FaceZone face={face} busy={busy} message={message} />
            ) : (
              <>
                <SignInForm {...signIn} />
                {isCustomer ? (
                  <>
                    <CustomerOptions />
                    {feat('login', 'security_badges') && <TrustPoints />}
                  </>
                ) : (
                  <Text variant="small" tone="sub" style={styles.note}>
                    {role.note}
                  </Text>
                )}
              </>
            )}
          </Card>
        </Reveal>
      </View>
      {face.purpose && <FaceScan purpose={face.purpose} face={face} busy={busy} />}
      {face.matcher}
    </Screen>
  );
}

/**
 * The shadow is four times as strong on a dark theme, 0.28 against 0.07, since black hardly shows
 * on a dark ground.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    header: { minHeight: 48 },
    content: { flexGrow: 1, justifyContent: 'center', gap: 20 },
    logo: { width: 92, height: 58 },
    ornament: { marginTop: 7, marginBottom: -6 },
    card: {
      gap: 14,
      paddingHorizontal: 20,
      paddingTop: 24,
      paddingBottom: 12,
      borderRadius: 24,
      boxShadow: `0 12px 40px rgba(0,0,0,${t.dark ? 0.28 : 0.07})`,
    },
    title: { ...serifFont(t), color: t.ink, fontSize: 28, lineHeight: 36, textAlign: 'center' },
    subtitle: { marginTop: 2, textAlign: 'center' },
    note: { paddingBottom: 10, textAlign: 'center' },
  });
