import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { pushNotify } from '@/context/notifications/notificationBus';
import { useTheme } from '@/theme/current';

import { Group, State } from './Group';
import { DraggableFab } from '../buttons/DraggableFab';
import { OutlineButton } from '../buttons/GradientButton';
import { HeaderCartButton } from '../buttons/HeaderCartButton';
import { IconButton } from '../buttons/IconButton';
import { FeedbackState } from '../feedback/FeedbackState';
import { GridSkeleton } from '../feedback/GridSkeleton';
import { ListSkeleton } from '../feedback/ListSkeleton';
import { AmountRow } from '../layout/AmountRow';
import { Badge } from '../layout/Badge';
import { Card, SectionTitle } from '../layout/Card';
import { DepthRow, MenuRow } from '../layout/MenuRow';
import { ScreenHeader } from '../layout/ScreenHeader';
import { SafeImage } from '../media/SafeImage';
import { NotifyToast } from '../overlays/NotifyToast';
import { Text } from '../Text';
import { View } from '../View';

const later = () => new Promise((resolve) => setTimeout(resolve, 1600));

/** What pages and lists are made of, and what stands in their place. */
export function ScreenSection() {
  return (
    <>
      <Headers />
      <Rows />
      <Facts />
      <States />
      <Placeholders />
      <Floating />
    </>
  );
}

function Headers() {
  return (
    <Group title="Headers">
      <ScreenHeader
        title="Stock & prices"
        subtitle="Your private collection"
        right={<IconButton icon="pricetags-outline" label="My quotation requests" />}
      />
      <ScreenHeader
        title="A title that is much too long for the one line that it would like to have"
        subtitle="Saved on this phone"
        right={<HeaderCartButton count={120} />}
      />
      <ScreenHeader title="Addresses" related="account" active="Addresses" />
    </Group>
  );
}

function Rows() {
  const [open, setOpen] = useState(true);
  const { sub } = useTheme();
  return (
    <Group title="Rows">
      <Card style={{ paddingVertical: 2 }}>
        <MenuRow icon="cube-outline" label="Orders" sub="What is on its way" onPress={later} />
        <MenuRow icon="language-outline" label="Language" value="English" onPress={later} />
        <MenuRow
          icon="sparkles-outline"
          label="Care guide"
          open={open}
          onPress={() => setOpen(!open)}
          last
        >
          <Text style={{ color: sub, fontSize: 13, lineHeight: 20 }}>
            Store each piece separately in its pouch to avoid scratches.
          </Text>
        </MenuRow>
      </Card>
      <View>
        <DepthRow icon="calendar-outline" label="Book a visit" sub="In the showroom or by video" />
        <DepthRow icon="diamond-outline" label="Chosen" on tint="#0E7490" />
        <DepthRow icon="lock-closed-outline" label="Leads nowhere" right={null} />
      </View>
    </Group>
  );
}

function Facts() {
  return (
    <Group title="Cards, badges, amounts">
      <Card>
        <SectionTitle title="Invoice 2041" subtitle="Due on 4 March" action="See all" />
        <AmountRow label="Gold, 18K, 12.40 g" value="₹86,800" />
        <AmountRow label="Diamonds, 24 pcs" value="₹1,42,000" />
        <AmountRow label="Nothing to show" value="" />
        <AmountRow label="Total" value="₹2,28,800" strong />
      </Card>
      <View style={styles.row}>
        <Badge text="Approved" color="#0f9d6e" />
        <Badge text="In production" color="#de8d2a" />
        <Badge text="Overdue" color="#db5461" />
        <Badge text="Dispatched" color="#2563eb" />
        <Badge text="Sent" />
      </View>
      <View style={styles.row}>
        <SafeImage uri="/sample/none.jpg" style={styles.picture} iconName="diamond-outline" />
        <SafeImage style={styles.picture} />
      </View>
    </Group>
  );
}

function States() {
  return (
    <Group title="In place of a page">
      <Card>
        <FeedbackState state={{ loading: true }} />
      </Card>
      <Card>
        <FeedbackState
          state={{ error: true, message: 'The stock server is being updated until 14:00.' }}
          onRetry={later}
          title="No orders yet"
        />
      </Card>
      <Card>
        <FeedbackState title="No orders yet" message="What you order appears here.">
          <OutlineButton title="Browse stock" />
        </FeedbackState>
      </Card>
    </Group>
  );
}

function Placeholders() {
  return (
    <Group title="Placeholders">
      <GridSkeleton count={2} pad={0} />
      <ListSkeleton count={2} pad={0} />
    </Group>
  );
}

function Floating() {
  return (
    <Group title="Over the page">
      <OutlineButton
        title="Let a notice come in"
        onPress={() => {
          pushNotify({
            title: 'Your ring is ready',
            body: 'Order 1180 can be picked up from the showroom from tomorrow on.',
            screen: 'Orders',
          });
        }}
      />
      <NotifyToast />
      <State name="Drag the bubble; it stays where it is left">
        <View style={styles.ground}>
          <DraggableFab storageKey="kit_fab" style={styles.corner}>
            <IconButton look="round" icon="chatbubble-ellipses-outline" label="Chat" />
          </DraggableFab>
        </View>
      </State>
    </Group>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  picture: { width: 96, height: 96, borderRadius: 14 },
  ground: { height: 120 },
  corner: { position: 'absolute', right: 8, bottom: 8 },
});
