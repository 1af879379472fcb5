import { StyleSheet } from 'react-native';

import { editionSite } from '@/config/site';
import { useConfig, useCurrency, useSession } from '@/context/app';
import { api } from '@/net/storefront';
import { shareText } from '@/platform/share';
import { useStyles } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useLoad } from '@/ui/data/useLoad';
import { useLargeText } from '@/ui/displayPrefs';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Badge } from '@/ui/layout/Badge';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { heroTexts, invitation, readReferrals, statusColor, type Referral } from './referrals';
import { Notice, SignInNotice, SuccessLine } from '../kit/blocks';
import { accountStyles } from '../kit/styles';
import { useBriefly } from '../kit/useBriefly';

const REFER_STEPS = [
  ['share-social-outline', 'Share your code', 'Send your unique code to friends & family.'],
  ['bag-handle-outline', 'They shop', 'They get a welcome reward on their first order.'],
  ['gift-outline', 'You earn', 'You get rewarded once their order is placed.'],
] as const;

export function ReferScreen() {
  const { isAuthed } = useSession();
  const { money } = useCurrency();
  const store = useConfig().store?.store;
  const shared = useStyles(accountStyles);
  const { data: info, state, reload } = useLoad(api.referrals, [isAuthed], readReferrals);
  const terms = info?.program?.terms;
  return (
    <Screen title="Refer & Earn" subtitle="Share the sparkle, get rewarded" style={shared.content}>
      <Notice
        icon={{ name: 'gift-outline' }}
        {...heroTexts(info?.program, store?.website_name, money)}
      />
      {!isAuthed ? (
        <SignInNotice icon="person-outline" text="Sign in to get your personal referral code." />
      ) : state ? (
        <FeedbackState state={state} onRetry={reload} />
      ) : (
        <>
          <CodeCard code={info.code} site={store?.site_url || editionSite()} />
          <Referrals referrals={info.referrals} />
        </>
      )}
      <View style={styles.section}>
        <SectionTitle title="How it works" />
        <Card style={shared.list}>
          {REFER_STEPS.map(([icon, title, line], index) => (
            <View key={title} style={[shared.row, index > 0 && shared.divider]}>
              <IconTile name={icon} />
              <View style={shared.fill}>
                <Text variant="body" weight="700">
                  {title}
                </Text>
                <Text variant="caption" tone="sub">
                  {line}
                </Text>
              </View>
              <Text variant="title" tone="faint">
                {index + 1}
              </Text>
            </View>
          ))}
        </Card>
      </View>
      {terms ? (
        <Text variant="caption" tone="faint" style={shared.centered}>
          {terms}
        </Text>
      ) : null}
    </Screen>
  );
}

function CodeCard({ code, site }: { code: string; site: string }) {
  const shared = useStyles(accountStyles);
  const [note, showNote] = useBriefly<string>(1800);
  const invite = async () => {
    if (await shareText(invitation(code, site))) showNote('Share sheet opened ✓');
  };
  return (
    <Card style={styles.codeCard}>
      <HStack wrap gap={12} justify="space-between">
        <View>
          <Text variant="overline" tone="sub">
            YOUR REFERRAL CODE
          </Text>
          <Text selectable translate={false} style={[styles.code, shared.accent]}>
            {code || '—'}
          </Text>
        </View>
        <ActionButton
          title="Invite"
          icon="share-social-outline"
          disabled={!code}
          onPress={invite}
        />
      </HStack>
      {note ? <SuccessLine text={note} /> : null}
    </Card>
  );
}

function Referrals({ referrals }: { referrals: Referral[] }) {
  const shared = useStyles(accountStyles);
  return (
    <View style={styles.section}>
      <SectionTitle title="Your referrals" />
      {referrals.length ? (
        <Card style={shared.list}>
          {referrals.map((referral, index) => (
            <ReferralRow key={index} referral={referral} divided={index > 0} />
          ))}
        </Card>
      ) : (
        <Notice
          icon={{ name: 'people-outline' }}
          text="No referrals yet — share your code to start earning."
        />
      )}
    </View>
  );
}

/** In large text the address gets the whole width, or it would break inside a word. */
function ReferralRow({ referral, divided }: { referral: Referral; divided: boolean }) {
  const { email, date, reward, status } = referral;
  const { money } = useCurrency();
  const shared = useStyles(accountStyles);
  const isLarge = useLargeText();
  const outcome = (
    <View style={isLarge ? styles.outcomeBelow : styles.outcome}>
      {reward > 0 ? (
        <Text variant="label" weight="800" translate={false} style={shared.accent}>
          {money(reward)}
        </Text>
      ) : null}
      {status ? <Badge text={status} color={statusColor(status)} /> : null}
    </View>
  );
  return (
    <View style={[shared.row, divided && shared.divider]}>
      <IconTile round name="person-outline" />
      <View style={shared.fill}>
        <Text variant="label" translate={!email} numberOfLines={1}>
          {email || 'Invited friend'}
        </Text>
        <Text variant="caption" tone="sub" translate={false}>
          {date}
        </Text>
        {isLarge ? outcome : null}
      </View>
      {isLarge ? null : outcome}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 6 },
  codeCard: { gap: 10, padding: 16 },
  code: { fontSize: 22, lineHeight: 30, fontWeight: '800', letterSpacing: 1.5 },
  outcome: { alignItems: 'flex-end', gap: 3 },
  outcomeBelow: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 4 },
});
