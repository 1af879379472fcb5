/*
 * Turns a list's visibility callbacks into impressions for the tracker. `useImpressions` keeps one
 * watcher per mounted component and hands it the current list name and id getter after each
 * render. The callback's identity therefore stays the same, which React Native lists require.
 */
import { useEffect, useState } from 'react';

import { whenReady } from './analytics';

type Id = string | number | null | undefined;

interface ViewabilityInfo<T> {
  viewableItems: readonly { item: T; index?: number | null; isViewable?: boolean }[];
}

export const IMPRESSION_CONFIG = { itemVisiblePercentThreshold: 50, minimumViewTime: 1000 };

function createWatcher<T>() {
  let list = '';
  let idOf: (item: T) => Id = () => null;
  return {
    watch(name: string, getId: (item: T) => Id) {
      list = name;
      idOf = getId;
    },
    report({ viewableItems }: ViewabilityInfo<T>) {
      const pieces = viewableItems.flatMap(({ item, index, isViewable }) => {
        // Falls back to the item's own `id` when the getter gives none; items without any id are
        // skipped.
        const id = idOf(item) ?? (item as { id?: Id } | null)?.id;
        return isViewable && id != null && id !== '' ? [{ id, index: Number(index) || 0 }] : [];
      });
      whenReady((tracker) => tracker.recordImpressions(list, pieces));
    },
  };
}

/** List props that record an impression for each piece that stays visible long enough. */
export function useImpressions<T>(list: string, getId: (item: T) => Id) {
  const [watcher] = useState(createWatcher<T>);
  useEffect(() => watcher.watch(list, getId));
  return { viewabilityConfig: IMPRESSION_CONFIG, onViewableItemsChanged: watcher.report };
}
