/*
 * Draws the account tab's menu for a trade customer: a strip with the amounts owed, the recent
 * documents, the groups of links and a logout row. `AccountMenu` runs the data hooks and passes
 * their results down, so the parts below it load nothing themselves. The business context decides
 * which pages are listed, the overview supplies the figures of the strip, and the `account`
 * switches decide which of the other rows appear. A failed document list is retried through one
 * function that reloads the lists, the overview and the context together.
 */
import { StyleSheet, type ViewStyle } from 'react-native';

import { useConfig, useSession } from '@/context/app';
import { isUnlinked, useBizContext } from '@/context/portal/bizContext';
import { bizMenuOn } from '@/context/portal/bizMenu';
import { switchToErpApp } from '@/screens/auth';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { useTextScale } from '@/ui/displayPrefs';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Reveal } from '@/ui/motion/Reveal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { BizAccountMenuProps } from './BizAccountMenu';
import { MenuGroup, useAccountLinks, usePageLinks, type MenuLink } from './MenuGroup';
import { useOverview } from './overview';
import { RecentDocuments, useDocumentList } from './RecentDocuments';
import { TintedText } from '../kit/controls';
import { amt } from '../kit/figures';
import { IconDisc } from '../kit/IconDisc';
import { TINT } from '../kit/tints';

/**
 * A fixed colour, not one from the theme, so the logout row looks the same in each theme. The
 * chevron and the border use it with a lower alpha.
 */
const WARNING = '#b9542f';

export function AccountMenu({
  onLanguage,
  onAppearance,
  onLogout,
  canSwitchApp,
}: BizAccountMenuProps) {
  const styles = useStyles(makeStyles);
  const { feat } = useConfig();
  const { isAuthed } = useSession();
  const [context, reloadContext] = useBizContext();
  const [overview, reloadOverview] = useOverview();
  const sales = useDocumentList('sales');
  const orders = useDocumentList('po');
  const { pages, groups } = usePageLinks(context);
  const links = useAccountLinks();
  // This check has to stay below the hooks. React needs the same hooks in the same order on each
  // render, and `isAuthed` can change while the menu is mounted.
  if (!bizMenuOn(feat, isAuthed)) return null;

  const on = (key: string) => feat('account', key);
  // `||` also skips an empty symbol: with '' in the overview and '$' in the context, the amounts
  // show '$'.
  const symbol = overview?.symbol || context?.currency.symbol || '';
  // Falsy in three cases: the switch is off, the overview hasn't loaded or failed, or the user may
  // not see the accounts. A customer who owes nothing has an object with zeros instead, which is
  // truthy, so the strip still appears.
  const owed = on('account_summary') ? overview?.owed : null;
  // Rows that are off stay in the list as false or undefined until `allGroups` filters them out.
  // Profile needs just one of its two switches, while language, appearance and the app switch need
  // both their switch and the matching prop from the caller.
  const account: (MenuLink | false | undefined)[] = [
    (on('profile_edit') || on('change_password')) && links.profile,
    on('addresses') && links.addresses,
    on('notifications') && links.notifications,
    on('language') &&
      onLanguage && { icon: 'language-outline', label: 'Language', onPress: onLanguage },
    on('appearance') &&
      onAppearance && { icon: 'color-palette-outline', label: 'Appearance', onPress: onAppearance },
    on('app_switch') &&
      canSwitchApp && {
        icon: 'swap-horizontal-outline',
        label: 'Switch to ERP app',
        onPress: switchToErpApp,
      },
  ];
  const saved = [on('wishlist') && links.wishlist, on('foryou') && links.forYou];
  // Groups without links are removed before the index is given out, so the indexes of the visible
  // groups have no gaps. If 'Overview' has no page for this user, 'My business' gets index 0.
  const allGroups = [
    ...groups,
    { title: 'Saved', links: saved.filter((link) => !!link) },
    { title: 'Account', links: account.filter((link) => !!link) },
  ].filter((group) => group.links.length);
  // The error line in `RecentDocuments` shows one message for two lists, so a retry reloads both,
  // along with the overview and the context that the rest of the menu depends on.
  const retry = () =>
    Promise.all([sales.reload(), orders.reload(), reloadOverview(), reloadContext(true)]);

  // The strip appears for two reasons: there are figures to show, or the login isn't linked.
  // Figures win if both hold. Its press handler is that of the 'summary' page, so it is undefined,
  // and the strip disabled, when this user may not open that page.
  return (
    <View style={styles.column}>
      {owed || isUnlinked(context) ? (
        <AccountStrip
          name={overview?.ledgerName}
          owed={owed}
          symbol={symbol}
          onPress={pages.find(({ key }) => key === 'summary')?.onPress}
        />
      ) : null}
      <RecentDocuments
        sales={sales}
        orders={orders}
        pages={pages}
        symbol={symbol}
        onRetry={retry}
      />
      {allGroups.map((group, index) => (
        <MenuGroup key={group.title} {...group} index={index} />
      ))}
      {onLogout && on('logout') ? (
        <Touchable accessibilityLabel="Logout" onPress={onLogout} style={styles.logout}>
          <IconDisc icon="log-out-outline" tint={WARNING} />
          <TintedText variant="body" weight="700" tint={WARNING} style={styles.fill}>
            Logout
          </TintedText>
          <Icon name="chevron-forward" size={17} color={alpha(WARNING, 0.5)} />
        </Touchable>
      ) : null}
    </View>
  );
}

