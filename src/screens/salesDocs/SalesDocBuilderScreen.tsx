/*
 * Turns pieces passed in the route's params into a purchase order or a quotation. The user can
 * change quantities, remove lines and add a note, all held in local state until `generate` sends
 * them. A user who isn't signed in is sent to the login, and the form is first written back to the
 * params so that it can be rebuilt. After a save the new document replaces this screen, at once if
 * it is on top, or else when the user returns to it. A save with an unclear result shows advice
 * and a link to the list of documents.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useCurrency, useSession } from '@/context/app';
import { onSession } from '@/context/session/events';
import { asId, asList, asRecord, asText, type Id } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { useShowPrice } from '@/screens/catalogue';
import { useTheme } from '@/theme/current';
import { GradientButton } from '@/ui/buttons/GradientButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { TextLink } from '@/ui/buttons/TextLink';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Failure } from '@/ui/data/unwrap';
import { useWrite } from '@/ui/data/useWrite';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { Stepper } from '@/ui/forms/Stepper';
import { AmountRow } from '@/ui/layout/AmountRow';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import { useNav, useOnRefocus } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import {
  priceText,
  readItem,
  readType,
  type SalesDocItem,
  type SalesDocRequest,
  type SalesDocType,
} from './salesDoc';

/** Resolves to the new document's id. */
async function createDocument(type: SalesDocType, request: SalesDocRequest) {
  // The two endpoints take the same request, and the type decides just which one is called.
  const response = await (type === 'po' ? api.createPO(request) : api.createQuotation(request));
  const id = asId(asRecord(response.doc).id);
  if (response.success && id !== null) return id;
  // After a success without an id, the document may exist all the same.
  const outcome = response.success ? { _unanswered: true } : response;
  // The failure carries the response or the unanswered marker beside the text, so that a plain
  // refusal can be told from a save that may have worked. The latter must not invite a blind
  // second try, which could create a duplicate.
  throw new Failure(messageOf(response, 'Could not generate the document.'), outcome);
}

export function SalesDocBuilderScreen(params: ScreenProps<'SalesDocBuilder'>) {
  const nav = useNav();
  const { gold } = useTheme();
  const { money } = useCurrency();
  const { isAuthed } = useSession();
  // The pieces come from a wishlist, which has a switch for its prices.
  const showPrices = useShowPrice(useConfig().feat('wishlist', 'wishlist_price'));
  // The param is read through `readType` before use, and the titles, the endpoint and the routes
  // below all follow from the result.
  const type = readType(params.type);
  const title = type === 'po' ? 'Generate Purchase Order' : 'Generate Quotation';
  const list = type === 'po' ? 'Purchase Orders' : 'Quotations';
  // Kept in a variable because it is also compared with `create.error` further down, to decide
  // whether to show the link to the list.
  const advice = unconfirmed('the document', 'saved', `under ${list}`);
  // A removed line leaves a gap, so that the others keep their place as their key.
  const [lines, setLines] = useState<(SalesDocItem | undefined)[]>(() =>
    asList(params.items, readItem),
  );
  // The gaps are dropped here, so the request, the totals and the saved params hold just the
  // remaining pieces.
  const items = lines.filter((line) => line !== undefined);
  // Called without a line, it clears that place. Removing index 1 of three gives [a, undefined,
  // c], and c keeps the key 2, so its card is not mistaken for the removed one.
  const setLine = (index: number, line?: SalesDocItem) =>
    setLines((all) => all.map((each, at) => (at === index ? line : each)));
  const [note, setNote] = useState(() => asText(params.note));
  // The key of this screen's own stack entry, taken at the first render. Reading it later would
  // give whichever screen is on top by then.
  const [entryKey] = useState(() => nav?.current.key);
  const isOnTop = () => nav?.current.key === entryKey;
  // Set when the document was created while another screen was on top. It is the note to open the
  // document on return.
  const [createdId, setCreatedId] = useState<Id | null>(null);
  const openDocument = (id: Id) => nav?.replace('SalesDocDetail', { type, id });
  // The whole form is sent in one request, with the note trimmed. `FormLock` gets the busy flag,
  // as edits made meanwhile would not be in the document.
  const create = useWrite(() => createDocument(type, { items, notes: note.trim() }), {
    onDone: (id) => {
      if (isOnTop()) return openDocument(id);
      // The screen on top must not be replaced. This one is, if the user comes back to it.
      setCreatedId(id);
      showToast(type === 'po' ? 'Purchase order created' : 'Quotation created', { success: true });
    },
    unconfirmed: advice,
  });
  // Replacing this screen on return also keeps the user from a form whose document already exists,
  // where another press would create a second one.
  useOnRefocus(() => {
    // After two quick presses of the back key, it is focused but already leaving.
    if (createdId !== null && isOnTop()) openDocument(createdId);
  });
  // The sign-in resets the stack, and then opens this form again with its params.
  const keepForm = () => {
    // The check keeps these params from being written to another screen's entry.
    if (isOnTop()) nav?.setParams({ items, note });
  };
  // There is no dependency list on purpose: the effect subscribes again after each render, so the
  // handler sees the latest items and note. The value that `onSession` returns serves as the
  // cleanup of the previous one.
  useEffect(() => onSession('end', keepForm));
  // The form must be kept before the navigation, because afterwards the login is on top and
  // `keepForm` would do nothing.
  const generate = () => {
    if (isAuthed) return create.run();
    keepForm();
    nav?.navigate('Login');
  };

  // Counts pieces, not lines: quantities of 2 and 3 give 5 items from two lines.
  const count = items.reduce((sum, { qty }) => sum + qty, 0);
  // For example, 2 pieces at 100 and 3 at 50 give 200 + 150 = 350. A piece with a price of 0 adds
  // nothing, so the total covers just the priced ones.
  const total = items.reduce((sum, { price, qty }) => sum + price * qty, 0);
  return (
    <Screen title={title} dismissKeyboardOnDrag style={styles.content}>
      <FormLock busy={create.busy}>
        {lines.map(
          (line, index) =>
            line && (
              <ItemCard
                key={index}
                item={line}
                showPrice={showPrices}
                onQty={(qty) => setLine(index, { ...line, qty })}
                onRemove={() => setLine(index)}
              />
            ),
        )}
        {items.length ? (
          <>
            <View style={styles.note}>
              <Text variant="label" tone="sub">
                Notes (optional)
              </Text>
              <Field
                multiline
                autoCorrect
                autoCapitalize="sentences"
                placeholder="Add a note for this document…"
                value={note}
                onChangeText={setNote}
                style={styles.noteInput}
              />
            </View>
            <Card>
              <AmountRow label="Items" value={count} />
              {showPrices ? (
                <View aria-live="polite">
                  <AmountRow strong label="Total" value={priceText(total, money)} color={gold} />
                </View>
              ) : null}
            </Card>
            <FormMessage text={create.error ?? ''} />
            {create.error === advice ? (
              <TextLink
                title={`Open ${list}`}
                onPress={() => nav?.navigate('SalesDocs', { type })}
              />
            ) : null}
            <GradientButton
              title={title}
              icon="checkmark-circle-outline"
              loading={create.busy}
              onPress={generate}
            />
          </>
        ) : (
          <FeedbackState icon="diamond-outline" title="No items. Go back and select items." />
        )}
      </FormLock>
    </Screen>
  );
}

