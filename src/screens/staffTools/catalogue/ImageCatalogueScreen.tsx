/*
 * Lets the user collect pieces by scanning or searching, and hands them to a publisher that builds
 * a catalogue. Three objects hold the working state: the search, the selection with its formula
 * prices, and the publisher with the saved catalogues. The screen subscribes to their stores and
 * passes user actions back to them. One list serves two purposes: it shows the search results
 * while there is a search text, and the selected pieces otherwise.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useVisibleRecords } from '@/context/access/savedRecords';
import { useConfig } from '@/context/app';
import { useStore } from '@/lib/store';
import { asText } from '@/net/reading';
import {
  FormulaChip,
  FormulaSheet,
  MissingPrices,
  useFormulas,
  type PricedPiece,
} from '@/screens/counter';
import { OLD_COPY } from '@/screens/staffPieces';
import { Chip } from '@/ui/forms/Chip';
import { ON_DRAG } from '@/ui/keyboard';
import { SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset } from '@/ui/layout/insets';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { findPieces } from './findPieces';
import { createPublisher, type DeliveryMode } from './publisher';
import { SavedSheet } from './SavedSheet';
import { createSelection } from './selection';
import { SelectionBar } from './SelectionBar';
import { CountPill } from '../CountPill';
import { MoreFound } from '../search/MoreFound';
import { NoPieces } from '../search/NoPieces';
import { PieceRow } from '../search/PieceRow';
import { usePieceSearch, type Scanned } from '../search/pieceSearch';
import { SearchRow } from '../search/SearchRow';

/**
 * The option quoted here is the `noneLabel` of the `FormulaSheet` below, so the two wordings must
 * agree.
 */
const NO_PRICES = 'some prices are missing. Retry, or choose “No formula”.';

