/*
 * Draws a conversation in one scroll view: the `earlier` turns, then the `recent` ones, then
 * `children`. An `AnimBubble` wraps each turn, and `Turn` draws it as a bubble, followed by cards
 * when the turn carries products or a quotation. Whenever the content or the view changes size,
 * the list scrolls to its end. Unless `silent`, the newest assistant answer in `recent` is also
 * handed to `LiveMessage`.
 */
import { useRef, type ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import type { Id } from '@/net/reading';
import { useStyles, useTheme } from '@/theme/current';
import { LiveMessage } from '@/ui/a11y/LiveMessage';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { ProductCards } from './ProductCards';
import type { AssistantTurn } from './turn';
import { AnimBubble } from '../kit/AnimBubble';
import { chatStyles } from '../kit/chatStyles';
import { DownloadPdf } from '../kit/DownloadPdf';

/**
 * `TurnList` passes these on untouched to each `Turn` through its rest `props`, so a field added
 * here reaches both.
 */
interface TurnStyle {
  /** The assistant's. */
  name: string;
  /** Heads the answers with the name, uses smaller cards and aligns the turns to the bottom. */
  inSheet?: boolean;
  onProduct: (id: Id) => void;
}

interface TurnListProps extends TurnStyle {
  /**
   * Rows are keyed by position across both lists, so turns that arrive here late shift the keys of
   * the recent ones. `AnimBubble` goes by the turn object instead: pass the same objects on each
   * render, or rows already shown animate again.
   */
  earlier: readonly AssistantTurn[];
  /** What was asked and answered here. */
  recent: readonly AssistantTurn[];
  /** The voice overlay reads the answers aloud. */
  silent?: boolean;
  /** Shown below the last turn. */
  children?: ReactNode;
}

/** An assistant conversation that stays scrolled to its end. */
export function TurnList({ earlier, recent, silent, children, ...props }: TurnListProps) {
  const shared = useStyles(chatStyles);
  const list = useRef<ScrollView>(null);
  // The content height at the last size change, 0 before the first. It is a ref because a new
  // value needs no render.
  const height = useRef(0);
  // Growth from 900 to 1100 is 200, under 600, so the list glides; from 900 to 2400 it jumps, as
  // it does on the first measurement.
  const onContentSizeChange = (_: number, next: number) => {
    // Scrolls smoothly to a new turn, but jumps to the end of a history that has just loaded.
    list.current?.scrollToEnd({ animated: height.current > 0 && next - height.current < 600 });
    // Must follow the scroll, which compares `next` with the previous height.
    height.current = next;
  };
  // Looks in `recent` only, so a history that loads is not announced. The index doubles as the
  // message's id, which gives two equal answers in a row different ids. Without an answer it is
  // -1, and the text is undefined.
  const answer = recent.findLastIndex(({ role }) => role === 'assistant');
  return (
    <>
      {silent ? null : <LiveMessage id={answer} text={recent[answer]?.text} />}
      <ScrollView
        ref={list}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        onContentSizeChange={onContentSizeChange}
        onLayout={() => list.current?.scrollToEnd({ animated: false })}
        style={shared.fill}
        contentContainerStyle={[shared.list, props.inSheet && styles.atBottom]}
      >
        {[...earlier, ...recent].map((turn, index) => (
          <AnimBubble key={index} item={turn}>
            <Turn turn={turn} {...props} />
          </AnimBubble>
        ))}
        {children}
      </ScrollView>
    </>
  );
}

function Turn({ turn, name, inSheet, onProduct }: TurnStyle & { turn: AssistantTurn }) {
  const shared = useStyles(chatStyles);
  const mine = turn.role === 'user';
  // A headed bubble shows who speaks. An assistant bubble without a heading gets the name in its
  // accessibility label instead, such as "Store AI: Here."; the user's own turns get neither.
  const isHeaded = !mine && inSheet;
  return (
    <>
      <View style={shared.row}>
        <View
          style={[
            shared.bubble,
            mine ? shared.mine : shared.theirs,
            { maxWidth: inSheet ? '82%' : '84%' },
          ]}
        >
          {isHeaded ? (
            <Text variant="caption" tone="primary" weight="700" translate={false}>
              {name}
            </Text>
          ) : null}
          <Text
            variant="body"
            tone={mine ? 'onPrimary' : 'ink'}
            translate={false}
            accessibilityLabel={mine || isHeaded ? undefined : `${name}: ${turn.text}`}
          >
            {turn.text}
          </Text>
          {turn.at ? (
            <Text tone={mine ? 'onPrimary' : 'sub'} translate={false} style={shared.time}>
              {turn.at}
            </Text>
          ) : null}
        </View>
      </View>
      {turn.products.length ? (
        <ProductCards products={turn.products} compact={!!inSheet} onOpen={onProduct} />
      ) : null}
      {turn.quotation ? <QuotationCard {...turn.quotation} /> : null}
    </>
  );
}

/**
 * A null `id` leaves out the download button but keeps the card. An empty `invno` makes the
 * viewer's title "Quotation".
 */
function QuotationCard({ id, invno }: NonNullable<AssistantTurn['quotation']>) {
  const { primary } = useTheme();
  return (
    <Card style={styles.quotation}>
      <HStack gap={6}>
        <Icon name="document-text-outline" size={16} color={primary} />
        <Text variant="overline" tone="primary">
          Quotation
        </Text>
      </HStack>
      <Text variant="heading" translate={false}>
        {invno}
      </Text>
      <Text variant="small" tone="sub">
        Ready — view or download below
      </Text>
      {id === null ? null : <DownloadPdf id={id} title={invno || 'Quotation'} />}
    </Card>
  );
}

/**
 * In `atBottom`, `flexGrow` stretches short content to the height of the scroll view; without it
 * `flex-end` would have no spare room to push the turns down.
 */
const styles = StyleSheet.create({
  atBottom: { flexGrow: 1, justifyContent: 'flex-end' },
  quotation: { width: 250, gap: 3, marginHorizontal: 16, marginVertical: 4 },
});
