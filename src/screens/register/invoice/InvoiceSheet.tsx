/*
 * Draws a register document as an on-screen sheet of paper: company heading, title and number,
 * parties, lines, totals, VAT, payment details and small print. InvoiceSheet receives the parsed
 * document and hands it down whole, and the helper components pick out the parts they print.
 * Nothing here fetches or computes amounts; money arrives as display strings that just get the
 * currency symbol in front. The extras, keyed by item, may be empty at first, and photos appear
 * when a later render brings them.
 */
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import { fixText } from '@/screens/staffPieces';
import { HStack } from '@/ui/layout/HStack';
import { SafeImage } from '@/ui/media/SafeImage';
import { View } from '@/ui/View';

import { CHARGES, type DocumentLine, type ExtrasByItem, type RegisterDocument } from './document';
import { Caption, LineHead, Num, Paper, PaperText, Row, Ruled, TotalBand } from '../common/Paper';

interface DocProps {
  doc: RegisterDocument;
}

/**
 * The destination party is drawn only when it has lines, so that its caption does not stand alone.
 * The test compares the length with 0 because a bare 0 in JSX would be rendered as a text.
 */
export function InvoiceSheet({
  doc,
  extras,
  logo,
}: DocProps & { extras: ExtrasByItem; logo: string }) {
  const { labels, meta, destinazione } = doc;
  // The company's own footer line wins over the document's footer. Either entry can come out
  // empty, so the list is filtered just before it is drawn.
  const smallPrint = [doc.currency_label, doc.azienda.footer_line || doc.footer].map(fixText);
  return (
    <Paper>
      <Company doc={doc} logo={logo} />
      <Ruled>
        <HStack gap={12} align="flex-start">
          <PaperText variant="subheading" tone="primary" style={styles.fill}>
            {doc.document_title}
          </PaperText>
          <View style={styles.end}>
            <PaperText variant="subheading">{meta.number_full || meta.number}</PaperText>
            <PaperText variant="caption" tone="sub">
              {meta.date_display}
            </PaperText>
          </View>
        </HStack>
      </Ruled>
      <HStack gap={12} align="flex-start">
        <Party caption={labels.spettabile} lines={doc.spettabile.display_lines} />
        {destinazione.display_lines.length > 0 && (
          <Party caption={labels.destinazione} lines={destinazione.display_lines} />
        )}
      </HStack>
      <Caption>{labels.description}</Caption>
      {doc.lines.map((line, index) => {
        // The entry is undefined until the extras have loaded, and stays so for an item whose
        // request was lost, hence the optional access below.
        const item = extras[line.oggetto_id];
        // The inline photo goes first and the address is the fallback. The key is the index
        // because two lines may carry the same oggetto_id.
        return <Line key={index} doc={doc} line={line} photo={item?.foto_data || item?.foto_url} />;
      })}
      <Totals doc={doc} />
      <VatSummary doc={doc} />
      <Payment doc={doc} />
      {doc.note ? <PaperText>{doc.note}</PaperText> : null}
      {smallPrint.filter(Boolean).map((text, index) => (
        <PaperText key={index} variant="caption" tone="sub">
          {text}
        </PaperText>
      ))}
    </Paper>
  );
}

/**
 * An empty logo leaves out the image together with its space, and the text column then takes the
 * full width.
 */
function Company({ doc: { azienda }, logo }: DocProps & { logo: string }) {
  return (
    <HStack gap={12}>
      {logo ? <SafeImage uri={logo} label="" resizeMode="contain" style={styles.logo} /> : null}
      <View style={styles.fill}>
        <PaperText variant="subheading" numberOfLines={1}>
          {azienda.brand || azienda.name}
        </PaperText>
        <PaperText variant="caption" tone="sub" numberOfLines={2}>
          {azienda.address_full}
        </PaperText>
        <PaperText variant="caption" tone="sub" numberOfLines={1}>
          {joined(azienda.piva_display, azienda.phone_display)}
        </PaperText>
      </View>
    </HStack>
  );
}

/**
 * The first line, normally the name, is drawn as a label in the main ink; the following ones
 * become smaller, muted captions.
 */
function Party({ caption, lines }: { caption: string; lines: string[] }) {
  return (
    <View style={styles.fill}>
      <Caption>{caption}</Caption>
      {lines.map((line, index) => (
        <PaperText
          key={index}
          variant={index ? 'caption' : 'label'}
          tone={index ? 'sub' : 'ink'}
          numberOfLines={2}
        >
          {line}
        </PaperText>
      ))}
    </View>
  );
}

