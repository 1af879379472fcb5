/*
 * Shows the conversation as a scrolling list, narrowed by the search term, and passes the latest
 * received message to a live announcement. The thread's stores drive it: a set state replaces the
 * list with a spinner or an error, the messages become rows, and the marks tell which row is
 * selected or translating. The URL of the opened photo is held above the rows, so that one viewer
 * serves them all. A hook keeps the list at its end until the user scrolls up, and stays off
 * during a search.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { useStore } from '@/lib/store';
import { useStyles, useTheme } from '@/theme/current';
import { LiveMessage } from '@/ui/a11y/LiveMessage';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon } from '@/ui/Icon';
import { List } from '@/ui/lists/List';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { searchMessages, summaryOf, type ChatMessage } from './message';
import { MessageRow } from './MessageRow';
import { PhotoViewer } from './PhotoViewer';
import type { SupportChat } from './supportChat';
import { chatStyles } from '../kit/chatStyles';

interface MessageListProps {
  chat: SupportChat;
  /** The search text, trimmed and in lower case. */
  term: string;
}

/** The store pane. */
export function MessageList(props: MessageListProps) {
  // Read outside Messages, so the announcement stays mounted while the pane switches between
  // spinner, error and list. A received photo is announced as "Support: 📷 Photo".
  const received = useStore(props.chat.thread.received);
  return (
    <>
      <LiveMessage id={received?.id} text={received ? `Support: ${summaryOf(received)}` : ''} />
      <Messages {...props} />
    </>
  );
}

function Messages({ chat, term }: MessageListProps) {
  const { primary } = useTheme();
  const state = useStore(chat.thread.state);
  const messages = searchMessages(useStore(chat.thread.messages), term);
  const [photo, setPhoto] = useState('');
  // A state wins over messages that are already there. Showing it unmounts the rows, so their
  // scroll position starts afresh when they come back.
  if (state) {
    return (
      <View style={styles.center}>
        {'loading' in state ? (
          <GlowSpinner size="large" color={primary} />
        ) : (
          <FeedbackState state={state} onRetry={() => chat.thread.pollMessages(true)} />
        )}
      </View>
    );
  }
  // The list is empty either because nothing matches the term or because nothing has been written
  // yet, and the term tells which.
  if (!messages.length) {
    return (
      <View style={styles.center}>
        <Icon name={term ? 'search-outline' : 'chatbubbles-outline'} size={48} color={primary} />
        <Text variant="body" tone="sub" style={styles.emptyText}>
          {term
            ? 'No messages match your search.'
            : 'Send us a message and our team will get back to you here.'}
        </Text>
      </View>
    );
  }
  // The key builds a new list for each term, so going from "inv" to "invo" starts at the top
  // again, and clearing the search starts at the end. It also means that `isSearch` stays the same
  // for as long as one Rows is mounted.
  return (
    <>
      <Rows key={term} chat={chat} messages={messages} isSearch={!!term} onPhoto={setPhoto} />
      <PhotoViewer url={photo} onClose={() => setPhoto('')} />
    </>
  );
}

interface RowsProps {
  chat: SupportChat;
  messages: readonly ChatMessage[];
  isSearch: boolean;
  onPhoto: (url: string) => void;
}

/**
 * A conversation opens at its end; search results open at the top, with position keeping switched
 * off. These values live outside the component so that the list gets the same ones on each render.
 */
const FROM_BOTTOM = { startRenderingFromBottom: true };
const FROM_TOP = { disabled: true };
const keyOf = ({ id }: ChatMessage) => String(id);
/**
 * The list reuses a row only for items of the same type, so a photo's views aren't recycled for a
 * text message.
 */
const typeOf = ({ kind }: ChatMessage) => kind;

function Rows({ chat, messages, isSearch, onPhoto }: RowsProps) {
  const shared = useStyles(chatStyles);
  // Both `selected` and `translating` hold a message id. Ids are above 0, so 0 matches no row.
  const { selected, translating, translations } = useStore(chat.thread.marks);
  const { list, follow, onScroll } = useFollowEnd(messages, !isSearch);
  return (
    <View onLayout={follow} style={shared.fill}>
      <List
        ref={list}
        data={messages}
        keyExtractor={keyOf}
        getItemType={typeOf}
        maintainVisibleContentPosition={isSearch ? FROM_TOP : FROM_BOTTOM}
        contentContainerStyle={shared.list}
        onScroll={onScroll}
        onContentSizeChange={follow}
        renderItem={({ item }) => (
          <MessageRow
            chat={chat}
            message={item}
            selected={selected === item.id}
            translating={translating === item.id}
            translation={translations[item.id]}
            onPhoto={onPhoto}
          />
        )}
      />
    </View>
  );
}

/**
 * How far from the end, in layout units, still counts as being there.
 */
const NEAR_END = 80;

/**
 * Scrolls to each new message, and to the end whenever the content's size changes. Not while the
 * user has scrolled up: the size also changes as the list measures rows on the way.
 */
function useFollowEnd(messages: readonly ChatMessage[], enabled: boolean) {
  const list = useRef<FlashListRef<ChatMessage>>(null);
  // A ref, because scroll events update it often and nothing drawn depends on it. The count starts
  // at the current length, so messages present at mount don't count as new.
  const position = useRef({ following: true, offset: 0, count: messages.length });

  const follow = () => {
    if (!enabled || !position.current.following) return;
    list.current?.getNativeScrollRef()?.scrollToEnd({ animated: false });
  };

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    // Content of 2000 in a pane of 600 at offset 1350 leaves 50, which is within the limit and
    // turns following on. At offset 1200 it leaves 200, which turns following off if the offset
    // was larger before.
    const distance = contentSize.height - layoutMeasurement.height - contentOffset.y;
    // New content increases the distance too, so only scrolling up stops it.
    if (distance <= NEAR_END) position.current.following = true;
    else if (contentOffset.y < position.current.offset) position.current.following = false;
    position.current.offset = contentOffset.y;
  };

  // Polling can deliver a new array with the same messages, so only growth counts: 40 to 40 does
  // nothing, 40 to 41 scrolls. A new message turns following back on even if the user had scrolled
  // up.
  useEffect(() => {
    const hasNew = messages.length > position.current.count;
    position.current.count = messages.length;
    if (!enabled || !hasNew) return;
    position.current.following = true;
    list.current?.getNativeScrollRef()?.scrollToEnd({ animated: false });
  }, [messages, enabled]);

  return { list, follow, onScroll };
}

const styles = StyleSheet.create({
  center: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 32 },
  emptyText: { maxWidth: 280, textAlign: 'center' },
});
