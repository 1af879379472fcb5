/*
 * Demonstrates text, touchables, sheets, motion and the data hooks, each in a small component of
 * its own, stacked in one column. No server is involved: `respondAfter` plays its part by
 * resolving a prepared answer after a delay, and the data hooks treat that like a real response.
 * State stays within the component that needs it, so the examples do not affect each other. The
 * themed styles come from one factory at the end, which the components pass to `useStyles`.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';

import { ActionButton } from '../buttons/ActionButton';
import { useLoad } from '../data/useLoad';
import { usePages } from '../data/usePages';
import { useWrite } from '../data/useWrite';
import { FeedbackState } from '../feedback/FeedbackState';
import { GlowSpinner } from '../feedback/GlowSpinner';
import { Field } from '../forms/Field';
import { Icon } from '../Icon';
import { HStack } from '../layout/HStack';
import { Image } from '../media/Image';
import { Float } from '../motion/Float';
import { useFly } from '../motion/Fly';
import { Glow } from '../motion/GlowHalo';
import { Reveal } from '../motion/Reveal';
import { ShineSweep } from '../motion/ShineSweep';
import { Sheet } from '../overlays/Sheet';
import { showToast } from '../overlays/Toast';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

/**
 * Resolves after `delay` milliseconds and never rejects, so a failure has to be expressed in the
 * response itself, as `Loading` does with `success: false` or `error`. The comma in `<T,>` keeps
 * the TSX parser from reading the type parameter as an element.
 */
const respondAfter = <T,>(response: T, delay = 900) =>
  new Promise<T>((resolve) => setTimeout(() => resolve(response), delay));

/** Text, touchables, sheets, motion and the data hooks. */
export function BasicsSection() {
  return (
    <View style={{ gap: 28 }}>
      <Texts />
      <Touchables />
      <Sheets />
      <Motion />
      <Loading />
    </View>
  );
}

/**
 * Separate from the `Group` in `./Group`: it has no flex basis, because these groups lie below
 * each other in a column instead of wrapping side by side.
 */
function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={{ gap: 12 }}>
      <Text accessibilityRole="header" variant="heading">
        {title}
      </Text>
      {children}
    </View>
  );
}

/**
 * The icons get their colours from the theme by prop. The path in `require` must stay a literal,
 * since the bundler resolves assets while it builds.
 */
function Texts() {
  const styles = useStyles(makeStyles);
  const { primary, ink } = useTheme();
  return (
    <Group title="Text, icons, images">
      <Text variant="body">Welcome back,</Text>
      <Text translate={false} variant="body">
        Meera Shah (a name is never translated)
      </Text>
      <HStack wrap gap={14}>
        <Icon name="heart" color={primary} />
        <Icon name="search" color={ink} />
        <Icon set="material" name="diamond-stone" color={primary} size={28} />
        <Icon set="material" name="ring" color={ink} size={28} />
        <Image
          source={require('@assets/brand/quenza/logo.png')}
          label="The house's logo"
          contentFit="contain"
          style={styles.logo}
        />
      </HStack>
    </Group>
  );
}

/**
 * The first tile returns a promise that stays pending for 1.5 seconds, which gives the touchable
 * something to wait for. The second starts the flight 20 to the left of and above the touch: a tap
 * at (200, 300) passes (180, 280).
 */
function Touchables() {
  const styles = useStyles(makeStyles);
  const { fly } = useFly();
  return (
    <Group title="Touchables">
      <HStack wrap gap={14}>
        <Touchable style={styles.tile} onPress={() => respondAfter(null, 1500)}>
          <Text variant="body">Busy for a while</Text>
        </Touchable>
        <Touchable
          style={styles.tile}
          onPress={(event) =>
            fly({ x: event.nativeEvent.pageX - 20, y: event.nativeEvent.pageY - 20 }, 'wishlist')
          }
        >
          <Text variant="body">Let a heart fly</Text>
        </Touchable>
        <Touchable disabled style={[styles.tile, { opacity: 0.5 }]} onPress={() => {}}>
          <Text variant="body">Disabled</Text>
        </Touchable>
      </HStack>
    </Group>
  );
}

