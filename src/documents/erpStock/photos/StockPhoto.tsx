import { useEffect, useState } from 'react';
import { StyleSheet, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';

import { mediaUrl } from '@/config/media';
import type { ErpPalette } from '@/theme/erpPalette';
import { useErpPalette, useErpStyles } from '@/theme/erpStyles';
import { Icon } from '@/ui/Icon';
import { Image } from '@/ui/media/Image';
import { View } from '@/ui/View';

import {
  firstAttempt,
  initialAttempt,
  lookUpPhoto,
  nextAttempt,
  type PhotoSources,
} from './sources';
import { isWebUrl, withErpToken } from './urls';

interface PhotoProps {
  style?: StyleProp<ImageStyle & ViewStyle>;
  iconSize?: number;
  resizeMode?: 'contain' | 'cover';
}

interface StockPhotoProps extends PhotoProps {
  uri?: string;
  onError?: () => void;
}

// Each view is keyed by its sources, so that new ones start afresh and late lookups are dropped.

/** One photo, or a placeholder when there is none or it fails to load. */
export const StockPhoto = (props: StockPhotoProps) => <Photo key={props.uri} {...props} />;

function Photo({ uri, style, iconSize = 22, resizeMode = 'contain', onError }: StockPhotoProps) {
  const { faint } = useErpPalette();
  const styles = useErpStyles(makeStyles);
  const [hasFailed, setFailed] = useState(false);
  if (!uri || hasFailed) {
    return (
      <View style={[styles.placeholder, style]}>
        <Icon name="diamond-outline" size={iconSize} color={faint} />
      </View>
    );
  }
  return (
    <Image
      source={{ uri: withErpToken(mediaUrl(uri)) }}
      contentFit={resizeMode}
      style={style}
      onError={() => {
        setFailed(true);
        onError?.();
      }}
    />
  );
}

type StockThumbProps = PhotoProps & Partial<PhotoSources>;

/** A stock item's photo, from the first of its sources that loads. */
export function StockThumb(props: StockThumbProps) {
  const { stockId, rawUri, fallbackUri, code } = props;
  return <Thumb key={JSON.stringify([stockId, rawUri, fallbackUri, code])} {...props} />;
}

function Thumb({ style, iconSize, resizeMode = 'cover', width = 320, ...rest }: StockThumbProps) {
  const [sources] = useState({ ...rest, width });
  const [attempt, setAttempt] = useState(() => initialAttempt(sources));
  useEffect(() => {
    // After a load error, a later source may be showing already.
    void firstAttempt(sources).then((first) => setAttempt((now) => (now.step ? now : first)));
  }, [sources]);
  return (
    <StockPhoto
      // Two steps may have the same URL, and each must report its error.
      key={attempt.step}
      uri={attempt.uri}
      style={style}
      iconSize={iconSize}
      resizeMode={resizeMode}
      onError={() => void nextAttempt(attempt, sources).then(setAttempt)}
    />
  );
}

interface RowThumbProps extends Pick<PhotoSources, 'stockId' | 'code'> {
  uri?: string;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** A small photo at the start of a row. Without a photo it takes no room. */
export function RowThumb(props: RowThumbProps) {
  return <SmallThumb key={JSON.stringify([props.stockId, props.code, props.uri])} {...props} />;
}

function SmallThumb({ stockId, code, uri, size = 38, style }: RowThumbProps) {
  const styles = useErpStyles(makeStyles);
  const [found, setFound] = useState('');
  const isGiven = isWebUrl(uri);
  useEffect(() => {
    if (!isGiven) void lookUpPhoto({ stockId, code, width: 160 }).then(setFound);
  }, [isGiven, stockId, code]);
  if (!isGiven && !found) return null;
  return (
    <View style={[styles.rowThumb, { width: size, height: size }, style]}>
      <StockPhoto uri={found || uri} iconSize={12} resizeMode="cover" style={styles.fill} />
    </View>
  );
}

const makeStyles = (erp: ErpPalette) =>
  StyleSheet.create({
    placeholder: {
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: erp.line,
      backgroundColor: erp.fill,
    },
    rowThumb: { marginRight: 9, borderRadius: 8, overflow: 'hidden', backgroundColor: erp.fill },
    fill: { width: '100%', height: '100%' },
  });
