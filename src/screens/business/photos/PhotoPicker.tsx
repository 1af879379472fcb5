/*
 * Shows the photos chosen for a form as tiles that a press removes, plus a tile for adding more
 * while there is room. The parent owns the list: adding and removing both build a new array and
 * hand it to `onChange`. Around each use of the picker the parent is also told through
 * `onPicking`, so that it can hold back its request until the photos have arrived.
 */
import { StyleSheet } from 'react-native';

import { errorText } from '@/lib/errors';
import { showAlert } from '@/platform/alerts';
import { pickImages } from '@/platform/imagePicker';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Labelled } from '@/ui/forms/Labelled';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { MAX_PHOTOS, toPortalPhoto, validatePhotos, type PortalPhoto } from './photos';
import { TINT } from '../kit/tints';

interface PhotoPickerProps {
  label: string;
  files: readonly PortalPhoto[];
  onChange: (files: PortalPhoto[]) => void;
  /** Called with true when the picker opens, and with false once its photos are there. */
  onPicking: (isPicking: boolean) => void;
}

/** Adds the picked photos, or none if one of them breaks a rule. */
async function addPhotos({ files, onChange, onPicking }: Omit<PhotoPickerProps, 'label'>) {
  // Comes before the first await, so the parent knows about the picker before any photo is read.
  onPicking(true);
  try {
    // The image data is asked for here because `validatePhotos` refuses a photo without it. The
    // limit covers one pick, not the total: with 4 photos held and 3 picked, all 7 go to
    // `validatePhotos`, which throws, and the form keeps its 4.
    const picked = await pickImages({ base64: true, quality: 0.7, limit: MAX_PHOTOS });
    if (!picked.length) return;
    // `map` also passes the index, which keeps the fallback names of nameless photos in the same
    // pick apart.
    const all = [...files, ...picked.map(toPortalPhoto)];
    validatePhotos(all);
    onChange(all);
  } catch (error) {
    showAlert('Could not open photos', errorText(error));
  } finally {
    // Runs after success, an empty pick and an error alike; without it the parent would go on
    // believing that the picker is open.
    onPicking(false);
  }
}

/**
 * Removal compares the photo objects themselves, not their names, so of two files with the same
 * name only the pressed one goes. The index in the key keeps such a pair distinct too.
 */
export function PhotoPicker({ label, files, onChange, onPicking }: PhotoPickerProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Labelled label={label}>
      <HStack wrap gap={8}>
        {files.map((photo, index) => (
          <Touchable
            key={`${index}:${photo.name}`}
            accessibilityLabel={`Remove photo ${index + 1}`}
            onPress={() => onChange(files.filter((other) => other !== photo))}
          >
            <SafeImage uri={photo.uri} label="" style={styles.tile} />
            <View style={styles.remove}>
              <Icon name="close" size={13} color="#fff" />
            </View>
          </Touchable>
        ))}
        {files.length < MAX_PHOTOS ? (
          <Touchable
            accessibilityLabel={`Add photos for ${label}`}
            onPress={() => addPhotos({ files, onChange, onPicking })}
            style={[styles.tile, styles.add]}
          >
            <Icon name="cloud-upload-outline" size={20} color={primary} />
            <Text tone="primary" weight="700" maxFontSizeMultiplier={1.3} style={styles.addText}>
              Add photos
            </Text>
          </Touchable>
        ) : null}
      </HStack>
      <Text variant="caption" tone="sub">
        Up to 6 photos, 8 MB each.
      </Text>
    </Labelled>
  );
}

/**
 * Spread into the add tile and the remove badge; `as const` keeps the literal values that the
 * style types require.
 */
const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    tile: { width: 66, height: 66, borderRadius: 12 },
    add: { ...centred, gap: 2, borderWidth: 1, borderStyle: 'dashed', borderColor: t.primary },
    addText: { fontSize: 10, lineHeight: 13, textAlign: 'center' },
    remove: {
      ...centred,
      position: 'absolute',
      top: 3,
      right: 3,
      width: 18,
      height: 18,
      borderRadius: 9,
      backgroundColor: TINT.red,
    },
  });
