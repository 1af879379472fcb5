/*
 * Draws the square photo on a stock card and, in selectable lists, a check box on top of it. A
 * given image address goes straight to the single-photo view; without one, the thumbnail view
 * works through the addresses and stock id read from the row. The area over the photo and the
 * check box both call the same toggle, and the parent owns the selection, so nothing changes here
 * until it passes a new `selected`.
 */
import { Pressable, StyleSheet } from 'react-native';

import { firstText } from '@/net/reading';
import { alpha } from '@/theme/colour';
import type { ErpPalette } from '@/theme/erpPalette';
import { useErpStyles } from '@/theme/erpStyles';
import { Icon } from '@/ui/Icon';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { StockPhoto, StockThumb } from './photos/StockPhoto';
import { stockIdOf, stockPhotoUri } from './photos/urls';
import type { ErpStockRow } from './pricing/prices';

interface CardPhotoProps {
  item: ErpStockRow;
  /**
   * When set, the row's own sources are not tried, so an image that fails to load ends in the
   * placeholder.
   */
  imageUri?: string;
  size: number;
  selectable: boolean;
  /**
   * Has no effect unless `selectable` is set.
   */
  selected: boolean;
  /**
   * Gets no argument, so the parent has to bind the item itself.
   */
  onToggle?: () => void;
}

/** A stock card's photo, with the check box of a multiple selection. */
export function CardPhoto({
  item,
  imageUri,
  size,
  selectable,
  selected,
  onToggle,
}: CardPhotoProps) {
  const styles = useErpStyles(makeStyles);
  // `as const` keeps 'cover' a literal type, which the photo views' `resizeMode` demands; a plain
  // string would not type-check.
  const look = { iconSize: 30, resizeMode: 'cover', style: styles.photo } as const;
  return (
    <View style={[styles.box, { width: size, height: size }]}>
      {imageUri ? (
        <StockPhoto {...look} uri={imageUri} />
      ) : (
        <StockThumb
          {...look}
          stockId={stockIdOf(item)}
          fallbackUri={stockPhotoUri(item)}
          rawUri={firstText(item, 'image', 'thumbnail')}
          width={320}
        />
      )}
      {selectable ? (
        <>
          {/* A larger target for the check box, which is what screen readers get. */}
          <Pressable
            accessible={false}
            tabIndex={-1}
            onPress={onToggle}
            style={StyleSheet.absoluteFill}
          >
            {selected ? <View style={styles.overlay} /> : null}
          </Pressable>
          <Touchable
            accessibilityRole="checkbox"
            accessibilityLabel={`Select ${firstText(item, 'item_code', 'id')}`}
            accessibilityState={{ checked: selected }}
            hitSlop={8}
            onPress={onToggle}
            style={[styles.check, selected && styles.checked]}
          >
            {selected ? <Icon name="checkmark" size={18} color="#fff" /> : null}
          </Touchable>
        </>
      ) : null}
    </View>
  );
}

/**
 * The box clips its children, so the overlay's tint and border stay inside the rounded corners.
 */
const makeStyles = (erp: ErpPalette) =>
  StyleSheet.create({
    box: { borderRadius: 12, overflow: 'hidden', backgroundColor: erp.fill },
    photo: { width: '100%', height: '100%', borderRadius: 12 },
    overlay: {
      flex: 1,
      borderRadius: 12,
      borderWidth: 2.5,
      borderColor: erp.teal,
      backgroundColor: alpha(erp.teal, 0.16),
    },
    check: {
      position: 'absolute',
      top: 6,
      left: 6,
      width: 28,
      height: 28,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 8,
      borderWidth: 2,
      borderColor: erp.teal,
      backgroundColor: 'rgba(255,255,255,0.92)',
    },
    checked: { borderColor: '#fff', backgroundColor: erp.teal },
  });
