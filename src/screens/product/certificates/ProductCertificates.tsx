/*
 * Renders the certificates card of a piece from two sources: the documents supplied by
 * useCertificates, and the lab certificates that labCertRows merges from the product, its stones
 * and its design. Both are drawn by the same Row, with a remove or share button at its end.
 * Opening and sharing go through the model's run function, while uploading and removing call the
 * model directly. The model's busy flag disables the controls throughout the card.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { Fields, Id } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { depthStyles } from '@/theme/depth';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { InlineError } from '@/ui/feedback/InlineError';
import { Icon, type IconName } from '@/ui/Icon';
import { SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { certificateUrl } from './certs';
import { certificateCaption, isImageCertificate } from './itemCerts';
import { certificatesSummary, labCertRows } from './labCerts';
import { openCertificate, shareCertFile } from './open';
import { useCertificates } from './useCertificates';
import { panelBorder } from '../detail/Panel';

interface ProductCertificatesProps {
  /**
   * Identifies the piece to the model, and a change of it starts the card afresh.
   */
  itemId: Id | null;
  itemCode: string;
  itemName: string;
  product: Fields;
  /**
   * Stones can carry certificate numbers of their own, which are merged with the piece's by number
   * and lab.
   */
  stoneRows: readonly Fields[];
}

/** A piece's filed documents and lab certificates. Administrators can add and remove documents. */
export function ProductCertificates(props: ProductCertificatesProps) {
  // The key remounts the card when the piece changes. Without it, state held by the hook, such as
  // an unsent photo or an error, could carry over to the next piece.
  return <CertificatesCard key={props.itemId} {...props} />;
}

function CertificatesCard(props: ProductCertificatesProps) {
  const { itemId, itemCode, itemName, product, stoneRows } = props;
  const { primary, danger } = useTheme();
  const depth = useStyles(depthStyles);
  const styles = useStyles(makeStyles);
  // Holds the card's changing data. Document URLs from it are raw, so they pass through
  // certificateUrl before being shown as thumbnails. The unsent value is a source for another
  // upload and is handed back to upload as it stands.
  const model = useCertificates(itemId, itemCode, itemName);
  const { isAdmin, documents, loading, error, busy, progress, run } = model;
  // Computed on each render, so design certificates that arrive later join the rows without
  // further steps. These rows don't wait for the documents: they also show during loading or after
  // an error.
  const labCerts = labCertRows(product, stoneRows, model.designCerts);
  // Hides an empty card from customers, but not while loading or after an error, because the
  // spinner and the retry button are inside it. Administrators keep it even when empty, since they
  // need the upload buttons.
  if (!isAdmin && !loading && !error && !documents.length && !labCerts.length) return null;
  // Counts both kinds, leaving out a kind that has none. If it is empty after an error, the
  // subtitle stays blank, because a failed load doesn't prove that there are no documents.
  const summary = certificatesSummary(documents.length, labCerts.length);

  return (
    <View style={[depth.card, styles.card]}>
      <HStack gap={8}>
        <SectionTitle
          title="Certificates"
          subtitle={summary || (error ? '' : 'No documents yet')}
          icon="document-text-outline"
          style={styles.fill}
        />
        {busy ? <Activity progress={progress} /> : null}
      </HStack>

      {error ? (
        <InlineError
          message={error}
          action="Retry"
          label="Retry certificates"
          onAction={model.reload}
        />
      ) : null}

      {loading ? (
        <GlowSpinner color={primary} style={styles.spinner} />
      ) : (
        documents.map((document) => (
          <Row
            key={document.id}
            icon="document-text-outline"
            image={isImageCertificate(document) ? certificateUrl(document.url) : ''}
            title={document.title}
            caption={certificateCaption(document)}
            disabled={busy}
            onOpen={() => run(() => openCertificate(document.url))}
          >
            {isAdmin ? (
              <IconButton
                icon="trash-outline"
                label={`Remove certificate ${document.title || document.id}`}
                size={44}
                iconSize={19}
                color={danger}
                disabled={busy}
                onPress={() => void model.remove(document)}
              />
            ) : null}
          </Row>
        ))
      )}

      {labCerts.length ? (
        <Text variant="label" tone="sub" weight="700" style={styles.heading}>
          Stone certificates
        </Text>
      ) : null}
      {labCerts.map(({ key, cert_no, lab, caption, link, pdf }) => (
        <Row
          key={key}
          icon="ribbon-outline"
          title={cert_no}
          caption={caption}
          disabled={busy}
          onOpen={link ? () => run(() => openCertificate(link)) : undefined}
        >
          {pdf ? (
            <IconButton
              icon="share-social-outline"
              label={`Share ${lab || 'unknown lab'} certificate ${cert_no}`}
              size={44}
              iconSize={19}
              color={primary}
              disabled={busy}
              onPress={() => void run(() => shareCertFile(pdf, `${lab || 'cert'}-${cert_no}`))}
            />
          ) : null}
        </Row>
      ))}

      {model.unsent && !busy ? (
        <ActionButton
          title="Try again with the same photo"
          icon="refresh"
          variant="outline"
          onPress={() => void model.upload(model.unsent ?? 'library')}
        />
      ) : null}
      {isAdmin ? (
        <HStack gap={10} style={styles.heading}>
          <ActionButton
            title="Photograph"
            icon="camera-outline"
            variant="outline"
            disabled={busy}
            onPress={() => void model.upload('camera')}
            style={styles.button}
          />
          <ActionButton
            title="Upload"
            icon="cloud-upload-outline"
            variant="outline"
            disabled={busy}
            onPress={() => void model.upload('library')}
            style={styles.button}
          />
        </HStack>
      ) : null}
    </View>
  );
}

