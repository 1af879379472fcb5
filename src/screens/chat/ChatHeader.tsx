/*
 * Draws the top bar of the chat for the store and the assistant. Two values owned by the parent
 * decide what it shows: whether the assistant is on, and the search text, where null means no
 * search. The topic comes from the outbox's store and the phone number for the call button from
 * the configuration.
 */
import { StyleSheet } from 'react-native';

import { dockAiLabel } from '@/config/assistantName';
import { useConfig } from '@/context/app';
import { useStore } from '@/lib/store';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useTopInset } from '@/ui/layout/insets';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { ComposerInput } from './kit/ComposerInput';
import { Disc } from './kit/Disc';
import type { Outbox } from './support/outbox';
import { topicLine, type Topic } from './support/topic';

interface ChatHeaderProps {
  outbox: Outbox;
  isAi: boolean;
  /** Null while the search field is closed. */
  search: string | null;
  /**
   * The text carries the open state too: the search button sends an empty string to open the field
   * and null to close it.
   */
  onSearch: (search: string | null) => void;
  onSearchFocus: (focused: boolean) => void;
  onClearAi: () => unknown;
}

export function ChatHeader({
  outbox,
  isAi,
  search,
  onSearch,
  onSearchFocus,
  onClearAi,
}: ChatHeaderProps) {
  const nav = useNav();
  const { feat } = useConfig();
  const { onPrimary } = useTheme();
  const { topic } = useStore(outbox.state);
  const phone = useStorePhone();
  // An empty string counts as searching, because the field has just been opened and nothing is
  // typed yet.
  const searching = search !== null;
  return (
    <HStack style={[styles.header, { paddingTop: useTopInset(6) }]}>
      <IconButton icon="arrow-back" label="Go back" onPress={nav?.goBack} />
      {searching ? (
        <ComposerInput
          autoFocus
          accessibilityLabel="Search messages"
          placeholder="Search messages…"
          returnKeyType="search"
          value={search}
          onChangeText={onSearch}
          onFocus={() => onSearchFocus(true)}
          onBlur={() => onSearchFocus(false)}
        />
      ) : (
        <Titles isAi={isAi} topic={topic} />
      )}
      {isAi ? (
        <IconButton
          icon="trash-outline"
          label="Clear AI chat"
          size={40}
          onPress={() => void onClearAi()}
        />
      ) : feat('clientchat', 'message_search') ? (
        <IconButton
          icon={searching ? 'close' : 'search-outline'}
          label={searching ? 'Close search' : 'Search messages'}
          size={40}
          onPress={() => onSearch(searching ? null : '')}
        />
      ) : null}
      {!searching && feat('clientchat', 'call_button') ? (
        <IconButton
          icon="call-outline"
          label="Call us"
          size={40}
          onPress={() => outbox.callUs(phone)}
        />
      ) : null}
      {searching ? null : (
        <Disc size={32} style={styles.badge}>
          <Icon name="headset" size={16} color={onPrimary} />
        </Disc>
      )}
    </HStack>
  );
}

/**
 * A topic with a label gives the title "Product chat" and an "About" caption. A product topic
 * without a label gets the same title but keeps the caption about reply times. For the assistant,
 * its own name replaces the title.
 */
function Titles({ isAi, topic }: { isAi: boolean; topic: Topic | null }) {
  // Empty for the assistant and for a topic without a label. The caption then falls back to the
  // fixed subtitle, the only one of the two that is marked for translation.
  const about = !isAi && topic?.label ? `About ${topicLine(topic)}` : '';
  const title = topic?.kind === 'product' || about ? 'Product chat' : 'Chat with us';
  const subtitle = isAi
    ? 'Instant answers from the store'
    : 'We typically reply within a few hours';
  return (
    <View style={styles.titles}>
      <Text
        variant="heading"
        accessibilityRole="header"
        aria-level={1}
        translate={!isAi}
        numberOfLines={1}
      >
        {isAi ? dockAiLabel() : title}
      </Text>
      <Text variant="caption" tone="sub" translate={!about} numberOfLines={2}>
        {about || subtitle}
      </Text>
    </View>
  );
}

/**
 * Tries the current store's number, the configured store's, the support number and the contact
 * number, in that order.
 */
function useStorePhone() {
  const { store, config } = useConfig();
  const { support_phone, contact_phone } = config.settings;
  const numbers = [store?.phone, config.store.phone, support_phone, contact_phone];
  // Trimming comes before the search, so a number of blanks is passed over: " " followed by "555"
  // gives "555". With no number at all the result is an empty string.
  return numbers.map((number) => number?.trim()).find(Boolean) ?? '';
}

/**
 * With `minWidth: 0` the titles can shrink beside the buttons, so a long name is cut off instead
 * of pushing them aside.
 */
const styles = StyleSheet.create({
  header: { paddingLeft: 8, paddingRight: 16, paddingBottom: 6 },
  titles: { flex: 1, minWidth: 0, minHeight: 60, justifyContent: 'center', paddingHorizontal: 4 },
  badge: { marginLeft: 4 },
});
