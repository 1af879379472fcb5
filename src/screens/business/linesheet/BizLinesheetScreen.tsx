/*
 * Shows the account's saved pieces with their prices plus a markup typed by the user, and shares
 * the same list as text. Loading takes two requests, first for the saved ids and then for the
 * stock entries behind them. The parsed sheet feeds both the rows and the shared text through the
 * helpers in `lineSheet`. The markup is applied when drawing and when sharing, so the loaded
 * prices stay as they came.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { loadBizContext, useCurrencySymbol } from '@/context/portal/bizContext';
import { errorText } from '@/lib/errors';
import { joined, typedDecimal } from '@/lib/text';
import { encodeComponent } from '@/lib/uri';
import { pieceImages, readPiece } from '@/net/piece';
import { wl } from '@/net/portal';
import { asFlag, asId, asList, type Fields } from '@/net/reading';
import { showAlert } from '@/platform/alerts';
import { openTextShare } from '@/platform/share';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { useActionPress } from '@/ui/buttons/useActionPress';
import { Field } from '@/ui/forms/Field';
import { HStack } from '@/ui/layout/HStack';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { sharedText, shownPrice, weights, type LineSheet } from './lineSheet';
import { BizPage } from '../kit/BizPage';
import { Section } from '../kit/blocks';
import { FigureRow } from '../kit/FigureRow';
import type { PageState } from '../kit/state';
import { useBizLoad } from '../kit/useBizLoad';

/**
 * Used both for the size asked of the image URL and for the drawn size, so the two change
 * together.
 */
const THUMB = 64;
const EMPTY: PageState = {
  kind: 'empty',
  title: 'No saved pieces',
  message: 'Tap the heart on pieces in Stock & prices, then build your line sheet here.',
};

const NO_CURRENCY = 'The currency of your prices could not be loaded.';

/** The saved pieces as a response of the stock list, which holds at most 100. */
async function loadSavedPieces() {
  // A failed response yields no ids and is returned itself, so its own message reaches the page.
  const saved = await wl('saved');
  const ids = saved.success === true ? asList(saved.ids, asId) : [];
  // Ids 5 and 8 give `stock?ids=5,8&limit=100`. Each id is encoded by itself, which leaves the
  // separating commas intact.
  return ids.length ? wl(`stock?ids=${ids.map(encodeComponent).join(',')}&limit=100`) : saved;
}

/**
 * `pricesVisible` covers the whole sheet: when it is false, `shownPrice` gives '' for every piece,
 * whatever price the piece has.
 */
const readSheet = ({ products, price_visible }: Fields): LineSheet => ({
  pieces: asList(products, readPiece),
  pricesVisible: asFlag(price_visible),
});

export function BizLinesheetScreen() {
  const { primary } = useTheme();
  const symbol = useCurrencySymbol();
  const { data: sheet, page } = useBizLoad(loadSavedPieces, [], readSheet);
  // Kept as text because the field edits it directly. `shownPrice` converts it, so '10' multiplies
  // a price by 1.1.
  const [markup, setMarkup] = useState('0');
  // A state from the load comes first, so a failure is not replaced by the hint about saving
  // pieces. During the first load `sheet` is undefined and this is `EMPTY`, which also keeps the
  // share icon out of the header.
  const state = page.state ?? (sheet?.pieces.length ? null : EMPTY);
  const { press: share, busy } = useActionPress(
    async () => {
      // The press can come before a sheet has loaded, and then there is nothing to share.
      if (!sheet) return;
      // The shared text is of no use without the currency of its prices.
      const context = symbol ? null : await loadBizContext();
      // Only a sheet with prices is held back by a missing currency. The error thrown here reaches
      // the alert below.
      if (context?.ok === false && sheet.pricesVisible) throw new Error(NO_CURRENCY);
      // `symbol` belongs to the render in which the press began, so it is still empty here after
      // the context has been loaded. The symbol from the context therefore goes first.
      await openTextShare(sharedText(sheet, markup, context?.currency.symbol ?? symbol));
    },
    false,
    (error) => showAlert('Could not share line sheet', errorText(error, 'Please try again.')),
  );

  return (
    <BizPage
      {...page}
      state={state}
      title="Line sheet"
      subtitle="Your saved pieces as a price list"
      right={
        state ? null : (
          <IconButton
            icon="share-social-outline"
            label="Share line sheet"
            size={44}
            color={primary}
            disabled={busy}
            onPress={share}
          />
        )
      }
    >
      {sheet?.pricesVisible ? (
        <Section title="Your markup">
          <HStack gap={12} style={styles.markup}>
            <View style={styles.percent}>
              <Field
                accessibilityLabel="Line sheet markup percentage"
                keyboardType="decimal-pad"
                selectTextOnFocus
                value={markup}
                onChangeText={(text) => setMarkup(typedDecimal(text))}
                style={styles.input}
              />
            </View>
            <Text variant="body" tone="sub" style={styles.fill}>
              % added to every price
            </Text>
          </HStack>
        </Section>
      ) : null}
      <Section title={`${sheet?.pieces.length} pieces`} index={1}>
        {sheet?.pieces.map((piece) => {
          // An empty price means that the sheet hides prices or that this piece has none to show.
          // The row then carries the note 'On request'.
          const price = shownPrice(sheet, piece, markup, symbol);
          return (
            <FigureRow
              key={piece.id}
              left={
                <SafeImage
                  uri={sizedImageUrl(pieceImages(piece)[0], THUMB)}
                  label=""
                  iconName="diamond-outline"
                  style={styles.thumb}
                />
              }
              title={piece.design_code || piece.name}
              sub={[
                joined(piece.category_name, piece.gold_karat, piece.gold_color),
                weights(piece),
              ]}
              value={price}
              note={price ? undefined : 'On request'}
            />
          );
        })}
      </Section>
      <ActionButton
        icon="share-social-outline"
        title={busy ? 'Preparing…' : 'Share line sheet'}
        loading={busy}
        onPress={share}
      />
    </BizPage>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  markup: { marginTop: 4 },
  percent: { width: 88 },
  input: { textAlign: 'center', fontSize: 16, fontWeight: '700' },
  thumb: { width: THUMB, height: THUMB, marginRight: 3, borderRadius: 12 },
});
