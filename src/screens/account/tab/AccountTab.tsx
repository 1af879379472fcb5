/*
 * Shows the account tab: a greeting, then either the business menu or the customer's cards and
 * menu, then the debug switch, the delete row and the app version. Both menus receive the same
 * actions object, so language, appearance, logout and the app switch behave alike in either. The
 * menus only ask for a picker; the pickers themselves are rendered here, at the end of the screen.
 * Switches in the configuration hide single parts of the greeting and of the customer's view.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useSession } from '@/context/app';
import { useBizMenuOn } from '@/context/portal/bizMenu';
import { api } from '@/net/storefront';
import { canSwitchToErp } from '@/screens/auth';
import { BizAccountMenu } from '@/screens/business';
import { readMyStatus } from '@/screens/care';
import { useStyles } from '@/theme/current';
import { useLoad } from '@/ui/data/useLoad';
import { HStack } from '@/ui/layout/HStack';
import { useTopInset } from '@/ui/layout/insets';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Avatar } from '@/ui/media/Avatar';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { CustomerMenu } from './CustomerMenu';
import { DebugModeRow } from './DebugModeRow';
import { summaryOf } from './summary';
import { AccountInformation, greetingName, SummaryCards } from './SummaryCards';
import { ThemePicker } from '../appearance/ThemePicker';
import { DangerRow } from '../kit/DangerRow';
import { accountStyles } from '../kit/styles';
import { useSignOut } from '../kit/useSignOut';
import { LanguagePicker } from '../pickers/LanguagePicker';

export function AccountTab() {
  const { user } = useSession();
  const isTrade = useBizMenuOn();
  const { config, feat } = useConfig();
  const nav = useNav();
  const shared = useStyles(accountStyles);
  const top = useTopInset(10);
  const signOut = useSignOut();
  // A hook can't depend on isTrade, so this runs in both modes, though only the customer's cards
  // use the result. summaryOf accepts a missing status and gives null amounts, so the cards can be
  // drawn before the data is there.
  const status = useLoad(api.myStatus, [], readMyStatus);
  // Compared with true so that anything but a positive answer, such as data that hasn't arrived,
  // keeps the ERP row hidden.
  const canSwitchApp = useLoad(canSwitchToErp, []).data === true;
  // One value serves both pickers, so they can't be open together; null means neither is.
  const [picker, setPicker] = useState<'appearance' | 'language' | null>(null);
  const closePicker = () => setPicker(null);
  // Spread into either menu, so the keys have to match BizAccountMenuProps. CustomerMenu takes
  // that type with no optional props.
  const actions = {
    onLanguage: () => setPicker('language'),
    onAppearance: () => setPicker('appearance'),
    onLogout: signOut,
    canSwitchApp,
  };

  return (
    <Screen header={<View style={{ height: top }} />} style={styles.content}>
      <Greeting />
      {isTrade ? (
        <View style={styles.businessMenu}>
          <BizAccountMenu {...actions} />
        </View>
      ) : (
        <View style={styles.block}>
          {feat('account', 'account_summary') ? (
            <SummaryCards user={user} summary={summaryOf(status.data)} />
          ) : null}
          {feat('account', 'account_information') ? <AccountInformation user={user} /> : null}
          <CustomerMenu {...actions} />
        </View>
      )}
      <View style={styles.block}>
        <DebugModeRow />
        <DangerRow
          icon="trash-outline"
          label="Delete Account"
          color="#b91c1c"
          onPress={() => nav?.navigate('DeleteAccount')}
        />
        <Text variant="caption" tone="faint" translate={false} style={shared.centered}>
          {`${config.app.app_name || 'Q&V'} · v${config.app.version || '1.0.0'}`}
        </Text>
      </View>
      <ThemePicker visible={picker === 'appearance'} onClose={closePicker} />
      <LanguagePicker visible={picker === 'language'} onClose={closePicker} />
    </Screen>
  );
}

function Greeting() {
  const { user } = useSession();
  const { feat } = useConfig();
  const shared = useStyles(accountStyles);
  const hasHeader = feat('account', 'profile_header');
  const hasWelcome = feat('account', 'welcome_message');
  // The two switches are independent: without profile_header the avatar and name go, but the
  // welcome line can stay. With both off, null avoids an empty row that would still take up the
  // content's gap.
  if (!hasHeader && !hasWelcome) return null;
  return (
    <HStack gap={14} style={styles.greeting}>
      {hasHeader ? <Avatar size={54} /> : null}
      <View style={shared.fill}>
        {hasHeader ? (
          <Text variant="title" accessibilityRole="header" aria-level={1} numberOfLines={2}>
            <Text>{'Hello, '}</Text>
            <Text translate={false}>{greetingName(user)}</Text>
          </Text>
        ) : null}
        {hasWelcome ? (
          <Text variant="small" tone="sub">
            Manage your business and account.
          </Text>
        ) : null}
      </View>
    </HStack>
  );
}

/**
 * The content has no side padding, so a block that needs a margin sets SCREEN_MARGIN itself; one
 * added without it would reach the screen's edges.
 */
const styles = StyleSheet.create({
  // The business menu brings its own side margins.
  content: { gap: 12, paddingHorizontal: 0 },
  // Keeps the rows below it at the bottom while it loads.
  businessMenu: { flexGrow: 1 },
  block: { gap: 12, paddingHorizontal: SCREEN_MARGIN },
  greeting: { paddingHorizontal: SCREEN_MARGIN, paddingBottom: 4 },
});
