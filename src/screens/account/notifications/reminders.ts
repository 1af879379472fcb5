import { asFlag, asList, asNumber, asRecord, asText, type Fields } from '@/net/reading';

export interface NotifyPref {
  type: string;
  label: string;
  enabled: boolean;
  lead_minutes: number;
  /** As received. */
  record: Fields;
  /** The user's changes to it, which the other fields show. */
  edits: Fields;
}

export const LEAD_PRESETS = [0, 5, 10, 15, 30, 60, 120, 1440];
const MAX_LEAD_MINUTES = 7 * 1440;

export function readPref(value: unknown, edits: Fields = {}): NotifyPref {
  const record = asRecord(value);
  const { type, label, enabled, lead_minutes } = { ...record, ...edits };
  return {
    type: asText(type),
    label: asText(label),
    enabled: asFlag(enabled),
    lead_minutes: asNumber(lead_minutes),
    record,
    edits,
  };
}

/** A reminder without a type could be neither told from the others nor saved. */
export const readPrefList = (value: unknown) => asList(value, readPref).filter(({ type }) => type);

/** What a save sends: the server's list as it is by now, as another phone may have changed it. */
export const withEdits = (latest: readonly NotifyPref[], edited: readonly NotifyPref[]) =>
  latest.map(({ type, record }) => ({
    ...record,
    ...edited.find((pref) => pref.type === type)?.edits,
  }));

export function leadLabel(minutes: number) {
  if (minutes === 0) return 'On time';
  if (minutes < 60) return `${minutes} min`;
  return minutes === 1440 ? '1 day' : `${minutes / 60} hr`;
}

export function prefSummary({ enabled, lead_minutes }: NotifyPref) {
  if (!enabled) return 'Off — no notification';
  return lead_minutes === 0 ? 'Warns at the exact time' : `Warns ${leadLabel(lead_minutes)} before`;
}

export const typedLead = (text: string) =>
  Math.min(MAX_LEAD_MINUTES, Number(text.replace(/\D/g, '')));
