/*
 * Lays out the controls shown while scanning: zoom levels, log, photo, shutter and typing.
 * `ScanControls` builds each button once and then places it in one of two arrangements, beside the
 * frame or below it. The scan state is only read here, and changes go out through the handlers.
 * `TypingBar` is the code field, which the caller passes in as part of the children.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { HStack } from '@/ui/layout/HStack';
import { TextInput } from '@/ui/TextInput';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { OVERLAY_FILL, OverlayButton } from './OverlayButton';
import type { ScannerState } from './types';

/**
 * Camera zoom values by button title; the order here is the order of the buttons.
 */
const ZOOMS = { '1×': 0, '2×': 0.35, '3×': 0.6 };
/**
 * Taken from the table so that the 2× button matches exactly and shows as selected when the
 * scanner opens.
 */
export const OPENING_ZOOM = ZOOMS['2×'];

interface ScanControlsProps {
  state: ScannerState;
  accent: string;
  isWide: boolean;
  /**
   * Can lie between the listed levels when the camera reports a zoom change; then no zoom button
   * is selected.
   */
  zoom: number;
  isLogOpen: boolean;
  onZoom: (zoom: number) => void;
  onToggleLog: () => void;
  onToggleTyping: () => void;
  onCapture: () => void;
  onPhoto: () => void;
  /** The typing bar and what stands above it. */
  children: ReactNode;
}

/** Beside the frame in a wide window, else below it. */
export function ScanControls({
  state,
  accent,
  isWide,
  zoom,
  isLogOpen,
  children,
  ...on
}: ScanControlsProps) {
  // `typed` is null while the typing bar is closed and "" while it is open but empty, so it is
  // compared with null and not tested for truth.
  const { isCapturing, typed, log } = state;
  const zooms = Object.entries(ZOOMS).map(([title, level]) => (
    <OverlayButton
      key={title}
      title={title}
      accent={accent}
      selected={zoom === level}
      onPress={() => on.onZoom(level)}
    />
  ));
  // Appears with the first log entry and shows the number of entries as its title.
  const logButton = log.length > 0 && (
    <OverlayButton
      icon="list-outline"
      title={String(log.length)}
      label="Show what the decoder read"
      accent={accent}
      selected={isLogOpen}
      onPress={on.onToggleLog}
    />
  );
  const photoButton = (
    <OverlayButton
      icon="image-outline"
      title="Photo"
      label="Read a tag from a photo"
      disabled={isCapturing}
      onPress={on.onPhoto}
    />
  );
  // Disabled during a capture, as is the photo button, so a second read can't be started from here
  // before the first ends.
  const shutter = (
    <Touchable
      accessibilityLabel="Capture and read the tag"
      disabled={isCapturing}
      onPress={on.onCapture}
      style={[styles.shutter, { borderColor: accent }]}
    >
      {isCapturing ? <GlowSpinner color={accent} size={32} /> : <View style={styles.disc} />}
    </Touchable>
  );
  // Kept in both arrangements even while typing, because pressing it again is how the bar is
  // closed.
  const typingButton = (
    <OverlayButton
      icon="keypad-outline"
      title="Type code"
      accent={accent}
      selected={typed !== null}
      onPress={on.onToggleTyping}
    />
  );

  if (isWide) {
    // The keyboard leaves room for the typing bar only.
    const isTyping = typed !== null;
    // The children take the width between the two button groups. While typing, all other buttons
    // go, leaving the typing button and the bar.
    return (
      <HStack gap={8} align="flex-end" justify="space-between">
        <View style={styles.column}>
          {isTyping ? null : logButton}
          {isTyping ? null : photoButton}
          {typingButton}
        </View>
        <View style={styles.middle}>{children}</View>
        {isTyping ? null : (
          <HStack gap={8}>
            <View style={styles.column}>{zooms}</View>
            {shutter}
          </HStack>
        )}
      </HStack>
    );
  }
  // The outer cells share the spare width equally, which keeps the zoom buttons and the shutter
  // centred. That is why the first row has an empty left cell and the right one stays even without
  // a log button.
  return (
    <>
      {children}
      <HStack gap={8}>
        <View style={styles.left} />
        {zooms}
        <View style={styles.right}>{logButton}</View>
      </HStack>
      <HStack gap={8}>
        <View style={styles.left}>{photoButton}</View>
        {shutter}
        <View style={styles.right}>{typingButton}</View>
      </HStack>
    </>
  );
}

interface TypingBarProps {
  text: string;
  accent: string;
  onChange: (text: string) => void;
  onSubmit: () => void;
}

/**
 * The arrow button needs text that isn't blank, but the keyboard's own submit key calls `onSubmit`
 * whatever the field holds, so the handler must cope with blank text.
 */
export function TypingBar({ text, accent, onChange, onSubmit }: TypingBarProps) {
  return (
    <HStack gap={8}>
      <TextInput
        autoFocus
        value={text}
        placeholder="Type the code on the tag"
        placeholderTextColor="#B4B4BC"
        accessibilityLabel="Type the code on the tag"
        autoCapitalize="characters"
        autoCorrect={false}
        returnKeyType="search"
        onChangeText={onChange}
        onSubmitEditing={onSubmit}
        style={[styles.input, { borderColor: accent }]}
      />
      <OverlayButton
        icon="arrow-forward"
        label="Look up the code"
        accent={accent}
        selected={!!text.trim()}
        disabled={!text.trim()}
        onPress={onSubmit}
      />
    </HStack>
  );
}

/**
 * The shutter's 3-unit border leaves 66 of its 72 units inside, so the 56-unit disc has a gap of 5
 * all round.
 */
const styles = StyleSheet.create({
  left: { flex: 1, alignItems: 'flex-start' },
  right: { flex: 1, alignItems: 'flex-end' },
  column: { alignItems: 'flex-start', gap: 8 },
  middle: { flex: 1, gap: 8 },
  shutter: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 3,
    borderRadius: 36,
  },
  disc: { width: 56, height: 56, borderRadius: 28, backgroundColor: '#FFFFFF' },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 48,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 14,
    backgroundColor: OVERLAY_FILL,
    color: '#FFFFFF',
    fontSize: 16,
  },
});