/**
 * Shows how far an upload has come, or a spinner when no useful percentage exists. A fraction of
 * 0.456 reads "46%".
 */
function Activity({ progress }: { progress: number | null }) {
  const { primary } = useTheme();
  // Null means that there is no progress to measure. At 1 everything has been sent but the card is
  // still busy, so a spinner replaces a percentage that would stand at 100.
  if (progress === null || progress >= 1) return <GlowSpinner color={primary} />;
  return (
    <Text variant="label" tone="primary" weight="700" translate={false}>
      {`${Math.round(progress * 100)}%`}
    </Text>
  );
}

interface RowProps {
  icon: IconName;
  /**
   * If missing or empty, the icon takes its place, so a document whose URL is refused still gets a
   * thumbnail.
   */
  image?: string;
  title: string;
  caption: string;
  disabled: boolean;
  /** If missing, the row can't be pressed. */
  onOpen?: () => unknown;
  /** A trailing button. */
  children: ReactNode;
}

/**
 * Draws one document or lab certificate, with a pressable area and a separate trailing button.
 */
function Row({ icon, image, title, caption, disabled, onOpen, children }: RowProps) {
  const { primary, sub } = useTheme();
  const styles = useStyles(makeStyles);
  // Built once because the pressable and the plain form of the row show the same content.
  const content = (
    <>
      <View style={styles.thumbnail}>
        {image ? (
          <SafeImage uri={image} label="" iconName={icon} style={StyleSheet.absoluteFill} />
        ) : (
          <Icon name={icon} size={20} color={primary} />
        )}
      </View>
      <View style={styles.fill}>
        <Text variant="body" weight="700" numberOfLines={1} translate={false}>
          {title}
        </Text>
        {caption ? (
          <Text variant="caption" tone="sub" translate={false}>
            {caption}
          </Text>
        ) : null}
      </View>
    </>
  );
  // The children stay outside the pressable area, so that pressing remove or share doesn't open
  // the certificate as well. Without onOpen the arrow icon is left out too, as the row leads
  // nowhere.
  return (
    <HStack>
      {onOpen ? (
        <Touchable noPressLoading disabled={disabled} onPress={onOpen} style={styles.row}>
          {content}
          <Icon name="open-outline" size={17} color={sub} />
        </Touchable>
      ) : (
        <View style={styles.row}>{content}</View>
      )}
      {children}
    </HStack>
  );
}

/**
 * In React Native borderTopColor takes precedence over borderColor, so the card sets both to get
 * the same border on all sides, whatever the depth style before it holds. The zero minWidth lets
 * long titles shrink and be cut off instead of pushing the trailing button out. The thumbnail
 * hides its overflow to clip the image, which fills it absolutely, to the rounded corners.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: {
      gap: 6,
      padding: 16,
      borderColor: panelBorder(t),
      borderTopColor: panelBorder(t),
      backgroundColor: t.card,
    },
    fill: { flex: 1, minWidth: 0 },
    spinner: { alignSelf: 'center', marginVertical: 12 },
    heading: { marginTop: 6 },
    row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 52 },
    thumbnail: {
      width: 42,
      height: 42,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 10,
      overflow: 'hidden',
      backgroundColor: alpha(t.primary, 0.12),
    },
    button: { flex: 1, paddingHorizontal: 8 },
  });
