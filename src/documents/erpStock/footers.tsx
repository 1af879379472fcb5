/** For the `footer` of a `JewelleryCard`, which spreads their two parts to its ends. */
import type { ReactNode } from 'react';

import { useErpPalette } from '@/theme/erpStyles';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

/**
 * Returns a fragment so that the date and the link are direct children of the footer's row, which
 * pushes them apart.
 */
export function SoldOnFooter({
  date,
  showViewDetails,
}: {
  /**
   * Shown as given, so the caller formats it.
   */
  date: string;
  showViewDetails?: boolean;
}) {
  const { sub } = useErpPalette();
  return (
    <>
      <HStack gap={5}>
        <Icon name="calendar-outline" size={13} color={sub} />
        <Text variant="caption" style={{ color: sub }}>{`Sold on: ${date}`}</Text>
      </HStack>
      {showViewDetails ? <ViewDetails /> : null}
    </>
  );
}

/**
 * The empty view stands in for a missing `left`; alone in the row, the link would move to the left
 * end.
 */
export function ViewDetailsFooter({ left }: { left?: ReactNode }) {
  return (
    <>
      {left || <View />}
      <ViewDetails />
    </>
  );
}

/**
 * Handles no press itself; the card's `onDetails` does.
 */
function ViewDetails() {
  const { teal } = useErpPalette();
  return (
    <HStack gap={4}>
      <Text variant="caption" weight="700" style={{ color: teal }}>
        View Details
      </Text>
      <Icon name="arrow-forward" size={13} color={teal} />
    </HStack>
  );
}
