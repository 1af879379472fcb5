export const QUEUED_TEXT =
  'Saved on this server. It will be sent to GoldLab automatically as soon as the register is reachable.';
