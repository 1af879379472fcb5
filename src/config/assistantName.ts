import { ERP_DEFAULT_CCODE, WEB_CCODE } from '.';

const DOCK_AI_LABELS = new Map([
  ['QZ', 'QUENZA'],
  ['VELMORA', 'RZ'],
  ['HALCYRA', 'HALC'],
  ['HLC', 'HALC'],
]);

/** The assistant's name, on the dock and wherever else it appears. */
export const dockAiLabel = (company = WEB_CCODE || ERP_DEFAULT_CCODE) =>
  `${DOCK_AI_LABELS.get(company.toUpperCase()) ?? 'Store'} AI`;
