/*
 * Shows one piece with its documents and the buttons to add, open, share and remove them. It keeps
 * no state of its own: the list, progress and errors arrive in `documents`, and the buttons call
 * back into that object, except that opening a document goes straight to `openCert`. With at least
 * one document the body is a list of rows; otherwise a FeedbackState stands in for loading,
 * failure and the empty list.
 */
import { StyleSheet } from 'react-native';

import { counted } from '@/lib/text';
import { isImageCertificate, type ItemCertificate } from '@/screens/product';
import { pieceCodes, type ExhibitionItem } from '@/screens/staffPieces';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { InlineError } from '@/ui/feedback/InlineError';
import { ProgressBar } from '@/ui/feedback/ProgressBar';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Screen } from '@/ui/layout/Screen';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { openCert } from './filing';
import type { Certificates } from './useCertificates';
import { codeLine, nameOf } from '../labels';

interface PieceViewProps {
  piece: ExhibitionItem;
  /**
   * Must come from a useCertificates call for the same `piece`, since its actions work on the
   * piece that the hook was given.
   */
  documents: Certificates;
  onBack: () => void;
}

/** One piece with its documents. */
export function PieceView({ piece, documents, onBack }: PieceViewProps) {
  const styles = useStyles(makeStyles);
  // `certificates` is undefined until the list has loaded, so the count is left out at first
  // instead of showing zero. `unsent` is already limited to this piece by the hook.
  const { certificates, isBusy, unsent, upload } = documents;
  // While busy, both upload buttons are disabled and the retry button is hidden, so no second
  // upload can be started from here. An error gets its own line only above documents that are
  // already listed; without any, the FeedbackState reports it, so it never appears twice.
  return (
    <Screen
      title="Certificates"
      subtitle={pieceCodes(piece) || piece.name}
      translateSubtitle={false}
      onBack={onBack}
      style={styles.content}
    >
      <Card style={styles.piece}>
        <SafeImage
          uri={piece.thumbnail}
          label=""
          iconName="diamond-outline"
          iconSize={28}
          style={styles.photo}
        />
        <View style={styles.texts}>
          <Text variant="subheading" numberOfLines={2} translate={false}>
            {nameOf(piece)}
          </Text>
          <Text variant="small" tone="sub" translate={false}>
            {codeLine(piece)}
          </Text>
          {certificates && (
            <Text variant="label" tone="primary">
              {counted(certificates.length, 'certificate')}
            </Text>
          )}
        </View>
      </Card>
      <HStack gap={8}>
        <ActionButton
          title="Photograph"
          icon="camera-outline"
          disabled={isBusy}
          onPress={() => upload('camera')}
          style={styles.button}
        />
        <ActionButton
          title="Upload file"
          icon="cloud-upload-outline"
          variant="outline"
          disabled={isBusy}
          onPress={() => upload('library')}
          style={styles.button}
        />
      </HStack>
      {unsent && !isBusy && (
        <ActionButton
          title="Try again with the same photo"
          icon="refresh"
          variant="outline"
          onPress={() => upload(unsent)}
        />
      )}
      {isBusy && <UploadProgress progress={documents.progress} />}
      {certificates?.length && documents.error ? (
        <InlineError message={documents.error} action="Retry" onAction={documents.reload} />
      ) : null}
      {certificates?.length ? (
        certificates.map((certificate) => (
          <DocumentRow
            key={certificate.id}
            certificate={certificate}
            onShare={() => documents.share(certificate)}
            onRemove={() => documents.remove(certificate)}
          />
        ))
      ) : (
        <FeedbackState
          state={documents.state}
          onRetry={documents.reload}
          icon="document-text-outline"
          title="No certificates yet"
          message="Photograph the paper or upload a file — it is saved against this piece."
        />
      )}
    </Screen>
  );
}

