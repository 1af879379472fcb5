/*
 * Shows the customer's documents of one type at a time, with figures above and, for types other
 * than sales, the customer's own requests below. The chosen type drives two loads, one for
 * documents and one for enquiries. The title and the tabs follow the choice at once, while the
 * list and its headings follow the type that came with the data. Rows are known by docKey
 * throughout, for opening them as well as for the document that the route asked for.
 */
import { useState } from 'react';

import { useCurrencySymbol } from '@/context/portal/bizContext';
import { getFromPortal, wl } from '@/net/portal';
import { asText } from '@/net/reading';
import { useTheme } from '@/theme/current';
import { useLoad } from '@/ui/data/useLoad';
import { FirstRows } from '@/ui/layout/BelowFold';
import { useOnRefocus } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';

import { DocumentBlock } from './DocumentBlock';
import {
  DOC_TYPES,
  docKey,
  findDocument,
  readDocType,
  readDocuments,
  requestsOfType,
  type DocType,
} from './documents';
import { YourRequests } from './YourRequests';
import { readEnquiries } from '../enquiries/enquiries';
import { BizPage } from '../kit/BizPage';
import { Block, EmptyLine, KpiRow, Section, Seg } from '../kit/blocks';
import { amt } from '../kit/figures';
import { TINT } from '../kit/tints';
import { useBizLoad } from '../kit/useBizLoad';
import { useDrafts } from '../kit/useDrafts';

/**
 * The order here is the order of the tabs.
 */
const TABS = (['sales', 'qo', 'po'] as const).map((type) => [type, DOC_TYPES[type].tab] as const);

export function BizDocsScreen(params: ScreenProps<'BizDocs'>) {
  const { primary } = useTheme();
  const symbol = useCurrencySymbol();
  const [type, setType] = useState(readDocType(params.type));
  const [expanded, setExpanded] = useState<string | null>(null);
  // The type is stored beside its rows, so the headings can name what is listed even when the
  // choice has moved on.
  const { data, page, reload } = useBizLoad(
    () => wl(`docs?type=${type}`),
    [type],
    (response) => ({ type, docs: readDocuments(response, type) }),
  );
  // Sales need no enquiries, so none are fetched there. The other two tabs pick theirs from the
  // same response with requestsOfType, and keepPrevious leaves the old rows up while a switch
  // loads again.
  const requests = useLoad(() => getFromPortal('enquiries'), [type], readEnquiries, {
    enabled: type !== 'sales',
    keepPrevious: true,
  });
  // The user may have sent a request from the stock screen, which "+ New from stock" opens.
  useOnRefocus(requests.reload);
  // Held by the screen because YourRequests unmounts on the sales tab, and its replies would go
  // with it.
  const replies = useDrafts();

  // The document that the caller asked for opens once, from the first list that arrives.
  const [wanted, setWanted] = useState(asText(params.po));
  // Separate from expanded, so that FirstRows still knows the linked document after the user has
  // closed it.
  const [linked, setLinked] = useState<string | null>(null);
  // Set during render, so React renders again before the closed row is painted. wanted is cleared
  // even when no document matches; otherwise this block would run in every render without end, and
  // a later tab could open the document.
  if (wanted && data) {
    const doc = findDocument(data.docs, wanted);
    setWanted('');
    if (doc) {
      setExpanded(docKey(doc));
      setLinked(docKey(doc));
    }
  }

  const chooseType = (next: DocType) => {
    // Pressing the current tab again leaves the open row open.
    if (next !== type) setExpanded(null);
    setType(next);
  };

  const docs = data?.docs ?? [];
  const listed = DOC_TYPES[data?.type ?? type];
  // Adds up the loaded rows: 1200 and 300 give 1500, and an empty list gives 0.
  const total = docs.reduce((sum, { amount }) => sum + amount, 0);
  // Stays empty until the enquiries arrive, which differs from a list without rows.
  const ownRequests = requests.data && requestsOfType(requests.data, type);
  return (
    <BizPage
      title={DOC_TYPES[type].title}
      subtitle={type === 'sales' ? 'Invoices issued to you' : 'From us, and the ones you asked for'}
      {...page}
      onRefresh={() => Promise.all([reload(), requests.reload()])}
    >
      <Seg items={TABS} value={type} onChange={chooseType} />
      <Block>
        <KpiRow
          items={[
            { label: listed.count, value: String(docs.length) },
            { label: 'Total value', value: amt(total, symbol), tint: primary },
            !!ownRequests?.length && {
              label: 'Your requests',
              value: String(ownRequests.length),
              tint: TINT.blue,
            },
          ]}
        />
      </Block>
      <Section title={listed.section}>
        <FirstRows
          key={data?.type}
          name={listed.section}
          rows={docs}
          linked={docs.find((doc) => docKey(doc) === linked)}
        >
          {(doc) => {
            // Only one key is held as expanded, so opening a document closes the one before, and
            // pressing the open one sets null.
            const key = docKey(doc);
            return (
              <DocumentBlock
                key={key}
                doc={doc}
                symbol={symbol}
                expanded={key === expanded}
                onToggle={() => setExpanded(key === expanded ? null : key)}
              />
            );
          }}
        </FirstRows>
        {docs.length ? null : <EmptyLine text={listed.empty} />}
      </Section>
      {type === 'sales' ? null : (
        <YourRequests
          type={type}
          rows={ownRequests}
          replies={replies}
          error={requests.error}
          onReload={requests.reload}
        />
      )}
    </BizPage>
  );
}
