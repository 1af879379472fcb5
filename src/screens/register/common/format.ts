export const QUEUED_TEXT =
  'Saved on this server. It will be sent to GoldLab automatically as soon as the register is reachable.';

/** The server doesn't always send the number. */
export const savedText = (number: string) => `Saved to GoldLab${number && ` as No. ${number}`}.`;
