export const QUEUED_TEXT =
  'Saved on this server. It will be sent to GoldLab automatically as soon as the register is reachable.';

export const MAYBE_SAVED =
  'No answer came back, so the proforma may have been saved. Look at the Proforma list first, before you save it again.';
