import { joined } from '@/lib/text';
import {
  asFlag,
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  type Fields,
  type Id,
} from '@/net/reading';

/** The user editor's working copy; `id` is null until the user is saved. */
export interface UserDraft {
  id: Id | null;
  name: string;
  email: string;
  phone: string;
  is_admin: boolean;
  /** 0 for no group. */
  group_id: Id;
  /** Empty keeps the current one. */
  password: string;
}

export interface AppUser extends Omit<UserDraft, 'password'> {
  group_name: string;
  /** How many screens are forced on or off. */
  overrides: number;
}

export interface AppUserGroup {
  id: Id | null;
  name: string;
  screens: string[];
  /** As received; a save sends back the fields that the app doesn't know. */
  record: Fields;
}

export interface ScreenGrant {
  key: string;
  label: string;
  /** Null follows the group. */
  manual: boolean | null;
  from_group: boolean;
}

export interface ScreenSection {
  key: string;
  label: string;
  screens: ScreenGrant[];
}

export interface AppUserScreens {
  /** Whose rights these are, so that they can't be saved as another user's. */
  userId: Id;
  is_admin: boolean;
  sections: ScreenSection[];
  /** The overrides that were changed here and aren't saved yet. */
  edits: Overrides;
}

type Overrides = Record<string, boolean | null>;

export const NEW_USER: UserDraft = {
  id: null,
  name: '',
  email: '',
  phone: '',
  is_admin: false,
  group_id: 0,
  password: '',
};
export const NEW_GROUP: AppUserGroup = { id: null, name: '', screens: [], record: {} };

export const draftOf = ({
  id,
  name,
  email,
  phone,
  is_admin,
  group_id,
}: Omit<UserDraft, 'password'>): UserDraft => ({
  id,
  name,
  email,
  phone,
  is_admin,
  group_id,
  password: '',
});

export function readAppUser(value: unknown): AppUser {
  const user = asRecord(value);
  return {
    id: asId(user.id),
    name: asText(user.name),
    email: asText(user.email),
    phone: asText(user.phone),
    is_admin: asFlag(user.is_admin),
    group_id: asId(user.group_id) ?? 0,
    group_name: asText(user.group_name),
    overrides: asNumber(user.overrides),
  };
}

export function readGroup(value: unknown): AppUserGroup {
  const record = asRecord(value);
  const screens = asList(record.screens, (key) => asText(key, null));
  return { id: asId(record.id), name: asText(record.name), screens, record };
}

function readGrant(value: unknown): ScreenGrant | null {
  const grant = asRecord(value);
  const key = asText(grant.key);
  const manual = grant.manual == null ? null : asFlag(grant.manual);
  return key
    ? { key, label: asText(grant.label) || key, manual, from_group: asFlag(grant.from_group) }
    : null;
}

export const readUserScreens = (
  userId: Id,
  response: { is_admin?: unknown; groups?: unknown },
): AppUserScreens => ({
  userId,
  is_admin: asFlag(response.is_admin),
  sections: asList(response.groups, asRecord).map(({ key, label, screens }) => ({
    key: asText(key),
    label: asText(label),
    screens: asList(screens, readGrant),
  })),
  edits: {},
});

export const isEnabled = (grant: ScreenGrant, isAdmin: boolean) =>
  isAdmin || (grant.manual ?? grant.from_group);

/** Follow the group, then forced on, then forced off, and round again. */
export function cycleOverride(record: AppUserScreens, key: string): AppUserScreens {
  const last = overridesOf(record)[key];
  const manual = last === null ? true : last ? false : null;
  return {
    ...record,
    sections: record.sections.map((section) => ({
      ...section,
      screens: section.screens.map((grant) => (grant.key === key ? { ...grant, manual } : grant)),
    })),
    edits: { ...record.edits, [key]: manual },
  };
}

export const overridesOf = ({ sections }: AppUserScreens): Overrides =>
  Object.fromEntries(
    sections.flatMap(({ screens }) => screens.map(({ key, manual }) => [key, manual])),
  );

/** Merges the edited name and screens into the server's latest version of the group. */
export function withLatest(edited: AppUserGroup, latest: AppUserGroup): AppUserGroup {
  const shown = readGroup(edited.record);
  const isIn = (key: string) => {
    const isTicked = edited.screens.includes(key);
    return isTicked === shown.screens.includes(key) ? latest.screens.includes(key) : isTicked;
  };
  return {
    ...latest,
    name: edited.name === shown.name ? latest.name : edited.name,
    screens: [...new Set([...latest.screens, ...edited.screens])].filter(isIn),
  };
}

export function searchUsers(users: AppUser[], query: string) {
  const wanted = query.trim().toLowerCase();
  return users.filter(({ name, email, group_name }) =>
    `${name} ${email} ${group_name}`.toLowerCase().includes(wanted),
  );
}

export const userSummary = ({ email, group_name, overrides }: AppUser) =>
  joined(email || '—', group_name, overrides && `${overrides} custom`);
