/*
 * Chooses the text that accompanies the scan frame from the scanner's state. A detected code comes
 * before a flash message, and that before a hint, so only one of the three shows at a time.
 * Progress and the printed tag's summary are added independently below. `TypingHint` shows a hint
 * near the typing bar, where this component shows none.
 */
import { StyleSheet } from 'react-native';

import { readableOn } from '@/theme/readableOn';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';

import { OVERLAY_FILL } from './OverlayButton';
import { tagSummary, typeLabel } from './texts';
import type { ScannerState } from './types';

const HINT = 'Hold the tag 8–12 cm away, barcode level inside the frame — or press the shutter';
/**
 * Shared by `ScanStatus` and `TypingHint`.
 */
const PHOTO_HINT = 'No barcode found in that image — get closer to the tag, or try another photo';
const NO_CAMERA_HINT = 'The camera could not be started — choose a photo, or type the code';

interface ScanStatusProps {
  state: ScannerState;
  color: string;
  /**
   * Changes only the default hint: the photo hint, a flash or a detected code still comes first.
   */
  hasCameraFailed: boolean;
}

/** The lines under the frame: a hint, or what was read. */
export function ScanStatus({ state, color, hasCameraFailed }: ScanStatusProps) {
  // `code` and `type` are shown in every phase but "scan", so the code stays visible beside a
  // result card.
  const { phase, code, type, tag, flash, showsPhotoHint, isReadingTag } = state;
  // The keyboard pushes the controls up to where the hint is.
  const isTyping = state.typed !== null;
  // Null without a tag; a null or empty summary draws no pill.
  const printed = tag && tagSummary(tag);
  // An empty `type` adds nothing after the code, otherwise two spaces and its label follow. The
  // spinner belongs to the "detected" phase alone and names the step in progress: reading the tag
  // or looking up the code.
  return (
    <>
      {phase !== 'scan' ? (
        <Pill color={color} text={`Detected · ${code}${type && `  ${typeLabel(type)}`}`} />
      ) : flash ? (
        <Pill color={color} icon="checkmark-circle" text={flash} />
      ) : isTyping ? null : (
        <Text variant="small" accessibilityLiveRegion="polite" style={styles.hint}>
          {showsPhotoHint ? PHOTO_HINT : hasCameraFailed ? NO_CAMERA_HINT : HINT}
        </Text>
      )}
      {phase === 'detected' && (
        <HStack gap={10}>
          <GlowSpinner color={color} />
          <Text variant="small" style={styles.hint}>
            {isReadingTag ? 'Reading the tag…' : 'Looking up…'}
          </Text>
        </HStack>
      )}
      {printed ? <Pill color={color} icon="pricetag-outline" text={printed} /> : null}
    </>
  );
}

/** Stands above the typing bar, for a typed code that was refused. */
export function TypingHint() {
  // Has its own dark background, since it stands among the controls and not on the dimmed area
  // around the frame.
  return (
    <Text variant="small" accessibilityLiveRegion="polite" style={styles.typingHint}>
      {PHOTO_HINT}
    </Text>
  );
}

/**
 * The ink is derived from the fill, so the text stays readable on any accent. The text is kept out
 * of translation because it can carry codes and printed data.
 */
function Pill({ text, color, icon }: { text: string; color: string; icon?: IconName }) {
  const ink = readableOn(color);
  return (
    <HStack gap={6} role="status" style={[styles.pill, { backgroundColor: color }]}>
      {icon ? <Icon name={icon} size={16} color={ink} /> : null}
      <Text
        variant="label"
        translate={false}
        numberOfLines={3}
        style={[styles.pillText, { color: ink }]}
      >
        {text}
      </Text>
    </HStack>
  );
}

/**
 * The pill may take the full width and its text can shrink, so a long code wraps, up to three
 * lines, instead of running off the screen.
 */
const styles = StyleSheet.create({
  hint: { maxWidth: 320, color: '#FFFFFF', textAlign: 'center' },
  typingHint: {
    padding: 10,
    borderRadius: 14,
    backgroundColor: OVERLAY_FILL,
    color: '#FFFFFF',
    textAlign: 'center',
  },
  pill: { maxWidth: '100%', paddingHorizontal: 14, paddingVertical: 7, borderRadius: 16 },
  pillText: { flexShrink: 1, textAlign: 'center' },
});
