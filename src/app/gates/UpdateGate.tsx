/*
 * Shows a dialog over the app when the config announces a version newer than the installed one and
 * gives a download link. Config values are first normalised to trimmed strings, so that a missing
 * value and a blank one count the same. The dialog then depends on two flags: the config's
 * force_update, which removes each way to dismiss it, and a local one set by the Later button or a
 * close request. The download button passes the link to openUpdate.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { installedVersion } from '@/platform/appInfo';
import { Icon } from '@/ui/Icon';
import { useSafePadding } from '@/ui/layout/insets';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { openUpdate } from './openUpdate';
import { vcmp } from './versions';

/**
 * Null and undefined become '', other values are turned into text: 2 gives "2", and a string of
 * spaces gives ''. Callers can therefore test the result for truth.
 */
const trimmed = (value: unknown) => (value == null ? '' : String(value).trim());

/** Offers a newer version; a forced update can't be dismissed. */
export function UpdateGate() {
  const { app } = useConfig().config;
  // Kept in component state and not stored, so the offer returns after a restart or a remount.
  const [dismissed, setDismissed] = useState(false);
  const padding = useSafePadding(24);
  const latest = trimmed(app.latest_version);
  const apkUrl = trimmed(app.apk_url);
  // The fallback serves both the comparison and the text "you have …". With no known installed
  // version, a latest version of 1.2.0 is compared with 1.0.0 and offered.
  const installed = installedVersion || '1.0.0';
  const forced = !!app.force_update;
  // Release notes take the place of the general sentence, in a scroll area of limited height so
  // that long notes don't push the button away.
  const notes = trimmed(app.release_notes);

  // Without a version or a link there is nothing to offer. The comparison tests for exactly 1, so
  // vcmp has to keep returning 1, and not just a positive number, for a newer first argument. A
  // dismissal counts only while the update is optional: if force_update is switched on later, the
  // dialog comes back.
  if (!latest || !apkUrl || vcmp(latest, installed) !== 1 || (dismissed && !forced)) return null;
  const dismiss = () => setDismissed(true);
  // A forced update gets no close handler and no Later button, so nothing in this dialog can set
  // the dismissed flag. The outer scroll view keeps the whole card reachable on low screens or
  // with large text.
  return (
    <Modal
      visible
      transparent
      animationType="fade"
      label="Update Available"
      onRequestClose={forced ? undefined : dismiss}
    >
      <ScrollView style={styles.backdrop} contentContainerStyle={[styles.content, padding]}>
        <View style={styles.card}>
          <View style={styles.tile}>
            <Icon name="rocket-outline" size={30} color="#FFFFFF" />
          </View>
          <Text role="heading" style={styles.title}>
            Update Available
          </Text>
          <Text style={styles.version}>
            {`Version ${latest}  `}
            <Text style={styles.muted}>{`(you have ${installed})`}</Text>
          </Text>
          {notes ? (
            <ScrollView style={styles.notes}>
              <Text style={styles.text}>{notes}</Text>
            </ScrollView>
          ) : (
            <Text style={styles.text}>
              {`A newer version of ${trimmed(app.app_name) || 'this app'} is ready.`}
            </Text>
          )}
          <Touchable
            accessibilityRole="button"
            style={styles.button}
            onPress={() => openUpdate(apkUrl)}
          >
            <Icon name="download-outline" size={19} color="#FFFFFF" />
            <Text style={styles.buttonText}>Download Update</Text>
          </Touchable>
          <Text style={styles.instructions}>
            Please download the latest app, then uninstall the old app and install the newly
            downloaded one.
          </Text>
          {forced ? (
            <Text style={styles.required}>This update is required to continue.</Text>
          ) : (
            <Touchable accessibilityRole="button" style={styles.later} onPress={dismiss}>
              <Text style={styles.laterText}>Later</Text>
            </Touchable>
          )}
        </View>
      </ScrollView>
    </Modal>
  );
}

// Fixed colours: the prompt looks the same in every theme.
const GREEN = '#0F7A55';
/**
 * The content style grows to fill the backdrop, which centres a short card and still lets a tall
 * one scroll.
 */
const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: 'rgba(8,20,16,0.62)' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  card: {
    width: '100%',
    maxWidth: 380,
    padding: 24,
    gap: 10,
    alignItems: 'center',
    borderRadius: 22,
    backgroundColor: '#FFFFFF',
  },
  tile: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: GREEN,
  },
  title: { fontSize: 20, fontWeight: '800', textAlign: 'center', color: '#12211C' },
  version: { fontSize: 14, fontWeight: '600', textAlign: 'center', color: '#12211C' },
  muted: { color: '#65736D', fontWeight: '400' },
  notes: {
    alignSelf: 'stretch',
    maxHeight: 130,
    padding: 12,
    borderRadius: 12,
    backgroundColor: '#F1F5F3',
  },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: '#33433D' },
  button: {
    alignSelf: 'stretch',
    minHeight: 50,
    marginTop: 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 14,
    backgroundColor: GREEN,
  },
  buttonText: { fontSize: 15.5, fontWeight: '700', color: '#FFFFFF' },
  instructions: { fontSize: 12.5, lineHeight: 18, textAlign: 'center', color: '#65736D' },
  required: {
    marginTop: 4,
    fontSize: 13,
    fontWeight: '700',
    textAlign: 'center',
    color: '#C22F2F',
  },
  later: { minHeight: 48, paddingHorizontal: 24, justifyContent: 'center' },
  laterText: { fontSize: 14.5, fontWeight: '600', color: '#4E5D57' },
});