/**
 * The card holds no state of its own. `onQty` takes the new quantity itself, not the difference,
 * and the parent replaces the line with it.
 */
interface ItemCardProps {
  item: SalesDocItem;
  showPrice: boolean;
  onQty: (qty: number) => void;
  onRemove: () => void;
}

/**
 * A price of 0 is treated as no price: 'each' and the line's amount are left out, and the price
 * text may be translated, unlike a real amount. With `showPrice` off, neither the unit price nor
 * the amount is shown.
 */
function ItemCard({ item, showPrice, onQty, onRemove }: ItemCardProps) {
  const { name, code, price, qty } = item;
  const { danger } = useTheme();
  const { money } = useCurrency();
  return (
    <Card style={styles.content}>
      <HStack gap={12}>
        <IconTile set="material" name="diamond-stone" size={48} />
        <View style={styles.texts}>
          <Text variant="subheading" numberOfLines={1} translate={false}>
            {name}
          </Text>
          {code ? (
            <Text variant="caption" tone="sub" translate={false}>
              {code}
            </Text>
          ) : null}
          {showPrice ? (
            <Text variant="caption" tone="sub">
              <Text variant="body" tone="primary" weight="700" translate={!price}>
                {priceText(price, money)}
              </Text>
              {price ? ' ' : null}
              {price ? <Text>each</Text> : null}
            </Text>
          ) : null}
        </View>
      </HStack>
      <HStack>
        <Stepper value={qty} label={`quantity of ${name}`} onChange={onQty} />
        <Text variant="subheading" translate={false} style={styles.amount}>
          {showPrice && price ? money(price * qty) : ''}
        </Text>
        <IconButton
          icon="trash-outline"
          label={`Remove ${name}`}
          iconSize={20}
          color={danger}
          onPress={onRemove}
          style={styles.remove}
        />
      </HStack>
    </Card>
  );
}

/**
 * `amount` is drawn even when its text is empty, because its `flex: 1` fills the space between the
 * stepper and the remove button. `content` serves both the screen and the cards, so a change to
 * its gap affects both.
 */
const styles = StyleSheet.create({
  content: { gap: 12 },
  texts: { flex: 1, gap: 1 },
  amount: { flex: 1, textAlign: 'right' },
  remove: { marginRight: -10 },
  note: { gap: 6 },
  noteInput: { height: 84, paddingVertical: 12 },
});
