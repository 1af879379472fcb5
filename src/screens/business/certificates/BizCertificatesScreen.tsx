/*
 * Lists the certificates of the customer's stones page by page, with a count for each lab, a
 * search and a lookup by report number. A change of page or search loads again through useBizLoad,
 * and readCertificates shapes the response into the rows that CertificateCard draws. The lookup
 * has its own state and request, and leaves the list as it is.
 */
import { StyleSheet } from 'react-native';

import { counted } from '@/lib/text';
import { wl } from '@/net/portal';
import { useTheme } from '@/theme/current';
import { SearchField } from '@/ui/forms/Field';
import { Icon } from '@/ui/Icon';
import { Fill, HStack } from '@/ui/layout/HStack';

import { CertificateLookup, useCertificateLookup } from './CertificateLookup';
import { readCertificates, type CertificateRow } from './certificates';
import { BizPage } from '../kit/BizPage';
import { Block, EmptyLine, KpiRow, KV, Pill, Section } from '../kit/blocks';
import { Detail, Pager, RowTitle } from '../kit/controls';
import { useBizLoad } from '../kit/useBizLoad';
import { useListQuery } from '../kit/useListQuery';

export function BizCertificatesScreen() {
  // One object drives the whole list: page and q go into the request, field into the search box,
  // and setPage into the pager.
  const list = useListQuery();
  const lookup = useCertificateLookup();
  const { data, page } = useBizLoad(
    () => wl(`my-certificates?page=${list.page}&q=${list.q}`),
    [list.page, list.q],
    readCertificates,
  );
  // While page.state is set, the data is passed over and the defaults hold: no rows and one page.
  // A total of null then gives the general subtitle, which a default of 0 would turn into a count
  // of no reports.
  const { certificates = [], labs = [], total = null, pages = 1 } = (!page.state && data) || {};
  // Cards are keyed by position, as a CertificateRow carries no id. The search field doesn't
  // depend on the rows, so a search that found nothing can still be changed.
  return (
    <BizPage
      title="Certificates"
      subtitle={total === null ? 'Lab reports of your stones' : counted(total, 'lab report')}
      {...page}
    >
      <CertificateLookup {...lookup} />
      <Block>
        {labs.length ? (
          <KpiRow items={labs.map(({ lab, count }) => ({ label: lab, value: String(count) }))} />
        ) : null}
        <SearchField
          accessibilityLabel="Search certificates"
          placeholder="Search number, shape, design"
          {...list.field}
          clearable={false}
        />
      </Block>
      {certificates.map((certificate, index) => (
        <CertificateCard key={index} {...certificate} />
      ))}
      {certificates.length ? null : (
        <Section>
          <EmptyLine
            text={
              list.query
                ? 'No certificate matches that search.'
                : 'No certified stones on your invoices yet. You can still look one up above.'
            }
          />
        </Section>
      )}
      <Pager page={list.page} pages={pages} onChange={list.setPage} />
    </BizPage>
  );
}

/**
 * Takes the fields of a row as its props, so a field renamed in readCertificate must be renamed
 * here too. The pill gets a fixed tint, whatever the origin says.
 */
function CertificateCard({ title, stone, origin, design, invoice }: CertificateRow) {
  const { primary } = useTheme();
  return (
    <Section>
      <HStack gap={10} align="flex-start" style={styles.head}>
        <Icon name="ribbon-outline" color={primary} />
        <Fill gap={2}>
          <RowTitle numberOfLines={2} selectable>
            {title}
          </RowTitle>
          <Detail>{stone}</Detail>
        </Fill>
        <Pill text={origin} tint={primary} />
      </HStack>
      <KV k="Design" v={design} />
      <KV k="Invoice" v={invoice} />
    </Section>
  );
}

const styles = StyleSheet.create({ head: { marginBottom: 4 } });
