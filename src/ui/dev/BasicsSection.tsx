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

const soon = <T,>(answer: T, delay = 900) =>
  new Promise<T>((resolve) => setTimeout(() => resolve(answer), delay));

/** Texts, presses, sheets, motion and loading, each as a page uses it. */
export function BasicsSection() {
  return (
    <View style={{ gap: 28 }}>
      <Texts />
      <Presses />
      <Sheets />
      <Motion />
      <Loading />
    </View>
  );
}

function Group({ title, children }: { title: string; children: ReactNode }) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.group}>
      <Text accessibilityRole="header" style={styles.heading}>
        {title}
      </Text>
      {children}
    </View>
  );
}

function Texts() {
  const styles = useStyles(makeStyles);
  const { gold, ink } = useTheme();
  return (
    <Group title="Texts, glyphs, pictures">
      <Text style={styles.text}>Welcome back,</Text>
      <Text translate={false} style={styles.text}>
        Meera Shah (a name is never translated)
      </Text>
      <View style={styles.row}>
        <Icon name="heart" color={gold} label="Saved" />
        <Icon name="search" color={ink} />
        <Icon set="material" name="diamond-stone" color={gold} size={28} />
        <Icon set="material" name="ring" color={ink} size={28} />
        <Image
          source={require('@assets/brand/quenza/logo.png')}
          label="The house's logo"
          contentFit="contain"
          style={styles.picture}
        />
      </View>
    </Group>
  );
}

function Presses() {
  const styles = useStyles(makeStyles);
  const { fly } = useFly();
  return (
    <Group title="Presses">
      <View style={styles.row}>
        <Touchable style={styles.tile} onPress={() => soon(null, 1500)}>
          <Text style={styles.text}>Busy for a while</Text>
        </Touchable>
        <Touchable
          style={styles.tile}
          onPress={(event) =>
            fly({ x: event.nativeEvent.pageX - 20, y: event.nativeEvent.pageY - 20 }, 'wishlist')
          }
        >
          <Text style={styles.text}>Let a heart fly</Text>
        </Touchable>
        <Touchable disabled style={[styles.tile, { opacity: 0.5 }]} onPress={() => {}}>
          <Text style={styles.text}>Switched off</Text>
        </Touchable>
      </View>
    </Group>
  );
}

function Sheets() {
  const styles = useStyles(makeStyles);
  const [open, setOpen] = useState(false);
  const [note, setNote] = useState('');
  return (
    <Group title="Sheet and toast">
      <View style={styles.row}>
        <Touchable style={styles.tile} onPress={() => setOpen(true)}>
          <Text style={styles.text}>Open a sheet</Text>
        </Touchable>
        <Touchable style={styles.tile} onPress={() => showToast('Saved to your wishlist')}>
          <Text style={styles.text}>Show a toast</Text>
        </Touchable>
      </View>
      <Sheet
        visible={open}
        onClose={() => setOpen(false)}
        title="Sort by"
        subtitle="Drag it down, press back, or touch beside it"
        footer={<ActionButton title="Apply" onPress={() => setOpen(false)} />}
      >
        {['Newest first', 'Price, low to high', 'Price, high to low', 'Weight'].map((name) => (
          <Touchable key={name} style={styles.choice} onPress={() => showToast(name)}>
            <Text style={styles.text}>{name}</Text>
          </Touchable>
        ))}
        <Field placeholder="A note" value={note} onChangeText={setNote} />
      </Sheet>
    </Group>
  );
}

function Motion() {
  const styles = useStyles(makeStyles);
  const { primary, gold } = useTheme();
  return (
    <Group title="Motion">
      <View style={styles.row}>
        <GlowSpinner />
        <GlowSpinner size="large" color={primary} />
        <GlowSpinner size="large" animating={false} hidesWhenStopped={false} />
        <Float>
          <Icon set="material" name="diamond-stone" color={gold} size={30} />
        </Float>
        <Glow size={90} color={gold} style={styles.glow}>
          <Icon name="sparkles" color={gold} />
        </Glow>
        <View style={styles.shine}>
          <ShineSweep width={120} />
        </View>
      </View>
      <View style={styles.row}>
        {[0, 1, 2, 3].map((index) => (
          <Reveal key={index} index={index} style={styles.tile}>
            <Text style={styles.text}>{`No. ${index + 1}`}</Text>
          </Reveal>
        ))}
      </View>
    </Group>
  );
}

function Loading() {
  const styles = useStyles(makeStyles);
  const [tries, setTries] = useState(0);
  const failing = useLoad(() => soon({ success: false, message: 'The safe is locked.' }), [tries]);
  const list = usePages(
    (page) => soon(page === 2 && tries < 1 ? { error: 'No connection' } : { page }),
    [],
    (answer) => ({
      items: [1, 2].map((line) => `Piece ${line} of page ${'page' in answer ? answer.page : '?'}`),
      more: true,
    }),
  );
  const save = useWrite(() => soon({ success: true }), { onDone: () => showToast('Saved') });
  return (
    <Group title="Loading and saving">
      <FeedbackState state={failing.state} onRetry={failing.reload} />
      {list.items?.map((name) => (
        <Text key={name} style={styles.text}>
          {name}
        </Text>
      ))}
      <View style={styles.row}>
        <ActionButton
          title={list.loadMoreError ? `${list.loadMoreError}. Try again` : 'Load more'}
          variant="outline"
          onPress={() => {
            setTries(tries + 1);
            return list.loadMore();
          }}
        />
        <ActionButton title="Save" loading={save.busy} onPress={() => save.run()} />
      </View>
    </Group>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    group: { gap: 12 },
    heading: { color: t.ink, fontSize: 17, fontWeight: '700' },
    text: { color: t.ink, fontSize: 14 },
    row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 14 },
    picture: { width: 90, height: 40 },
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
