/*
 * Renders a gallery of the shared layout and feedback components with fixed sample data, one
 * function per titled group. The groups take no props and share no state, so one can be changed or
 * reordered on its own. The sample values pick out particular cases, such as an overlong title, an
 * omitted prop or an error message. Handlers get slowAction, whose promise resolves after 1.6
 * seconds, which gives a component time to show that it is busy.
 */
import { StyleSheet } from 'react-native';

import { pushNotify } from '@/context/notifications/notificationBus';

import { Group, State } from './Group';
import { slowAction } from './slowAction';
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
import { HStack } from '../layout/HStack';
import { DepthRow, MenuRow } from '../layout/MenuRow';
import { ScreenHeader } from '../layout/ScreenHeader';
import { SafeImage } from '../media/SafeImage';
import { useNotifyToasts } from '../overlays/NotifyToast';
import { View } from '../View';

/** Layout components, feedback states and skeletons. */
export function ScreenSection() {
  return (
    <>
      <Headers />
      <Rows />
      <Cards />
      <States />
      <Skeletons />
      <Overlays />
    </>
  );
}

/**
 * The second header pairs an overlong title with a three-digit cart count, so both compete for the
 * width of one line.
 */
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
  // Passing null for right is not the same as leaving it out: a default parameter replaces
  // undefined but not null. The first two DepthRows omit the prop, the third sets it to null.
  return (
    <Group title="Rows">
      <Card style={{ paddingVertical: 2 }}>
        <MenuRow icon="cube-outline" label="Orders" sub="What is on its way" onPress={slowAction} />
        <MenuRow icon="language-outline" label="Language" onPress={slowAction} last />
      </Card>
      <View>
        <DepthRow icon="calendar-outline" label="Book a visit" sub="In the showroom or by video" />
        <DepthRow icon="diamond-outline" label="Chosen" on tint="#0E7490" />
        <DepthRow icon="lock-closed-outline" label="Leads nowhere" right={null} />
      </View>
    </Group>
  );
}

function Cards() {
  // The total is typed in, not summed: 86,800 + 1,42,000 = 2,28,800. Change it together with the
  // rows above it. The last badge has no color and the second image no uri, to cover the case
  // where the prop is left out.
  return (
    <Group title="Cards, badges, amounts">
      <Card>
        <SectionTitle title="Invoice 2041" subtitle="Due on 4 March" action="See all" />
        <AmountRow label="Gold, 18K, 12.40 g" value="₹86,800" />
        <AmountRow label="Diamonds, 24 pcs" value="₹1,42,000" />
        <AmountRow label="Nothing to show" value="" />
        <AmountRow label="Total" value="₹2,28,800" strong />
      </Card>
      <HStack wrap gap={8}>
        <Badge text="Approved" color="#0f9d6e" />
        <Badge text="In production" color="#de8d2a" />
        <Badge text="Overdue" color="#db5461" />
        <Badge text="Dispatched" color="#2563eb" />
        <Badge text="Sent" />
      </HStack>
      <HStack wrap gap={8}>
        <SafeImage uri="/sample/none.jpg" style={styles.image} iconName="diamond-outline" />
        <SafeImage style={styles.image} />
      </HStack>
    </Group>
  );
}

function States() {
  // The error card's title never appears: FeedbackState reads its text from state when one is
  // passed, so the headline falls back to "Unable to load". The third card passes no state, so its
  // own title, message and button are used, and without onRetry it gets no "Retry".
  return (
    <Group title="Loading, error, empty">
      <Card>
        <FeedbackState state={{ loading: true }} />
      </Card>
      <Card>
        <FeedbackState
          state={{ error: true, message: 'The stock server is being updated until 14:00.' }}
          onRetry={slowAction}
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

function Skeletons() {
  // Two items fill exactly one row of the grid, which has two columns by default. A pad of 0
  // removes the grid's default 16 px of outer padding.
  return (
    <Group title="Skeletons">
      <GridSkeleton count={2} pad={0} />
      <ListSkeleton count={2} pad={0} />
    </Group>
  );
}

function Overlays() {
  useNotifyToasts();
  return (
    <Group title="Overlays">
      <OutlineButton
        title="Show a notification"
        onPress={() => {
          // Sent from the press handler, so rendering the section pushes nothing.
          pushNotify({
            title: 'Your ring is ready',
            body: 'Order 1180 can be picked up from the showroom from tomorrow on.',
            screen: 'Orders',
          });
        }}
      />
      <State name="Drag the bubble; it stays where it is left">
        <View style={styles.fabArea}>
          <DraggableFab storageKey="kit_fab" style={styles.corner}>
            <IconButton variant="round" icon="chatbubble-ellipses-outline" label="Chat" />
          </DraggableFab>
        </View>
      </State>
    </Group>
  );
}

/**
 * An absolutely positioned child adds no height to its parent, so fabArea needs its own height to
 * leave room for dragging the bubble. The corner offsets place it 8 px from the right and bottom
 * edges.
 */
const styles = StyleSheet.create({
  image: { width: 96, height: 96, borderRadius: 14 },
  fabArea: { height: 120 },
  corner: { position: 'absolute', right: 8, bottom: 8 },
});