function Line({ doc, line, photo }: DocProps & { line: DocumentLine; photo?: string }) {
  const { labels, simbolo } = doc;
  // The formatted weight is preferred, then the number; a weight of 0 without a display text shows
  // the dash. The trim removes the space left over when the unit is empty.
  const weight = `${line.weight_display || line.weight || '—'} ${line.weight_unit}`.trim();
  // A quantity of one is not worth printing. With '3', '€' and '12.00' the price reads "3 × €
  // 12.00"; with '1' it reads "€ 12.00". The comparison is on text, so '1.00' would still get the
  // prefix.
  const quantity = line.qty_display === '1' ? '' : `${line.qty_display} × `;
  const discount = line.sconto_perc ? ` · disc ${line.sconto_perc}%` : '';
  return (
    <Ruled>
      <HStack gap={10}>
        <LineHead n={line.n} photo={photo} size={40} />
        <PaperText variant="label" numberOfLines={3} style={styles.fill}>
          {line.description}
        </PaperText>
      </HStack>
      <HStack wrap gap={6}>
        <Num label={labels.weight} value={weight} />
        <Num
          label={labels.unit_price}
          value={`${quantity}${simbolo} ${line.unit_price_display}`}
          right
        />
        <Num label={labels.amount} value={`${simbolo} ${line.amount_display}`} right strong />
      </HStack>
      {line.iva_perc !== 0 && (
        <PaperText variant="caption" tone="sub">
          {`IVA ${line.iva_perc}%${discount}`}
        </PaperText>
      )}
    </Ruled>
  );
}

/**
 * A charge gets a row only if its number differs from 0, while the row prints the matching display
 * text. One charge key thus selects three things: 'transport' gives the label, the number
 * totals.transport and the text totals.transport_display. A new charge needs all of them.
 */
function Totals({ doc: { labels, totals, simbolo } }: DocProps) {
  const amount = (display: string) => `${simbolo} ${display}`;
  return (
    <Ruled>
      <Row label={labels.total_net_weight} value={`${totals.total_net_weight_display} g`} />
      <Row label={labels.total_items} value={totals.total_items_display} />
      <Row label={labels.amount} value={amount(totals.amount_display)} />
      {CHARGES.filter((charge) => totals[charge] !== 0).map((charge) => (
        <Row key={charge} label={labels[charge]} value={amount(totals[`${charge}_display`])} />
      ))}
      <Row label="IVA" value={amount(totals.iva_display)} />
      <TotalBand label={labels.total_document} value={amount(totals.ivato_display)} />
      {totals.due_date_display ? (
        <Row label={labels.due_date} value={totals.due_date_display} />
      ) : null}
    </Ruled>
  );
}

/**
 * Returns null without rows, because the caption would otherwise be printed above nothing.
 */
function VatSummary({ doc: { iva_breakdown, simbolo } }: DocProps) {
  if (iva_breakdown.length === 0) return null;
  return (
    <View>
      <Caption>IVA</Caption>
      {iva_breakdown.map((row, index) => (
        <PaperText key={index} variant="caption" tone="sub">
          {`${row.codice} · ${row.descrizione} — ${simbolo} ${row.imponibile_display} + ${simbolo} ${row.iva_display}`}
        </PaperText>
      ))}
    </View>
  );
}

function Payment({ doc }: DocProps) {
  const { labels } = doc;
  // Rows with an empty value are dropped here, before drawing, so that the check below can leave
  // out the whole ruled block. The remaining fields are spread into Row as props, which is how the
  // bank rows pass their own `lines`.
  const rows = [
    { label: labels.payment, value: doc.payment },
    { label: labels.our_bank, value: fixText(doc.our_bank), lines: 3 },
    { label: labels.customers_bank, value: fixText(doc.customer_bank), lines: 3 },
    { label: labels.origin, value: doc.origin_of_goods },
  ].filter(({ value }) => value);
  if (rows.length === 0) return null;
  return (
    <Ruled>
      {rows.map((row, index) => (
        <Row key={index} {...row} />
      ))}
    </Ruled>
  );
}

/**
 * `fill` takes the width that its row leaves over, and minWidth 0 lets long text shrink instead of
 * pushing its neighbours out.
 */
const styles = StyleSheet.create({
  fill: { flex: 1, minWidth: 0 },
  end: { alignItems: 'flex-end' },
  logo: { width: 46, height: 46 },
});
