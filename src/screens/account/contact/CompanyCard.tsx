import { StyleSheet } from 'react-native';

import { openLink } from '@/platform/links';
import { useStyles, useTheme } from '@/theme/current';
import { TextLink } from '@/ui/buttons/TextLink';
import { readContact } from '@/ui/contactChannels';
import { Icon, type IconName } from '@/ui/Icon';
import { AmountRow } from '@/ui/layout/AmountRow';
import { Card } from '@/ui/layout/Card';
import { IconTile } from '@/ui/layout/IconTile';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { Company } from './contact';
import { accountStyles } from '../kit/styles';

const BUSINESS_HOURS = [
  ['Mon – Sat', '10:00 AM – 8:00 PM'],
  ['Sunday', '11:00 AM – 6:00 PM'],
] as const;

export function CompanyCard({ name, tagline, address, phone, email }: Company) {
  const { fill } = useTheme();
  const shared = useStyles(accountStyles);
  return (
    <Card style={styles.card}>
      <View style={shared.row}>
        <IconTile set="material" name="diamond-stone" size={44} />
        <View style={shared.fill}>
          <Text variant="heading" translate={false}>
            {name}
          </Text>
          <Text variant="caption" tone="sub">
            {tagline}
          </Text>
        </View>
      </View>
      {address ? (
        <InfoRow
          icon="location-outline"
          label="Address"
          value={address}
          channel="maps"
          action="Directions"
        />
      ) : null}
      <InfoRow icon="call-outline" label="Phone" value={phone} channel="call" action="Call" />
      {email ? (
        <InfoRow icon="mail-outline" label="Email" value={email} channel="email" action="Email" />
      ) : null}
      <View style={[styles.hours, { backgroundColor: fill }]}>
        <Text variant="label" weight="700">
          Business Hours
        </Text>
        {BUSINESS_HOURS.map(([days, hours]) => (
          <AmountRow key={days} label={days} value={hours} />
        ))}
      </View>
    </Card>
  );
}

interface InfoRowProps {
  icon: IconName;
  label: string;
  value: string;
  /** The channel whose link the action opens. */
  channel: string;
  action: string;
}

function InfoRow({ icon, label, value, channel, action }: InfoRowProps) {
  const { primary } = useTheme();
  const shared = useStyles(accountStyles);
  // Without a number, "Call" opens the empty dialler.
  const link = value.trim() ? readContact({ channel, value })?.link : channel === 'call' && 'tel:';
  return (
    <View style={[shared.row, shared.divider, styles.info]}>
      <Icon name={icon} size={19} color={primary} />
      <View style={shared.fill}>
        <Text variant="caption" tone="sub">
          {label}
        </Text>
        <Text variant="label" translate={false} selectable>
          {value}
        </Text>
      </View>
      {link ? <TextLink title={action} onPress={() => void openLink(link)} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { paddingTop: 0 },
  info: { paddingVertical: 8 },
  hours: { marginTop: 4, padding: 12, paddingBottom: 6, borderRadius: 10 },
});
