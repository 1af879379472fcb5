/** Print URLs. PDF viewers can't send headers, so the token goes into the query. */
import { encodeComponent } from '@/lib/uri';

import { erpUrl, getErpToken } from './core';
import { documents } from './documents';
import { path } from '../path';
import { asText, firstText, type Id } from '../reading';

type Weight = string | number | null;
/**
 * The optional tail shared by the print functions. They take it as rest parameters, so its order
 * must stay the same in all of them.
 */
type PrintOptions = [remarks?: boolean, weight?: Weight, form?: string];

/**
 * Keys are lower case because the lookup lowers the type first. A type that is not listed, such as
 * 'proforma', becomes 'normalquotation'.
 */
const KINDS = new Map([
  ['po', 'normalpo'],
  ['purchase_order', 'normalpo'],
  ['sales', 'sales'],
  ['sale', 'sales'],
  ['consignment', 'consignment'],
  ['approval', 'consignment'],
]);

const BREAKDOWN_KINDS = new Map([
  ['po', 'po'],
  ['purchase_order', 'po'],
  ['quotation', 'quotation'],
  ['proforma', 'quotation'],
]);

/** The document builder's name for a document type. */
const erpDocKind = (type: unknown) => KINDS.get(asText(type).toLowerCase()) ?? 'normalquotation';

/**
 * A breakdown has its own kinds: 'Proforma' gives 'quotation' with that form and 'normalquotation'
 * without it. Types that have no breakdown kind fall back to the normal one.
 */
const erpDocKindFor = (type: unknown, form?: string) =>
  (form === 'breakdown' && BREAKDOWN_KINDS.get(asText(type).toLowerCase())) || erpDocKind(type);

/**
 * The result starts with `&`, so it must follow an existing query. Null, 0 and '' add nothing.
 */
const optionalParam = (name: string, value?: Weight) =>
  value ? `&${name}=${encodeComponent(value)}` : '';

function printQs(remarks?: boolean, weight?: Weight) {
  // The token is read on each call, so a URL built earlier keeps the token of its time.
  const token = encodeComponent(getErpToken() ?? '');
  // Only an explicit false turns the remarks off. Leaving the argument out gives `remarks=1`.
  return `?token=${token}&remarks=${remarks === false ? 0 : 1}${optionalParam('weight', weight)}`;
}

const erpDraftPdfUrl = (id: Id, remarks?: boolean, weight?: Weight) =>
  erpUrl(path`/api/erpapp/drafts/${id}/print`) + printQs(remarks, weight);

const erpDocPrintUrl = (kind: string, id: Id, ...[remarks, weight, form]: PrintOptions) =>
  erpUrl(path`/api/docbuilder/${kind}/${id}/print`) +
  printQs(remarks, weight) +
  optionalParam('form', form);

const erpExhibitionDocPdfUrl = (type: string, id: Id, ...[remarks, weight, form]: PrintOptions) =>
  erpDocPrintUrl(erpDocKindFor(type, form), id, remarks, weight, form);

/** The draft's PDF, unless the ERP has issued the document under the expected number. */
async function erpDocPdfUrlFor(
  type: string,
  id: Id,
  expectedNumber?: Id | null,
  ...[remarks, weight, form]: PrintOptions
) {
  const response = await documents.erpAppDoc(type, id, form);
  const number = firstText(response, 'invno', 'doc_number');
  // A reply without `success` is accepted. The test for a non-empty number matters, since two
  // empty numbers would otherwise match and print a document that was not issued.
  const isIssued = response.success !== false && number && number === asText(expectedNumber).trim();
  return isIssued
    ? erpExhibitionDocPdfUrl(type, id, remarks, weight, form)
    : erpDraftPdfUrl(id, remarks, weight);
}

export const printing = {
  printQs,
  erpDocKind,
  erpDocKindFor,
  erpDraftPdfUrl,
  erpDocPrintUrl,
  erpExhibitionDocPdfUrl,
  erpDocPdfUrlFor,
};
