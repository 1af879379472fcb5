/*
 * Runs two paged lists, in one and in two columns, against a simulated server with a failing
 * second page. Each list owns its fetcher, so failing and retrying in one leaves the other alone.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Group } from './Group';
import { usePages } from '../data/usePages';
import { Card } from '../layout/Card';
import { PagedList } from '../lists/PagedList';
import { Text } from '../Text';
import { View } from '../View';

const PAGE_SIZE = 8;
const PAGE_COUNT = 3;

/** After every load of the first page, the second page fails once. */
function createFlakyFetcher() {
  // Belongs to one fetcher. Loading page 1 clears it, so a reload brings the failure back; the
  // retry of page 2 finds it set and succeeds.
  let hasFailed = false;
  return async (page: number) => {
    await new Promise((resolve) => setTimeout(resolve, 600));
    if (page === 1) hasFailed = false;
    if (page === 2 && !hasFailed) {
      hasFailed = true;
      return { success: false, message: 'The next page could not be loaded.' };
    }
    // Numbers run on across pages: page 2 gives (2 - 1) × 8 + 0 + 1 = 9 up to 16. Page 3 ends at
    // 24 with `more` false.
    const items = Array.from({ length: PAGE_SIZE }, (_, i) => (page - 1) * PAGE_SIZE + i + 1);
    return { success: true, items, more: page < PAGE_COUNT };
  };
}

export function ListSection() {
  return (
    <>
      <Group title="Paged list: the second page fails once">
        <SampleList numColumns={1} />
      </Group>
      <Group title="Paged list in two columns">
        <SampleList numColumns={2} />
      </Group>
    </>
  );
}

function SampleList({ numColumns }: { numColumns: number }) {
  // Kept in state because a fetcher made at each render would forget that page 2 had failed.
  const [fetchPage] = useState(createFlakyFetcher);
  const pages = usePages(fetchPage, [], ({ items = [], more = false }) => ({ items, more }));
  return (
    <View style={styles.frame}>
      <PagedList
        pages={pages}
        numColumns={numColumns}
        keyExtractor={String}
        renderItem={({ item }) => (
          <Card style={styles.card}>
            <Text variant="body">{`Order ${item}`}</Text>
          </Card>
        )}
        empty={{ title: 'No orders yet' }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { height: 360 },
  card: { padding: 16 },
});
