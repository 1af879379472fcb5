/*
 * Tells a component whether a piece is on the compare list and how long the list is, from a copy
 * of the ids kept current by change events.
 */
import { useEffect, useState } from 'react';

import type { Id } from '@/net/reading';
import { showToast } from '@/ui/overlays/Toast';

import { COMPARE_MAX, getCompare, onCompareChange, toggleCompare } from './compareList';

const toast = (text: string) => showToast(text, { duration: 1800 });

/** The button that puts a piece on the compare list, and takes it off again. */
export function useCompare(id: Id) {
  const [ids, setIds] = useState<string[]>([]);
  useEffect(() => {
    void getCompare().then(setIds);
    return onCompareChange(setIds);
  }, []);

  async function toggle() {
    // The state isn't set here: saving emits a change, which updates every mounted user of this
    // hook.
    const result = await toggleCompare(id);
    if (!result.ok) toast(`Compare holds up to ${COMPARE_MAX} items`);
    else toast(result.active ? 'Added to Compare' : 'Removed from Compare');
  }

  return { isOn: ids.includes(String(id)), count: ids.length, toggle };
}
