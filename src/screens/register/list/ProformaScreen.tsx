/*
 * Shows the register's proformas, fetched page by page, with the device's own drafts at the head
 * of the same list. The search text is the screen's state and takes two paths: DeviceDrafts
 * filters with it at each keystroke, while useProformas waits for a pause and sends it to the
 * server. Responses pass through readProformaPage before ProformaRow draws them, so the rows
 * already hold display text. The proformas store, which the drafts use as well, tells the query
 * when a save is running.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useStoreSlice } from '@/lib/store';
import { counted } from '@/lib/text';
import { api } from '@/net/storefront';
import { darken, lighten } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { depthStyles } from '@/theme/depth';
import { usePages } from '@/ui/data/usePages';
import { InlineError } from '@/ui/feedback/InlineError';
import { SearchField } from '@/ui/forms/Field';
import { Gradient } from '@/ui/Gradient';
import { Icon } from '@/ui/Icon';
import { ON_DRAG } from '@/ui/keyboard';
import { Fill, HStack } from '@/ui/layout/HStack';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { PagedList } from '@/ui/lists/PagedList';
import { useNav } from '@/ui/navigation/nav';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { DeviceDrafts } from './DeviceDrafts';
import { readProformaPage, type RegisterProformaRow } from './rows';
import { PAGE_SIZE, SEARCH_DELAY_MS, withMore } from '../common/paging';
import { proformas } from '../drafts/store';

function useProformas(search: string) {
  // Reloads the list after each save. One that got no response may have added a proforma too.
  const isSaving = useStoreSlice(proformas, ({ saves }) => saves.some((save) => !save.savedAt));
  // Null until the first delay has passed.
  const [q, setQuery] = useState<string | null>(null);
  // Each change of the text cancels the timer before it, so typing 'r', 'ri', 'ring' quickly leads
  // to one request, for 'ring'. The cleanup also runs on unmount, so no late timer sets the state.
  useEffect(() => {
    const timer = setTimeout(() => setQuery(search.trim()), SEARCH_DELAY_MS);
    return () => clearTimeout(timer);
  }, [search]);
  // While q is null the query is disabled, so no request goes out before the first delay is over.
  // An empty search is different: it becomes '' and does run, which gives the full list. The id is
  // turned into text here, as in keyExtractor below.
  return usePages(
    (page) => withMore(page, api.hvGoldlabProformaList({ page, limit: PAGE_SIZE, q })),
    [q, isSaving],
    readProformaPage,
    { enabled: q !== null, idOf: ({ id }) => String(id) },
  );
}

export function ProformaScreen() {
  const [search, setSearch] = useState('');
  const pages = useProformas(search);
  // Undefined as long as there is no meta. Both that and 0 leave the subtitle empty.
  const total = pages.meta?.total;
  // Drafts and the reload error sit in the list's header so that they scroll with the rows, and
  // the Screen's own scrolling is off because the list does it. The inline error needs items
  // beside the error: rows that are already loaded stay in view, with a Retry above them.
  return (
    <Screen
      onBack={useBackOrMain()}
      title="Proforma Invoice"
      subtitle={total ? counted(total, 'proforma') : ''}
      scroll={false}
    >
      <View style={styles.search}>
        <SearchField
          placeholder="Search number or customer…"
          value={search}
          onChangeText={setSearch}
        />
      </View>
      <PagedList
        pages={pages}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => <ProformaRow row={item} />}
        gap={0}
        onEndReachedThreshold={0.4}
        keyboardDismissMode={ON_DRAG}
        empty={{ icon: 'document-text-outline', title: 'No documents found.' }}
        ListHeaderComponent={
          <>
            <DeviceDrafts search={search} />
            {pages.items && pages.error ? (
              <InlineError message={pages.error} action="Retry" onAction={pages.reload} />
            ) : null}
          </>
        }
      />
    </Screen>
  );
}

function ProformaRow({ row }: { row: RegisterProformaRow }) {
  const nav = useNav();
  const { primary, onPrimary, faint } = useTheme();
  const depth = useStyles(depthStyles);
  // The invoice screen gets both: the id, and the number as readProformaRow joined it, not the
  // bare numero.
  const { id, number } = row;
  return (
    <Touchable
      onPress={() => nav?.navigate('ProformaInvoice', { id, source: 'goldlab', number })}
      style={[depth.row, styles.row]}
    >
      <Gradient
        colors={[lighten(primary, 0.22), darken(primary, 0.18)]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.badge}
      >
        <Icon name="document-text-outline" size={19} color={onPrimary} />
      </Gradient>
      <HStack wrap gap={9} style={styles.main}>
        <Fill gap={1}>
          <Text variant="label" weight="700" translate={false} numberOfLines={1}>
            {row.customer}
          </Text>
          <Text variant="caption" tone="sub" translate={false}>
            {`No. ${number} · ${row.date}`}
          </Text>
        </Fill>
        <Text variant="label" weight="700" translate={false}>
          {row.amount}
        </Text>
      </HStack>
      <Icon name="chevron-forward" size={16} color={faint} style={styles.chevron} />
    </Touchable>
  );
}

/**
 * Nothing here depends on the theme, so one set built at load is enough; themed styles and colours
 * come from the hooks. The chevron's negative margins cut the row's gap of 9 to 3 and its right
 * padding of 10 to 6.
 */
const styles = StyleSheet.create({
  search: { paddingHorizontal: SCREEN_MARGIN, paddingVertical: 4 },
  row: { gap: 9, paddingHorizontal: 10 },
  badge: {
    width: 38,
    height: 38,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  main: { flex: 1 },
  chevron: { marginLeft: -6, marginRight: -4 },
});
