import { StyleSheet } from 'react-native';

import type { ProformaPreviewDraft } from '@/screens/scanning';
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
import { MAYBE_SAVED } from '../common/format';
import { Notice } from '../common/Notice';
import { SendActions } from '../common/SendActions';
import { useBrand } from '../common/useBrand';
import { readPreviewDraft } from '../drafts/draft';

const NOT_NUMBERED =
  'No number has been taken from the series, so GoldLab has not seen it yet — press Save to GoldLab again once the register is back.';

export function ProformaPreviewScreen(params: ScreenProps<'ProformaPreview'>) {
  const draft = readPreviewDraft(params.draft);
  const brand = useBrand();
  return (
    <Screen
      onBack={useBackOrMain()}
      title="Proforma preview"
      subtitle="Check, then save to GoldLab"
      footer={<SaveBar draft={draft} />}
      style={styles.content}
    >
      <PreviewSheet draft={draft} logo={brand.logo} />
      <SendActions {...draftDelivery(draft, brand)} />
    </Screen>
  );
}

/** The outcome of a save is pinned with its button; below sixty lines nobody would see it. */
function SaveBar({ draft }: { draft: ProformaPreviewDraft }) {
  const nav = useNav();
  const { save, saving, error, maybeSaved, deviceDraft, acceptedText } = useSaveProforma(draft);
  const openList = (
    <ActionButton
      title="Open Proforma list"
      variant="outline"
      disabled={saving}
      onPress={() => nav?.navigate('Proforma')}
      style={styles.openList}
    />
  );
  return (
    <View style={styles.bar}>
      {error && error !== MAYBE_SAVED && !acceptedText ? (
        <Notice status="error" icon="alert-circle-outline" text={error} />
      ) : null}
      {maybeSaved && !acceptedText ? (
        <Notice
          status="error"
          icon="alert-circle-outline"
          title={deviceDraft ? SAVED_ON_DEVICE : undefined}
          text={MAYBE_SAVED}
        >
          {openList}
        </Notice>
      ) : deviceDraft ? (
        <Notice
          status="success"
          icon="save-outline"
          title={SAVED_ON_DEVICE}
          text={`${deviceDraft.reason} ${NOT_NUMBERED}`}
        >
          {openList}
        </Notice>
      ) : null}
      {acceptedText ? (
        <Notice status="success" icon="cloud-upload-outline" text={acceptedText} />
      ) : null}
      <HStack gap={10}>
        <ActionButton
          title="Edit"
          icon="arrow-back"
          variant="outline"
          disabled={saving}
          onPress={nav?.goBack}
        />
        <ActionButton
          title="Save to GoldLab"
          icon="cloud-upload-outline"
          loading={saving}
          disabled={!!acceptedText}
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
