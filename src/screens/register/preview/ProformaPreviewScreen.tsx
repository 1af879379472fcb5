/*
 * Shows a proforma for a last check, with handlers to send it and a bar to save it to GoldLab. The
 * route's draft goes through readPreviewDraft, and the result feeds the sheet, the delivery
 * handlers and useSaveProforma, so all of them work on the same data. What that hook returns is
 * the one source for the state of the save: the sheet takes its captions from it, the delivery its
 * unsent mark, and SaveBar its notices and buttons.
 */
import { StyleSheet } from 'react-native';

import { ActionButton } from '@/ui/buttons/ActionButton';
import { HStack } from '@/ui/layout/HStack';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { View } from '@/ui/View';

import { draftDelivery } from './delivery';
import { PreviewSheet } from './PreviewSheet';
import { SAVED_ON_DEVICE, useSaveProforma } from './useSaveProforma';
import { Notice } from '../common/Notice';
import { SendActions } from '../common/SendActions';
import { useBrand } from '../common/useBrand';
import { readPreviewDraft } from '../drafts/draft';
import { isUnsent } from '../drafts/saveStatus';

/**
 * A different text from the NOT_NUMBERED in saveStatus that the sheet shows, so a change to one
 * leaves the other as it was.
 */
const NOT_NUMBERED =
  'No number has been taken from the series, so GoldLab has not seen it yet — press Save to GoldLab again once the register is back.';

export function ProformaPreviewScreen(params: ScreenProps<'ProformaPreview'>) {
  const draft = readPreviewDraft(params.draft);
  const brand = useBrand();
  const saving = useSaveProforma(draft);
  return (
    <Screen
      onBack={useBackOrMain()}
      title="Proforma preview"
      subtitle="Check, then save to GoldLab"
      footer={<SaveBar {...saving} />}
      style={styles.content}
    >
      <PreviewSheet draft={draft} logo={brand.logo} status={saving} />
      <SendActions {...draftDelivery(draft, brand, isUnsent(saving))} />
    </Screen>
  );
}

/** Pinned, with the outcome of a save: below a long proforma it would be out of view. */
function SaveBar(saving: ReturnType<typeof useSaveProforma>) {
  // keptBecause is null when there is no such notice to show. Otherwise it opens the notice and
  // NOT_NUMBERED follows after a space, so it has to be a complete sentence.
  const { state, text, save, error, isOnDevice, keptBecause } = saving;
  const nav = useNav();
  const isSending = state === 'sending';
  const isSaved = state === 'saved';
  // One element for two notices. Like Edit, it is disabled during a save, which keeps the user on
  // the screen until the outcome is known.
  const openList = (
    <ActionButton
      title="Open Proforma list"
      variant="outline"
      disabled={isSending}
      onPress={() => nav?.navigate('Proforma')}
      style={styles.openList}
    />
  );
  // Save to GoldLab stays available after a failed or doubtful attempt and is closed once the
  // state is saved or overtaken. An error that is still set is hidden when the state is saved, so
  // it does not stand beside the success notice.
  return (
    <View style={styles.bar}>
      {error && !isSaved ? (
        <Notice status="error" icon="alert-circle-outline" text={error} />
      ) : null}
      {state === 'doubtful' || state === 'overtaken' ? (
        <Notice
          status="error"
          icon="alert-circle-outline"
          title={isOnDevice ? SAVED_ON_DEVICE : undefined}
          text={text}
        >
          {openList}
        </Notice>
      ) : null}
      {keptBecause === null ? null : (
        <Notice
          status="success"
          icon="save-outline"
          title={SAVED_ON_DEVICE}
          text={`${keptBecause} ${NOT_NUMBERED}`}
        >
          {openList}
        </Notice>
      )}
      {isSaved ? <Notice status="success" icon="cloud-upload-outline" text={text} /> : null}
      <HStack gap={10}>
        <ActionButton
          title="Edit"
          icon="arrow-back"
          variant="outline"
          disabled={isSending}
          onPress={nav?.goBack}
        />
        <ActionButton
          title="Save to GoldLab"
          icon="cloud-upload-outline"
          loading={isSending}
          disabled={isSaved || state === 'overtaken'}
          onPress={save}
          style={styles.save}
        />
      </HStack>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12 },
  bar: { gap: 10 },
  save: { flex: 1 },
  openList: { alignSelf: 'flex-start', marginTop: 6 },
});
