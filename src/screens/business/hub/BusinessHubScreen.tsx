/*
 * Draws the business hub: a greeting, the headline figures and the grouped links to the business
 * screens. The context decides which pages are linked and whether the login counts as unlinked,
 * while the overview supplies the name and the figures. The two load separately, so each part of
 * the screen copes with either being null. Pull-to-refresh reloads both.
 */
import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import { isUnlinked, useBizContext } from '@/context/portal/bizContext';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useAccent, useStyles } from '@/theme/current';
import { Avatar } from '@/ui/media/Avatar';
import { GlowHalo } from '@/ui/motion/GlowHalo';
import { Reveal } from '@/ui/motion/Reveal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { MenuGroup, useAccountLinks, usePageLinks } from './MenuGroup';
import { useOverview, type Overview } from './overview';
import { BizPage } from '../kit/BizPage';
import { KpiRow } from '../kit/blocks';
import { TintedText } from '../kit/controls';
import { amt } from '../kit/figures';
import { TINT } from '../kit/tints';

export function BusinessHubScreen() {
  const styles = useStyles(makeStyles);
  const { user } = useSession();
  const [context, reloadContext] = useBizContext();
  const [overview, reloadOverview] = useOverview();
  // Groups without a page are still in this list; `MenuGroup` draws nothing for them.
  const { groups } = usePageLinks(context);
  const { wishlist, addresses, notifications, profile } = useAccountLinks();
  // Until the context has loaded, or if it has no role, the user counts as the owner. The subtitle
  // then reads 'Your account with us' instead of naming a role.
  const role = context?.role ?? 'owner';

  // The name falls back from the ledger to the contact to the session's user, and `||` skips empty
  // texts on the way. `symbol` must come after the spread of `overview`, or the overview's own
  // symbol, which may be empty, would replace the fallback to the context's currency. The groups
  // start at index 1, after the greeting; with three groups they take 1 to 3, and the fixed last
  // group follows with 5.
  return (
    <BizPage
      title="My business"
      subtitle={role === 'owner' ? 'Your account with us' : `Signed in as ${role}`}
      onRefresh={() => Promise.all([reloadContext(true), reloadOverview()])}
    >
      <View style={styles.column}>
        <Greeting
          name={overview?.ledgerName || overview?.contactName || user?.name}
          unlinked={isUnlinked(context)}
        />
        {overview ? (
          <Figures {...overview} symbol={overview.symbol || context?.currency.symbol || ''} />
        ) : null}
        {groups.map((group, index) => (
          <MenuGroup key={group.title} {...group} index={index + 1} detailed />
        ))}
        <MenuGroup
          title="SAVED & ACCOUNT"
          links={[wishlist, addresses, notifications, profile]}
          index={5}
          detailed
        />
      </View>
    </BizPage>
  );
}

/**
 * Without a name, the avatar uses 'A' and the heading says 'Welcome'. That word is translated, but
 * a real name is not.
 */
function Greeting({ name, unlinked }: { name?: string; unlinked: boolean }) {
  const styles = useStyles(makeStyles);
  const { gold } = useAccent();
  return (
    <Reveal style={styles.greeting}>
      <View>
        <GlowHalo color={gold} size={120} strength={0.35} />
        <Avatar name={name || 'A'} size={52} />
      </View>
      <View style={styles.texts}>
        <Text variant="caption" tone="sub" weight="700">
          Hello,
        </Text>
        <Text variant="heading" translate={!name} numberOfLines={1}>
          {name || 'Welcome'}
        </Text>
        {unlinked ? (
          <TintedText variant="caption" weight="700" tint={TINT.amber}>
            Account not linked yet
          </TintedText>
        ) : null}
      </View>
    </Reveal>
  );
}

/**
 * A user who may not see the accounts has no `owed`, and then the whole row is left out, the order
 * count included. Zero overdue or memo figures become false instead of an item. With a total of
 * 500, nothing overdue, 3 orders and no memo, just 'Outstanding' and 'Orders' remain. The order
 * count stays even at 0.
 */
function Figures({ owed, orders, memo, symbol }: Overview) {
  const { deep } = useAccent();
  if (!owed) return null;
  const { total, overdue } = owed;
  return (
    <KpiRow
      items={[
        { label: 'Outstanding', value: amt(total, symbol), tint: total > 0 ? deep : TINT.green },
        overdue > 0 && { label: 'Overdue', value: amt(overdue, symbol), tint: TINT.red },
        { label: 'Orders', value: String(orders), tint: TINT.blue },
        memo > 0 && { label: 'On memo', value: String(memo), tint: TINT.violet },
      ]}
    />
  );
}

/**
 * The halo is 120 wide behind an avatar of 52, so `overflow: 'hidden'` on the greeting is what
 * cuts it off at the card's edge.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    column: { gap: 12 },
    greeting: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 14,
      padding: 14,
      overflow: 'hidden',
      borderWidth: 1,
      borderRadius: 18,
      borderColor: alpha(t.primary, 0.22),
      backgroundColor: t.card,
    },
    texts: { flex: 1, minWidth: 0 },
  });
