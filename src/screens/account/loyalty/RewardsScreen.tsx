import { StyleSheet } from 'react-native';

import { useConfig, useSession } from '@/context/app';
import { cartRemoved } from '@/context/shopping/cart';
import { api } from '@/net/storefront';
import { darken } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { legible } from '@/theme/readableOn';
import { GradientButton } from '@/ui/buttons/GradientButton';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Gradient } from '@/ui/Gradient';
import { Icon } from '@/ui/Icon';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { readLoyalty, type LoyaltyAccount, type PointsChange } from './rewards';
import { Notice, SignInNotice } from '../kit/blocks';
import { accountStyles } from '../kit/styles';

export function RewardsScreen() {
  const { isAuthed } = useSession();
  const enabled = useConfig().cflag('loyalty') && isAuthed;
  const shared = useStyles(accountStyles);
  const { data: account, state, reload } = useLoad(api.loyalty, [], readLoyalty, { enabled });
  return (
    <Screen title="Rewards" subtitle="Earn points on every purchase" style={shared.content}>
      {!isAuthed ? (
        <SignInNotice icon="medal-outline" text="Sign in to see your reward points." />
      ) : enabled && state ? (
        <FeedbackState state={state} onRetry={reload} />
      ) : account ? (
        <>
          <PointsCard {...account} />
          <History changes={account.history} />
          <RedeemCard terms={account.terms} />
        </>
      ) : (
        <Notice
          icon={{ name: 'medal-outline' }}
          text="The rewards programme is not active right now."
        />
      )}
    </Screen>
  );
}

function PointsCard({ balance, worth, earned, redeemed, minimum }: LoyaltyAccount) {
  const { primary } = lightCardTheme(useTheme());
  const figures = { Earned: earned, Redeemed: redeemed, 'Min redeem': minimum };
  return (
    <Gradient
      colors={[primary, darken(primary, 0.45)]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={styles.points}
    >
      <HStack gap={8}>
        <Icon name="medal-outline" size={20} color="#fff" />
        <Text variant="label" style={styles.white}>
          Available Points
        </Text>
      </HStack>
      <Text variant="title" translate={false} style={[styles.white, styles.balance]}>
        {balance}
      </Text>
      {worth ? (
        <Text variant="small" style={styles.white}>
          {worth}
        </Text>
      ) : null}
      <HStack gap={8} align="flex-start" style={styles.figures}>
        {Object.entries(figures).map(([label, figure]) => (
          <View key={label} style={styles.figure}>
            <Text variant="subheading" translate={false} style={styles.white}>
              {figure}
            </Text>
            <Text variant="caption" maxFontSizeMultiplier={1.5} style={styles.white}>
              {label}
            </Text>
          </View>
        ))}
      </HStack>
    </Gradient>
  );
}

function History({ changes }: { changes: PointsChange[] }) {
  const { card } = useTheme();
  const shared = useStyles(accountStyles);
  return (
    <View style={styles.section}>
      <SectionTitle title="Points History" />
      {changes.length ? (
        <Card style={shared.list}>
          {changes.map(({ icon, color, text, date, figure }, index) => (
            <View key={index} style={[shared.row, index > 0 && shared.divider]}>
              <IconTile round name={icon} color={color} />
              <View style={shared.fill}>
                <Text variant="label" translate={false} numberOfLines={2}>
                  {text}
                </Text>
                <Text variant="caption" tone="sub" translate={false}>
                  {date}
                </Text>
              </View>
              <Text variant="subheading" translate={false} style={{ color: legible(color, card) }}>
                {figure}
              </Text>
            </View>
          ))}
        </Card>
      ) : (
        <Notice
          icon={{ name: 'time-outline' }}
          text="No activity yet — your first order earns points."
        />
      )}
    </View>
  );
}

function RedeemCard({ terms }: { terms: string }) {
  const nav = useNav();
  const switchTab = useTabSwitch();
  const shared = useStyles(accountStyles);
  const { hint, ...button } = cartRemoved()
    ? {
        hint: 'Ask the showroom to apply your points to your next purchase.',
        title: 'Ask to redeem',
        onPress: () =>
          nav?.navigate('MyRequests', { kind: 'support', subject: 'Redeem my reward points' }),
      }
    : {
        hint: 'Apply your points at checkout for an instant discount.',
        title: 'Go to Cart',
        onPress: () => switchTab('cart'),
      };
  return (
    <Card style={shared.form}>
      <View style={styles.section}>
        <Text variant="heading">Ready to redeem?</Text>
        <Text variant="small" tone="sub">
          {terms || hint}
        </Text>
      </View>
      <GradientButton {...button} />
    </Card>
  );
}

const styles = StyleSheet.create({
  points: { padding: 20, borderRadius: 18 },
  white: { color: '#fff' },
  balance: { fontSize: 42, lineHeight: 54 },
  figures: {
    marginTop: 16,
    paddingTop: 14,
    borderTopWidth: 1,
    borderTopColor: 'rgba(255,255,255,0.28)',
  },
  figure: { flex: 1 },
  section: { gap: 6 },
});