function Sheets() {
  const styles = useStyles(makeStyles);
  // Both `onClose` and the Apply button clear it. Choosing an entry just shows a toast and leaves
  // the sheet open.
  const [open, setOpen] = useState(false);
  // Held outside the sheet's content, so the text survives closing and reopening the sheet.
  const [note, setNote] = useState('');
  return (
    <Group title="Sheet and toast">
      <HStack wrap gap={14}>
        <Touchable style={styles.tile} onPress={() => setOpen(true)}>
          <Text variant="body">Open a sheet</Text>
        </Touchable>
        <Touchable style={styles.tile} onPress={() => showToast('Saved to your wishlist')}>
          <Text variant="body">Show a toast</Text>
        </Touchable>
      </HStack>
      <Sheet
        visible={open}
        onClose={() => setOpen(false)}
        title="Sort by"
        subtitle="Drag it down, press back, or tap the backdrop"
        footer={<ActionButton title="Apply" onPress={() => setOpen(false)} />}
      >
        {['Newest first', 'Price, low to high', 'Price, high to low', 'Weight'].map((name) => (
          <Touchable key={name} style={styles.choice} onPress={() => showToast(name)}>
            <Text variant="body">{name}</Text>
          </Touchable>
        ))}
        <Field placeholder="A note" value={note} onChangeText={setNote} />
      </Sheet>
    </Group>
  );
}

/**
 * The third spinner is stopped but told to stay visible, to show its resting state. Two sizes are
 * given twice and must change together: 90 for the glow and 120 for the sweep, here and in
 * `makeStyles`. The tiles count from 0 for `Reveal` and from 1 in their text, so index 0 reads
 * "No. 1".
 */
function Motion() {
  const styles = useStyles(makeStyles);
  const { primary } = useTheme();
  return (
    <Group title="Motion">
      <HStack wrap gap={14}>
        <GlowSpinner />
        <GlowSpinner size="large" color={primary} />
        <GlowSpinner size="large" animating={false} hidesWhenStopped={false} />
        <Float>
          <Icon set="material" name="diamond-stone" color={primary} size={30} />
        </Float>
        <Glow size={90} color={primary} style={styles.glow}>
          <Icon name="sparkles" color={primary} />
        </Glow>
        <View style={styles.shine}>
          <ShineSweep width={120} />
        </View>
      </HStack>
      <HStack wrap gap={14}>
        {[0, 1, 2, 3].map((index) => (
          <Reveal key={index} index={index} style={styles.tile}>
            <Text variant="body">{`No. ${index + 1}`}</Text>
          </Reveal>
        ))}
      </HStack>
    </Group>
  );
}

function Loading() {
  // Counts the presses of the Load more button. It is a dependency of `failing` and also decides
  // whether page 2 of `list` fails.
  const [attempts, setAttempts] = useState(0);
  const failing = useLoad(
    () => respondAfter({ success: false, message: 'The safe is locked.' }),
    [attempts],
  );
  // Page 2 gets an error while `attempts` is 0 and a normal answer afterwards. `parse` has to
  // accept both shapes, hence the test for `page`. Page 1 yields "Piece 1 of page 1" and "Piece 2
  // of page 1"; the page number keeps these names unique, which matters as they serve as React
  // keys. `more` is always true, so the list has no end.
  const list = usePages(
    (page) => respondAfter(page === 2 && attempts < 1 ? { error: 'No connection' } : { page }),
    [],
    (response) => ({
      items: [1, 2].map(
        (line) => `Piece ${line} of page ${'page' in response ? response.page : '?'}`,
      ),
      more: true,
    }),
  );
  // With no `unconfirmed` text, the guard against repeats does not apply: saving again right after
  // a success sends again, while a call during the 900 ms wait returns false. `run` is wrapped at
  // the button so that it gets no press event as an argument.
  const save = useWrite(() => respondAfter({ success: true }), {
    onDone: () => showToast('Saved'),
  });
  return (
    <Group title="Loading and saving">
      <FeedbackState state={failing.state} onRetry={failing.reload} />
      {list.items?.map((name) => (
        <Text key={name} variant="body">
          {name}
        </Text>
      ))}
      <HStack wrap gap={14}>
        <ActionButton
          title={list.loadMoreError ? `${list.loadMoreError}. Try again` : 'Load more'}
          variant="outline"
          onPress={() => {
            // Takes effect with the next render, and `usePages` hands over the new fetcher in an
            // effect after that. The first press therefore still finds the fetcher that saw 0
            // attempts, and the second finds one that lets page 2 through.
            setAttempts(attempts + 1);
            return list.loadMore();
          }}
        />
        <ActionButton title="Save" loading={save.busy} onPress={() => save.run()} />
      </HStack>
    </Group>
  );
}

/**
 * A function of the theme, so that line, card and primary colours follow a theme change. It stands
 * at module level, which keeps its identity the same between renders.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    logo: { width: 90, height: 40 },
    tile: {
      minHeight: 48,
      justifyContent: 'center',
      paddingHorizontal: 16,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    choice: { minHeight: 48, justifyContent: 'center' },
    glow: { width: 90, height: 90 },
    shine: {
      width: 120,
      height: 44,
      borderRadius: 12,
      overflow: 'hidden',
      backgroundColor: t.primary,
    },
  });
