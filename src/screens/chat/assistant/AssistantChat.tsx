/*
 * Shows a conversation in a sheet, with a text composer and a voice overlay. Typed questions,
 * quick chips and speech all go to the conversation's `ask`, and the turns come back through its
 * state store, from which the list is drawn. The draft is a separate store that the composer reads
 * by itself. The history is requested when the sheet first becomes visible.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { useStore } from '@/lib/store';
import type { Id } from '@/net/reading';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset } from '@/ui/layout/insets';
import { useNav } from '@/ui/navigation/nav';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { AssistantFab } from './AssistantFab';
import { createSheetConversation, timeOfDay, type SheetConversation } from './conversation';
import { turnOf } from './turn';
import { TurnList } from './TurnList';
import { chatStyles } from '../kit/chatStyles';
import { ComposerInput } from '../kit/ComposerInput';
import { Disc } from '../kit/Disc';
import { QuickChips } from '../kit/QuickChips';
import { SendButton } from '../kit/SendButton';
import { VoiceAssistant } from '../voice/VoiceAssistant';

export interface AssistantChatProps {
  /** The bubble's distance from the bottom of the screen. */
  bottom?: number;
  /**
   * For a host that opens the sheet itself. The bubble sets only the component's own open state,
   * which has no effect while `open` is given.
   */
  hideFab?: boolean;
  /** When given, the host decides whether the sheet shows. */
  open?: boolean;
  /**
   * Called only when `open` is given; otherwise the component closes the sheet itself.
   */
  onClose?: () => void;
}

const QUICK_ASKS = [
  'Show me gold rings',
  'Anniversary gift ideas',
  'Best sellers',
  'Diamond earrings under 50k',
];

/**
 * Made on the device for display and not added to the conversation. The time is passed in, so the
 * greeting keeps it from one render to the next.
 */
const welcomeTurn = (name: string, at: string) => ({
  ...turnOf(
    'assistant',
    `Hi! I'm ${name} ✨ — your personal jewellery guide. Tell me what you're looking for, like "gold rings under 50k" or "anniversary gift ideas".`,
  ),
  at,
});

/** The shopping assistant as a sheet, with its bubble and its voice overlay. */
export function AssistantChat({ bottom = 80, hideFab = false, open, onClose }: AssistantChatProps) {
  const nav = useNav();
  const { assistantName: name } = useConfig();
  // Passed as an initialiser, so one conversation lasts as long as the component and its turns
  // outlive closing the sheet.
  const [conversation] = useState(createSheetConversation);
  const { history, recent, waiting } = useStore(conversation.state);
  const [startedAt, setStartedAt] = useState(timeOfDay);
  const [ownOpen, setOwnOpen] = useState(false);
  // Shows the overlay and, for as long as it is up, also marks the turn list as silent.
  const [voice, setVoice] = useState(false);
  // Only undefined falls through to the own state; a host's false keeps the sheet closed.
  const visible = open ?? ownOpen;
  useHistoryOnce(conversation, visible);

  const close = () => (open === undefined ? setOwnOpen(false) : onClose?.());
  // The draft and the greeting's time are kept outside the conversation's state, so each is
  // renewed separately after the reset. useHistoryOnce doesn't ask for the history again.
  const refresh = () => {
    conversation.reset();
    conversation.draft.set('');
    setStartedAt(timeOfDay());
  };
  // Closes first, so that the sheet doesn't stay over the product page. Where a host controls the
  // sheet, this relies on its `onClose`.
  const openProduct = (id: Id) => {
    close();
    nav?.navigate('Product', { id });
  };
  // Stands in while the history is missing or empty, and gives way as soon as the history has a
  // turn.
  const welcome = welcomeTurn(name, startedAt);
  const title = `${name} · Shopping Assistant`;
  return (
    <>
      {hideFab ? null : <AssistantFab bottom={bottom} onPress={() => setOwnOpen(true)} />}
      <Sheet
        fullHeight
        keepsText
        visible={visible}
        title={title}
        header={<Header title={title} onClose={close} onRefresh={refresh} />}
        maxHeightRatio={0.86}
        scroll={false}
        onClose={close}
        style={styles.content}
      >
        <TurnList
          name={name}
          inSheet
          earlier={history?.length ? history : [welcome]}
          recent={recent}
          silent={voice}
          onProduct={openProduct}
        >
          {waiting ? <Typing name={name} /> : null}
        </TurnList>
        <SheetComposer
          conversation={conversation}
          name={name}
          waiting={waiting}
          onVoice={() => setVoice(true)}
        />
        <VoiceAssistant
          visible={voice}
          assistantName={name}
          onAsk={conversation.ask}
          onClose={() => setVoice(false)}
        />
      </Sheet>
    </>
  );
}

