/*
 * Holds two conversations for as long as the screen is mounted and shows one of them under a
 * shared header and a pane switch. Choosing a segment only writes the route's `ai` param; the
 * changed param then redraws the screen with the other pane. The search text lives here: the
 * header edits it and the message list receives a normalised copy.
 */
import { useDeferredValue, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { dockAiLabel } from '@/config/assistantName';
import { Segmented } from '@/ui/forms/Segmented';
import { KeyboardAvoidingView } from '@/ui/KeyboardAvoidingView';
import { AppBg } from '@/ui/layout/AppBg';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { View } from '@/ui/View';

import { AssistantPane } from './assistant/AssistantPane';
import { createPaneConversation } from './assistant/conversation';
import { ChatHeader } from './ChatHeader';
import { BottomBlock } from './support/BottomBlock';
import { MessageList } from './support/MessageList';
import { createSupportChat } from './support/supportChat';
import { readTopic } from './support/topic';

type Pane = 'store' | 'ai';

/** The chat with the showroom and, in a second pane, with the store's assistant. */
export function ClientChatScreen({ context, ai }: ScreenProps<'ClientChat'>) {
  const nav = useNav();
  // The route's params hold the pane, so that a tapped notification can change it.
  const isAi = !!ai;
  // Built once from the params of the first render; later params switch the pane but don't create
  // a new chat.
  const [chat] = useState(() => createSupportChat(readTopic(context), isAi));
  const [assistant] = useState(() => createPaneConversation(dockAiLabel()));
  // Whatever `open` returns is handed to React as the effect's clean-up.
  useEffect(() => chat.open(), [chat]);
  const [search, setSearch] = useState<string | null>(null);
  // " Gold " becomes "gold", and a closed search gives the same empty term as an empty field.
  // Deferring it keeps typing ahead of the list's redraw.
  const term = useDeferredValue(search?.trim().toLowerCase() ?? '');
  // Where the keyboard leaves too little room, the field being typed in must stay visible.
  const [searchFocused, setSearchFocused] = useState(false);
  // The search text survives a switch to the assistant, where the header is given null, so the
  // pane has to be checked here as well.
  const isSearching = !isAi && search !== null && searchFocused;

  return (
    <KeyboardAvoidingView behavior="padding" style={styles.fill}>
      <AppBg />
      <View style={[styles.column, isSearching && styles.fromTop]}>
        <ChatHeader
          outbox={chat.outbox}
          isAi={isAi}
          search={isAi ? null : search}
          onSearch={setSearch}
          onSearchFocus={setSearchFocused}
          onClearAi={assistant.clearAi}
        />
        <Segmented<Pane>
          segments={[
            { key: 'store', label: 'Store' },
            { key: 'ai', label: dockAiLabel(), icon: 'sparkles' },
          ]}
          value={isAi ? 'ai' : 'store'}
          onChange={(pane) => nav?.setParams({ ai: pane === 'ai' })}
          style={styles.tabs}
        />
        {isAi ? (
          <AssistantPane conversation={assistant} />
        ) : (
          <>
            <MessageList chat={chat} term={term} />
            <BottomBlock chat={chat} />
          </>
        )}
      </View>
    </KeyboardAvoidingView>
  );
}

/**
 * `column` packs its content to the bottom, so anything too tall is pushed out at the top, where
 * the header is. `fromTop` reverses that while the search field has focus.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: {
    flex: 1,
    justifyContent: 'flex-end',
    width: '100%',
    maxWidth: SCREEN_WIDTH,
    alignSelf: 'center',
  },
  fromTop: { justifyContent: 'flex-start' },
  tabs: { marginHorizontal: SCREEN_MARGIN, marginBottom: 6 },
});