/**
 * Null gives a text without a percentage. A fraction of 0.424 reads "Uploading… 42%", while 1
 * means that everything has been sent but the server's answer is still awaited, hence the
 * different text.
 */
function progressText(progress: number | null) {
  if (progress === null) return 'Uploading…';
  return progress >= 1 ? 'Saving on the server…' : `Uploading… ${Math.round(progress * 100)}%`;
}

/**
 * The spinner appears just when the bar can't show movement: with no known progress or with a full
 * bar. Unknown progress is drawn as 0.08, so that the bar doesn't look empty.
 */
function UploadProgress({ progress }: { progress: number | null }) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Card style={styles.progress}>
      <HStack justify="space-between" style={styles.progressText}>
        <Text variant="label">{progressText(progress)}</Text>
        {(progress === null || progress >= 1) && (
          <GlowSpinner aria-hidden size={18} color={primary} />
        )}
      </HStack>
      <ProgressBar label="Uploading" value={progress ?? 0.08} height={6} />
    </Card>
  );
}

interface DocumentRowProps {
  certificate: ItemCertificate;
  /**
   * The result is ignored here; `unknown` lets asynchronous actions be passed without a wrapper.
   */
  onShare: () => unknown;
  onRemove: () => unknown;
}

/**
 * The opening area and the two icon buttons are siblings, not nested, so a press on share or
 * remove doesn't open the document as well. The title is part of each label, which lets a screen
 * reader user tell the rows' buttons apart.
 */
function DocumentRow({ certificate, onShare, onRemove }: DocumentRowProps) {
  const { primary, danger } = useTheme();
  const styles = useStyles(makeStyles);
  const { title, url, storage_type, size_bytes } = certificate;
  // Rounded to whole kilobytes: 1536 bytes give "2 KB". A missing or zero size gives an empty
  // string, not "0 KB".
  const size = size_bytes ? `${Math.round(size_bytes / 1024)} KB` : '';
  // Only an image certificate passes its URL to the preview. Other documents pass null, so a PDF
  // isn't loaded as a picture.
  return (
    <Card style={styles.document}>
      <Touchable
        accessibilityLabel={`Open ${title}`}
        onPress={() => openCert(certificate)}
        style={styles.open}
      >
        <SafeImage
          uri={isImageCertificate(certificate) ? url : null}
          label=""
          iconName="document-text-outline"
          iconSize={24}
          iconColor={primary}
          style={styles.preview}
        />
        <View style={styles.texts}>
          <Text variant="body" weight="700" numberOfLines={1} translate={false}>
            {title}
          </Text>
          <Text variant="caption" tone="sub" translate={false}>
            {`${storage_type || 'stored'} · ${size}`}
          </Text>
        </View>
      </Touchable>
      <IconButton
        icon="share-social-outline"
        label={`Share ${title}`}
        size={44}
        iconSize={20}
        color={primary}
        onPress={onShare}
      />
      <IconButton
        icon="trash-outline"
        label={`Remove ${title}`}
        size={44}
        iconSize={20}
        color={danger}
        onPress={onRemove}
      />
    </Card>
  );
}

/**
 * `minWidth: 0` lets the text column shrink beside the photo and buttons where flex items
 * otherwise keep their content's width, as on the web. The progress line's minimum height of 20
 * exceeds the 18 of the spinner, so the card doesn't jump when the spinner comes or goes. The
 * document card has no padding at its left edge because the touchable inside brings its own.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    content: { gap: 10 },
    piece: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    photo: { width: 84, height: 84, borderRadius: t.radii.sm },
    texts: { flex: 1, minWidth: 0, gap: 3 },
    button: { flex: 1, paddingHorizontal: 8 },
    progress: { gap: 8 },
    progressText: { minHeight: 20 },
    document: { flexDirection: 'row', alignItems: 'center', padding: 0, paddingRight: 4 },
    open: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, padding: 10 },
    preview: { width: 52, height: 52, borderRadius: t.radii.sm },
  });