interface AccountStripProps {
  /**
   * The ledger's name; a dash takes its place when it is missing or empty.
   */
  name?: string;
  /** Without it, the strip says that the login isn't linked. */
  owed?: { total: number; overdue: number } | null;
  symbol: string;
  /**
   * Left out when the summary page is hidden; the strip then can't be pressed.
   */
  onPress?: () => unknown;
}

/**
 * Shows the account's name beside the amounts, or the "not linked" text. The name cell asks for
 * 120 points times the text scale, so 180 at a scale of 1.5, and grows into the space that is
 * left. Larger text thus makes the amounts wrap sooner instead of squeezing the name. A total of 0
 * or below is green, and the overdue cell exists just for amounts above 0.
 */
function AccountStrip({ name, owed, symbol, onPress }: AccountStripProps) {
  const styles = useStyles(makeStyles);
  const { faint } = useTheme();
  const { deep } = useAccent();
  // With less width for the name, the amounts wrap below it.
  const nameWidth = 120 * useTextScale();
  return (
    <Reveal>
      <Touchable disabled={!onPress} onPress={onPress} style={styles.strip}>
        {owed ? (
          <View style={styles.window}>
            <HStack wrap gap={10} style={styles.cells}>
              <Cell
                label="Account"
                value={name || '—'}
                style={{ flexGrow: 1, flexBasis: nameWidth }}
              />
              <HStack wrap gap={10} style={styles.amounts}>
                <Cell
                  label="Outstanding"
                  value={amt(owed.total, symbol)}
                  tint={owed.total > 0 ? deep : TINT.green}
                />
                {owed.overdue > 0 ? (
                  <Cell label="Overdue" value={amt(owed.overdue, symbol)} tint={TINT.red} />
                ) : null}
              </HStack>
            </HStack>
          </View>
        ) : (
          <TintedText variant="small" weight="800" tint={TINT.amber} style={styles.fill}>
            Your login is not linked to a business account yet.
          </TintedText>
        )}
        <Icon name="chevron-forward" size={17} color={faint} />
      </Touchable>
    </Reveal>
  );
}

interface CellProps {
  label: string;
  value: string;
  tint?: string;
  /**
   * Lets the name cell grow and set its base width; the amounts keep their natural width.
   */
  style?: ViewStyle;
}

/**
 * The value stands above its label. It is a name or an amount, so it is not translated, and it is
 * cut to one line.
 */
function Cell({ label, value, tint, style }: CellProps) {
  const styles = useStyles(makeStyles);
  return (
    <View style={[styles.cell, style]}>
      <TintedText variant="body" weight="800" numberOfLines={1} translate={false} tint={tint}>
        {value}
      </TintedText>
      <Text variant="caption" tone="sub" weight="600">
        {label}
      </Text>
    </View>
  );
}

const makeStyles = (t: AppTheme) => {
  // The frame that the strip and the logout row share. Without `as const`, 'row' and 'center'
  // would widen to plain strings, which `StyleSheet.create` doesn't accept as style values.
  const row = {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 12,
    borderWidth: 1,
    borderRadius: 12,
    backgroundColor: t.card,
  } as const;
  // `cells` is pulled left by exactly one cell's padding and border, and `window` clips what
  // sticks out. With a border of 1 the margin is -11: the first cell's 1-point divider and
  // 10-point padding fall outside, and its text starts at the edge. If the padding of `cell`
  // changes, the 10 in `cells` must change with it.
  return StyleSheet.create({
    column: { gap: 12, paddingTop: 8, paddingHorizontal: SCREEN_MARGIN },
    fill: { flex: 1, minWidth: 0 },
    strip: { ...row, gap: 6, borderColor: alpha(t.primary, 0.22) },
    // Hides the divider before the first cell of each line.
    window: { flex: 1, minWidth: 0, overflow: 'hidden' },
    cells: { marginLeft: -10 - t.borderWidth },
    amounts: { flexShrink: 1 },
    cell: { paddingLeft: 10, borderLeftWidth: t.borderWidth, borderLeftColor: t.line },
    logout: { ...row, gap: 12, marginTop: 6, borderColor: alpha(WARNING, 0.25) },
  });
};
