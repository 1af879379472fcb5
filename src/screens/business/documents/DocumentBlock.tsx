/*
 * Shows one document as a row that unfolds into its item lines, with links to its PDF and to a
 * chat about it. The parent decides whether the row is expanded; this component only reports the
 * tap and remembers whether it was ever open. That memory enables the request for the lines, whose
 * result is passed down to `DocLines`. The two links stay visible while the row is collapsed.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { joined, unbroken } from '@/lib/text';
import { path } from '@/net/path';
import { docPdfUrl, getFromPortal } from '@/net/portal';
import { useTheme } from '@/theme/current';
import { useLoad } from '@/ui/data/useLoad';
import { Icon } from '@/ui/Icon';
import { Fill, HStack } from '@/ui/layout/HStack';
import { useNav } from '@/ui/navigation/nav';
import { Touchable } from '@/ui/Touchable';

import { DocLines } from './DocLines';
import { chatTopic, DOC_TYPES, readDocLines, type PortalDoc } from './documents';
import { Pill } from '../kit/blocks';
import { Chevron, Detail, Divided, RowLink, RowTitle } from '../kit/controls';
import { amt, dmy } from '../kit/figures';

interface DocumentBlockProps {
  doc: PortalDoc;
  symbol: string;
  expanded: boolean;
  onToggle: () => void;
}

/**
 * The load lives here rather than in `DocLines`, which is mounted only while expanded, so folding
 * and unfolding again finds the same load.
 */
export function DocumentBlock({ doc, symbol, expanded, onToggle }: DocumentBlockProps) {
  const nav = useNav();
  const { primary } = useTheme();
  const { type, id, no, due_date, status } = doc;
  const { icon, noun } = DOC_TYPES[type];

  // The lines load when the block first expands, and stay while it is listed.
  const [wasExpanded, setWasExpanded] = useState(expanded);
  // Setting state while rendering makes React render again at once, before the children. The
  // `!wasExpanded` test stops this from looping, and as nothing sets the flag back to false, a
  // collapse leaves the load enabled.
  if (expanded && !wasExpanded) setWasExpanded(true);
  const lines = useLoad(
    () => getFromPortal(path`docs/${type}/${id}/items`),
    [type, id],
    readDocLines,
    {
      enabled: wasExpanded,
      fallbackMessage: 'Could not load the items.',
    },
  );

  return (
    <Divided style={styles.block}>
      <Touchable accessibilityState={{ expanded }} onPress={onToggle}>
        <HStack gap={10}>
          <Icon name={icon} size={20} color={primary} />
          <Fill gap={2}>
            <HStack wrap gap={8} justify="space-between">
              <RowTitle style={styles.number}>{no}</RowTitle>
              <RowTitle>{amt(doc.amount, symbol)}</RowTitle>
            </HStack>
            <HStack wrap gap={4} justify="space-between">
              <Detail style={styles.details}>
                {joined(
                  unbroken(dmy(doc.date)),
                  due_date && unbroken(`due ${dmy(due_date)}`),
                  unbroken(`${doc.qty} pcs`),
                  unbroken(`${doc.lines} lines`),
                )}
              </Detail>
              {status ? <Pill text={status} /> : null}
            </HStack>
          </Fill>
          <Chevron expanded={expanded} />
        </HStack>
      </Touchable>
      <HStack gap={24} style={styles.actions}>
        <RowLink
          title="PDF"
          icon="document-text-outline"
          accessibilityLabel={`View or download PDF of ${no}`}
          onPress={() =>
            nav?.navigate('PdfViewer', { url: docPdfUrl(type, id), title: `${noun}_${no}` })
          }
        />
        <RowLink
          title="Ask / change"
          icon="chatbubble-ellipses-outline"
          accessibilityLabel={`Ask about ${no}`}
          onPress={() => nav?.navigate('ClientChat', { context: chatTopic(doc) })}
        />
      </HStack>
      {expanded ? <DocLines type={type} load={lines} symbol={symbol} /> : null}
    </Divided>
  );
}

/**
 * The left margin of 30 for the actions is the icon's 20 plus the row's gap of 10, which lines
 * them up with the text; change the three together. `flexShrink` on the number lets a long one
 * give way to the amount.
 */
const styles = StyleSheet.create({
  block: { paddingBottom: 4 },
  number: { flexShrink: 1 },
  // A long status goes below the details rather than squeezing them.
  details: { flexGrow: 1, flexShrink: 1, flexBasis: '62%' },
  actions: { marginLeft: 30, marginTop: 4 },
});