/**
 * Asks for the history at the first showing, not on mounting, so a sheet that is never opened
 * requests nothing.
 */
function useHistoryOnce(conversation: SheetConversation, visible: boolean) {
  const asked = useRef(false);
  useEffect(() => {
    if (!visible || asked.current) return;
    // Set before the call, so closing and reopening the sheet doesn't ask twice. A ref is enough,
    // as nothing drawn depends on it.
    asked.current = true;
    conversation.loadHistory();
  }, [conversation, visible]);
}

/**
 * The caption is the app's name, left untranslated, or the translatable word "Online" when that
 * name is empty.
 */
function Header({
  title,
  onClose,
  onRefresh,
}: {
  title: string;
  onClose: () => void;
  onRefresh: () => void;
}) {
  const { config } = useConfig();
  const { onPrimary } = useTheme();
  return (
    <>
      <IconButton
        icon="chevron-down"
        label="Close"
        size={40}
        onPress={onClose}
        style={styles.close}
      />
      <View style={styles.titles}>
        <Text variant="subheading" accessibilityRole="header" translate={false} numberOfLines={1}>
          {title}
        </Text>
        <Text variant="caption" tone="sub" translate={!config.app.app_name} numberOfLines={1}>
          {config.app.app_name || 'Online'}
        </Text>
      </View>
      <IconButton icon="refresh" label="Start again" size={40} iconSize={20} onPress={onRefresh} />
      <Disc size={32} style={styles.badge}>
        <Icon name="sparkles" size={16} color={onPrimary} />
      </Disc>
    </>
  );
}

/**
 * Uses the bubble style of the other side's messages, so it stands in the list where the answer
 * will appear.
 */
function Typing({ name }: { name: string }) {
  const { primary } = useTheme();
  const shared = useStyles(chatStyles);
  return (
    <View style={shared.row}>
      <HStack style={[shared.bubble, shared.theirs, styles.typing]}>
        <GlowSpinner size={16} color={primary} />
        <Text variant="small" tone="sub" translate={false}>
          {`${name} is typing…`}
        </Text>
      </HStack>
    </View>
  );
}

interface SheetComposerProps {
  conversation: SheetConversation;
  name: string;
  waiting: boolean;
  onVoice: () => void;
}

/**
 * Reads the draft here and not in the parent, so the sheet and its turn list needn't subscribe to
 * every keystroke.
 */
function SheetComposer({ conversation, name, waiting, onVoice }: SheetComposerProps) {
  const { primary } = useTheme();
  const shared = useStyles(chatStyles);
  const text = useStore(conversation.draft);
  // Called without an argument, which leaves the text to the conversation that owns the draft. The
  // wrapper also keeps the press or submit event from being passed on as the question.
  const ask = () => void conversation.ask();
  return (
    <View style={[shared.bottomBlock, { paddingBottom: useBottomInset(4) }]}>
      {waiting ? null : <QuickChips texts={QUICK_ASKS} onPick={conversation.ask} />}
      <HStack align="flex-end" style={shared.composer}>
        <IconButton
          icon="mic-outline"
          label="Speak"
          color={primary}
          disabled={waiting}
          onPress={onVoice}
        />
        <ComposerInput
          multiline
          accessibilityLabel="Question"
          placeholder={`Ask or speak to ${name}…`}
          returnKeyType="send"
          submitBehavior="submit"
          // react-native-web submits a multi-line field only with this.
          blurOnSubmit
          value={text}
          onChangeText={conversation.draft.set}
          onSubmitEditing={ask}
        />
        <SendButton disabled={waiting} onPress={ask} />
      </HStack>
    </View>
  );
}

/**
 * With `flexBasis: 0` the content takes its height from the sheet, whose own scrolling is off, and
 * not from the length of the turns.
 */
const styles = StyleSheet.create({
  content: { flexGrow: 1, flexBasis: 0, paddingHorizontal: 0, paddingTop: 0, paddingBottom: 0 },
  close: { marginLeft: -12 },
  titles: { flex: 1, minWidth: 0, minHeight: 48, justifyContent: 'center' },
  badge: { marginRight: 8 },
  typing: { gap: 8 },
});
