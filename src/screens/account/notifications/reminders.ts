import { editsOf } from '@/lib/edits';
import { asFlag, asList, asNumber, asRecord, asText, type Fields } from '@/net/reading';

export interface NotifyPref {
  type: string;
  label: string;
  enabled: boolean;
  lead_minutes: number;
  /** As received; the other fields can be edited. */
  record: Fields;
}

export const LEAD_PRESETS = [0, 5, 10, 15, 30, 60, 120, 1440];
const MAX_LEAD_MINUTES = 7 * 1440;

export function readPref(value: unknown): NotifyPref {
  const record = asRecord(value);
  const { type, label, enabled, lead_minutes } = record;
  return {
    type: asText(type),
    label: asText(label),
    enabled: asFlag(enabled),
    lead_minutes: asNumber(lead_minutes),
    record,
  };
}

/** A reminder without a type could be neither told from the others nor saved. */
export const readPrefList = (value: unknown) => asList(value, readPref).filter(({ type }) => type);

/** The server's latest list with the edits applied, as a save sends it. */
export const latestWith = (latest: readonly NotifyPref[], edited: readonly NotifyPref[]) =>
  latest.map(({ type, record }) => {
    const pref = edited.find((one) => one.type === type);
    return { ...record, ...(pref && editsOf(readPref(pref.record), pref)) };
  });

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
