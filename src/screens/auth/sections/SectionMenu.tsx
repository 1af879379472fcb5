/*
 * Lets the user move between the sections they are allowed to open. The edge handle opens a sheet
 * of rows, and pressing one runs `switchTo`, which either closes the sheet, moves within the ERP
 * portal, or signs in to the other section and resets navigation to its route. While a sign-in
 * runs, `pending` holds the target's key, which blocks further switches. A failure shows an alert
 * and leaves the sheet open for another try.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { errorText } from '@/lib/errors';
import { showAlert } from '@/platform/alerts';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon } from '@/ui/Icon';
import { useBottomInset } from '@/ui/layout/insets';
import { useNav } from '@/ui/navigation/nav';
import { Backdrop } from '@/ui/overlays/Backdrop';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { EdgeHandle } from './EdgeHandle';
import { kindOf, SECTIONS, type Section, type SectionKey } from './sections';
import { signInToSection } from './switchSection';

/** The handle on the screen's edge, and the sheet that it opens. */
export function SectionMenu({ current, allowed }: { current: SectionKey; allowed: string[] }) {
  const styles = useStyles(makeStyles);
  const nav = useNav();
  // The 18 repeats the padding of `rows`, whose bottom side this value overrides.
  const paddingBottom = useBottomInset(12) + 18;
  const [isOpen, setOpen] = useState(false);
  // Holds the key rather than a flag, so that the rows can all be disabled while only the chosen
  // one shows a spinner.
  const [pending, setPending] = useState<SectionKey | null>(null);
  const close = () => setOpen(false);

  // The order of the checks matters: a switch in progress blocks everything, the current section
  // only closes the sheet, and a sign-in is the last resort.
  const switchTo = async ({ key, route, params }: Section) => {
    if (pending) return;
    if (key === current) return close();
    // ERP and marketing share the kind 'erp', so the token in use already fits and the portal can
    // change screens by itself. Going to marketing opens 'MktHome'; going back to ERP, which has
    // no params, opens 'Dashboard'. Without the portal's global function, the switch takes the
    // longer way below.
    if (globalThis.__QV_ERP_GO && kindOf(key) === kindOf(current)) {
      close();
      return globalThis.__QV_ERP_GO(params?.initial ?? 'Dashboard', {});
    }
    // Set before the request starts, so that the rows are disabled while it runs.
    setPending(key);
    // Navigation waits for the sign-in, so the new section doesn't open before its token is in
    // place. The second handler turns a rejection into an alert, so the code after the `await`
    // runs in that case too.
    await signInToSection(kindOf(current), kindOf(key)).then(
      () => {
        close();
        // Two sections lead to this route, and the params tell them apart: marketing passes
        // 'MktHome' as its initial screen, ERP passes nothing.
        if (route === 'ErpPortal') nav?.reset(route, params);
        else nav?.reset(route);
      },
      (error: unknown) => {
        const message = errorText(error, 'Please try again.');
        console.warn(`[SectionSwitcher] switch to ${key} failed:`, message);
        showAlert('Could not switch', message);
      },
    );
    // Needed after success as well, because this component can stay mounted across the switch and
    // its rows would remain disabled.
    setPending(null);
  };

  return (
    <>
      <EdgeHandle onPress={() => setOpen(true)} />
      <Modal
        transparent
        animationType="fade"
        visible={isOpen}
        label="Switch section"
        onRequestClose={close}
      >
        <View style={styles.backdrop}>
          <Backdrop onPress={close} />
          <ScrollView style={styles.sheet} contentContainerStyle={[styles.rows, { paddingBottom }]}>
            <Backdrop onPress={close} />
            <View style={styles.header}>
              <Text role="heading" style={styles.title}>
                Switch section
              </Text>
              <Text style={styles.hint}>
                Admins can open every part of the business from this one app.
              </Text>
            </View>
            {SECTIONS.filter(({ key }) => allowed.includes(key)).map((section) => (
              <SectionRow
                key={section.key}
                section={section}
                isCurrent={section.key === current}
                pending={pending}
                onPress={() => switchTo(section)}
              />
            ))}
          </ScrollView>
        </View>
      </Modal>
    </>
  );
}

interface SectionRowProps {
  section: Section;
  isCurrent: boolean;
  pending: SectionKey | null;
  onPress: () => unknown;
}

/**
 * The symbol at the end is chosen in order: a spinner if this row is being switched to, a tick if
 * it is the current section, otherwise a chevron. A pending switch disables the row whichever
 * section it is for.
 */
function SectionRow({ section, isCurrent, pending, onPress }: SectionRowProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      disabled={pending !== null}
      onPress={onPress}
      style={[styles.row, isCurrent && styles.currentRow]}
    >
      <View style={[styles.tile, isCurrent && styles.currentTile]}>
        <Icon name={section.icon} size={20} color={theme.onPrimary} />
      </View>
      <View style={styles.labels}>
        <Text style={styles.label}>{section.label}</Text>
        <Text style={styles.sub}>{isCurrent ? 'You are here' : section.sub}</Text>
      </View>
      {pending === section.key ? (
        <GlowSpinner color={theme.primary} />
      ) : isCurrent ? (
        <Icon name="checkmark-circle" size={22} color={theme.primary} />
      ) : (
        <Icon name="chevron-forward" size={20} color={theme.sub} />
      )}
    </Touchable>
  );
}

/**
 * Used by both the sheet and its rows. The sheet has `flexGrow: 0` so that it is only as tall as
 * its content; past 88% of the backdrop it stops growing and scrolls.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    backdrop: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'flex-end',
      backgroundColor: 'rgba(15,23,42,0.55)',
    },
    sheet: {
      flexGrow: 0,
      width: '100%',
      maxWidth: 640,
      maxHeight: '88%',
      borderTopLeftRadius: 22,
      borderTopRightRadius: 22,
      backgroundColor: t.card,
    },
    rows: { gap: 10, padding: 18 },
    // Taps on the texts reach the backdrop behind them.
    header: { gap: 4, marginBottom: 4, pointerEvents: 'none' },
    title: { color: t.ink, fontSize: 18, fontWeight: '800' },
    hint: { color: t.sub, fontSize: 12.5 },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      padding: 12,
      borderWidth: 1,
      borderRadius: 14,
      borderColor: t.line,
    },
    currentRow: { borderColor: t.primary, backgroundColor: alpha(t.primary, 0.1) },
    tile: {
      width: 40,
      height: 40,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 12,
      backgroundColor: alpha(t.primary, 0.8),
    },
    currentTile: { backgroundColor: t.primary },
    labels: { flex: 1, gap: 2 },
    label: { color: t.ink, fontSize: 15, fontWeight: '800' },
    sub: { color: t.sub, fontSize: 12 },
  });