export function ImageCatalogueScreen({ q }: ScreenProps<'ImageCatalogue'>) {
  const goBack = useBackOrMain();
  const bottom = useBottomInset();
  const { app, branding } = useConfig().config;
  const formulas = useFormulas();
  const search = usePieceSearch(findPieces);
  // The function itself is passed, not its result, so React calls it to create the initial state
  // and keeps that object between renders. With a call here, each render would create another
  // selection and discard it. The same goes for the publisher.
  const [selection] = useState(createSelection);
  const [publisher] = useState(createPublisher);
  const { text, pieces: results, counts, isStale } = useStore(search.state);
  const pieces = useStore(selection.state);
  const { formulaPrices } = selection;
  // `formulaPrices` belongs to the selection but has a store of its own, so it needs a separate
  // subscription to redraw the formula and the pending prices.
  const { formula, loaded } = useStore(formulaPrices.state);
  const { isBusy, saved: onThisPhone } = useStore(publisher.state);
  const saved = useVisibleRecords('catalogue', onThisPhone);
  const [withCerts, setWithCerts] = useState(true);
  const [withPrice, setWithPrice] = useState(true);
  // One value for both sheets, so they can't be open at the same time.
  const [sheet, setSheet] = useState<'formula' | 'saved' | null>(null);

  const query = asText(q);
  // Searches for the text that the route brought along. An absent or empty one leaves the search
  // as it is, and later typing doesn't run this again.
  useEffect(() => {
    if (query) search.setText(query);
  }, [query, search]);
  // `void` discards the promise: an effect may return only a cleanup function or nothing.
  useEffect(() => void publisher.loadSaved(), [publisher]);

  // JavaScript lists whole-number keys in ascending order, so pieces with such ids don't appear in
  // the order of picking.
  const selected = Object.values(pieces);
  // A text of blanks counts as empty. This flag also decides on the heading, the notice about an
  // old copy and the footer.
  const showsSelection = !text.trim();
  // `||` passes over an empty name as well as a missing one. New catalogues and reopened saved
  // ones get the same letterhead.
  const letterhead = {
    brand: app.app_name || branding.name || 'Catalogue',
    logo: branding.logo ?? '',
  };
  const toggle = (piece: PricedPiece) => {
    // Clearing the text switches the list from the results to the selection. When `toggle` doesn't
    // return true, the results stay in view.
    if (selection.toggle(piece)) search.setText('');
  };
  // A scan can finish after the next one has begun; `isCurrent` is then false. Its piece is still
  // toggled, and a failure needs a toast because the list no longer belongs to that scan. A
  // current scan without a piece does nothing here.
  const takeScanned = ({ piece, isCurrent }: Scanned<PricedPiece>) => {
    if (piece && isCurrent) toggle(piece);
    // The search now shows the next tag's results, so it isn't cleared.
    else if (piece) selection.toggle(piece);
    else if (!isCurrent) showToast('No piece was added for a scanned code.');
  };
  const build = (mode: DeliveryMode) => {
    // The publisher receives this function rather than the content, so the errors thrown inside
    // reach the publisher. `withPrice` and `withCerts` keep the values from the render in which
    // `build` was made, while the pieces and the formula are read from their stores when it runs.
    const getContent = async () => {
      // With prices shown, this waits for the formula prices, and a result without items means
      // that some are missing. An empty array is truthy, so it passes the first check and gets the
      // second message.
      const items = withPrice ? await formulaPrices.complete() : selection.list();
      if (!items) throw new Error(NO_PRICES);
      if (!items.length) throw new Error('nothing is selected.');
      // Read from the store after the wait, because `formula` from the render could be out of date
      // by now.
      const { formula: chosen } = formulaPrices.state.get();
      // Formulas don't price the storefront's pieces.
      const isPriced = items.some(({ fromRegister }) => fromRegister);
      // One register piece among the items is enough to name the formula. With storefront pieces
      // alone it is "", even if a formula is chosen.
      return { items, withPrice, withCerts, formula: (isPriced && chosen?.codice) || '' };
    };
    publisher.build(getContent, letterhead, mode);
  };

  // The list identifies a piece by its id in both modes. The row's own key, "selected" or "found",
  // therefore makes React mount a fresh row when a piece moves from the results to the selection.
  // The selection bar depends only on the selected pieces, so it stays visible during a search.
  return (
    <Screen
      title="Image Catalogue"
      subtitle="Pick pieces · save, print or send"
      onBack={goBack}
      scroll={false}
      right={
        saved.length > 0 && (
          <Touchable
            accessibilityLabel={`Saved catalogues, ${saved.length}`}
            onPress={() => setSheet('saved')}
            style={styles.savedButton}
          >
            <CountPill icon="folder-outline" count={saved.length} />
          </Touchable>
        )
      }
    >
      <View style={styles.search}>
        <SearchRow
          search={search}
          placeholder="Scan / type code, design, name…"
          onScanned={takeScanned}
        />
      </View>
      <List
        data={showsSelection ? selected : results}
        keyExtractor={({ id }) => String(id)}
        keyboardDismissMode={ON_DRAG}
        renderItem={({ item }) => (
          <PieceRow
            key={showsSelection ? 'selected' : 'found'}
            piece={item}
            certificates={counts[item.id] ?? 0}
            badgeIcon="attach"
            checked={!!pieces[item.id]}
            onPress={() => toggle(item)}
          />
        )}
        ListHeaderComponent={
          // The options scroll with the list, or it would have no room above the keyboard.
          <View style={styles.options}>
            <HStack gap={8} wrap>
              <Option label="With certificates" isOn={withCerts} onChange={setWithCerts} />
              <Option label="Show prices" isOn={withPrice} onChange={setWithPrice} />
            </HStack>
            {withPrice && (
              <FormulaChip
                formula={formula}
                isRepricing={Object.values(loaded).includes('pending')}
                onPress={() => setSheet('formula')}
              />
            )}
            {!showsSelection && isStale && (
              <Text variant="small" tone="warn">
                {OLD_COPY}
              </Text>
            )}
            {showsSelection && selected.length > 0 ? (
              <SectionTitle title={`Selected · ${selected.length}`} />
            ) : null}
          </View>
        }
        ListFooterComponent={showsSelection ? null : <MoreFound search={search} />}
        ListEmptyComponent={
          <NoPieces
            search={search}
            icon="images-outline"
            title="Nothing picked yet"
            message="Scan a tag or search, then tick the pieces you want in the catalogue."
          />
        }
        contentContainerStyle={{ paddingHorizontal: SCREEN_MARGIN, paddingBottom: bottom + 12 }}
      />
      {selected.length > 0 && (
        <SelectionBar
          count={selected.length}
          isBusy={isBusy}
          onClear={selection.clear}
          onBuild={build}
        >
          {withPrice && <MissingPrices prices={formulaPrices} pieces={selected} />}
        </SelectionBar>
      )}
      <FormulaSheet
        visible={sheet === 'formula'}
        onClose={() => setSheet(null)}
        formulas={formulas}
        chosen={formula}
        onChoose={formulaPrices.choose}
        noneLabel="No formula (item price)"
      />
      <SavedSheet
        visible={sheet === 'saved'}
        onClose={() => setSheet(null)}
        saved={saved}
        isBusy={isBusy}
        onOpen={(record, mode) => publisher.openSaved(record, letterhead, mode)}
        onDelete={publisher.remove}
      />
    </Screen>
  );
}

interface OptionProps {
  label: string;
  isOn: boolean;
  onChange: (isOn: boolean) => void;
}

/**
 * Holds no state of its own: a press reports the opposite of `isOn`, and the chip changes once the
 * parent passes the new value back.
 */
function Option({ label, isOn, onChange }: OptionProps) {
  const icon = isOn ? 'checkmark-circle' : 'ellipse-outline';
  return <Chip label={label} icon={icon} active={isOn} onPress={() => onChange(!isOn)} />;
}

/**
 * `search` sets its own side margins because it stands outside the list, whose content container
 * already gives them to `options`. The saved button is 48 high around a pill of at least 26, which
 * leaves a larger area to touch.
 */
const styles = StyleSheet.create({
  search: { paddingHorizontal: SCREEN_MARGIN, paddingTop: 4, paddingBottom: 8 },
  savedButton: { minHeight: 48, justifyContent: 'center', paddingHorizontal: 8 },
  options: { gap: 8, marginBottom: 12 },
});
