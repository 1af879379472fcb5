import { useState } from 'react';

import { withEdits } from '@/lib/edits';
import { asList, asText, type Id } from '@/net/reading';
import { messageOf, type ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { confirm } from '@/platform/confirm';
import { ensureSuccess } from '@/ui/data/succeeded';
import { unconfirmed, warnIfUnanswered } from '@/ui/data/unconfirmed';
import { Failure, unwrap } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { useWrite } from '@/ui/data/useWrite';

import {
  cycleOverride,
  draftOf,
  NEW_USER,
  overridesOf,
  readAppUser,
  readGroup,
  readUserScreens,
  withLatest,
  type AppUserGroup,
  type AppUserScreens,
  type UserDraft,
} from './access';

const NOT_LOADED = 'Could not load.';
const NOT_SAVED = 'Could not save.';
const NOT_REMOVED = 'Could not remove.';
const NO_NAME = 'Name is required.';
const GONE = 'It has been removed meanwhile.';
const REMOVAL = { yes: 'Remove', no: 'Keep', destructive: true };

const MAYBE_USER = unconfirmed('the user', 'saved', 'at the list of users');
const MAYBE_GROUP = unconfirmed('the group', 'saved', 'at the list of groups');

/** Shows nothing after a sign-out: the next user must not see what the last one was saving. */
function alertRefusal(title: string, response: ApiResult<never>, fallback: string) {
  if (!response._aborted) showAlert(title, asText(response.message) || fallback);
}

function readUsers(response: ApiResult<'users'>) {
  ensureSuccess(Array.isArray(response.users), response, NOT_LOADED);
  return asList(response.users, readAppUser);
}

function readGroups(response: ApiResult<'groups'>) {
  ensureSuccess(Array.isArray(response.groups), response, NOT_LOADED);
  return asList(response.groups, readGroup);
}

function readScreens(id: Id, response: ApiResult<'is_admin' | 'groups'>) {
  ensureSuccess(response.success === true, response, NOT_LOADED);
  return readUserScreens(id, response);
}

function useLists() {
  const users = useLoad(() => api.appUsers(), [], readUsers);
  const groups = useLoad(() => api.appUserGroups(), [], readGroups);
  return { users, groups, reloadLists: () => Promise.all([users.reload(), groups.reload()]) };
}

export type UserAccess = ReturnType<typeof useUserAccess>;

export function useUserAccess() {
  const { users, groups, reloadLists } = useLists();
  const [user, setUser] = useState<UserDraft | null>(null);
  /** The server's version of the user when the editor was opened. */
  const [shown, setShown] = useState(NEW_USER);
  const [group, setGroup] = useState<AppUserGroup | null>(null);

  // A new object for each opening, so that the screens reload. The group dialog lists them too.
  const [opened, setOpened] = useState<{ id: Id } | null>(null);
  const screens = useLoad(
    () => api.appUserScreens(opened!.id),
    [opened],
    (response) => readScreens(opened!.id, response),
    // A refresh would drop the editor's unsaved changes.
    { enabled: opened !== null, refreshOnReturn: false },
  );
  const record = screens.data?.userId === opened?.id ? screens.data : undefined;

  // One change at a time. No other editor opens meanwhile, so a response reaches the right one.
  const { run, busy } = useWrite((task: () => Promise<unknown>) => task(), {
    onFailed: (message) => showAlert('Access', message),
  });

  function latestOf<T extends { id: Id | null }>(list: T[], id: Id): T {
    const latest = list.find((one) => one.id === id);
    if (latest) return latest;
    void reloadLists();
    throw new Failure(GONE);
  }

  function replaceUsers(list: unknown) {
    users.setData(() => asList(list, readAppUser));
    // A load that started before this change would restore the old list.
    if (!users.data || users.loading) void users.reload();
  }

  function replaceRecord(userId: Id, response: Parameters<typeof readUserScreens>[1]) {
    if (record) screens.setData(() => readUserScreens(userId, response));
    else void screens.reload();
    void reloadLists();
  }

  async function saveProfile({ id, ...profile }: UserDraft) {
    if (!profile.name.trim()) return showAlert('User', NO_NAME);
    const response = await api.appUserSave({ ...(id !== null && { id }), ...profile });
    // Somebody else may have signed in, and the next request would be sent as theirs.
    if (response._aborted) throw new Failure(messageOf(response), response);
    if (id === null && warnIfUnanswered(response, MAYBE_USER)) return void reloadLists();
    if (!Array.isArray(response.users)) return alertRefusal('User', response, NOT_SAVED);
    replaceUsers(response.users);
    const saved = { ...profile, id, password: '' };
    setUser((current) => (current && id !== null ? saved : null));
    setShown(saved);
    // Otherwise saving the overrides returns the new record.
    if (!record) void screens.reload();
  }

  async function saveOverrides(edited: AppUserScreens, group_id: Id) {
    const latest = await unwrap(api.appUserScreens(edited.userId), (response) =>
      readScreens(edited.userId, response),
    );
    const response = await api.appUserScreensSave(edited.userId, {
      screens: { ...overridesOf(latest), ...edited.edits },
      group_id,
    });
    if (response.success !== true) return showAlert('Access', NOT_SAVED);
    replaceRecord(edited.userId, response);
  }

  async function saveUser(draft: UserDraft) {
    if (draft.id === null) return saveProfile(draft);
    const latest = latestOf(await unwrap(api.appUsers(), readUsers), draft.id);
    const whole = withEdits(draftOf(latest), shown, draft);
    await saveProfile(whole);
    if (record) await saveOverrides(record, whole.group_id);
  }

  async function resetScreens(id: Id) {
    const response = await api.appUserScreensReset(id);
    if (response.success !== true) return alertRefusal('Access', response, 'Could not reset.');
    replaceRecord(id, response);
  }

  async function removeUser(id: Id) {
    const response = await api.appUserDelete(id);
    if (!Array.isArray(response.users)) {
      void reloadLists();
      return alertRefusal('Remove user', response, NOT_REMOVED);
    }
    replaceUsers(response.users);
    setUser(null);
  }

  async function saveGroup(edited: AppUserGroup) {
    if (!edited.name.trim()) return showAlert('Group', NO_NAME);
    const { id } = edited;
    const latest = id !== null && latestOf(await unwrap(api.appUserGroups(), readGroups), id);
    const { record: received, name, screens: keys } = latest ? withLatest(edited, latest) : edited;
    const response = await api.appUserGroupSave({ ...received, name, screens: keys });
    if (id === null && warnIfUnanswered(response, MAYBE_GROUP)) return void reloadLists();
    if (!Array.isArray(response.groups)) return alertRefusal('Group', response, NOT_SAVED);
    groups.setData(() => asList(response.groups, readGroup));
    setGroup(null);
    // The users' rows show their group's name.
    void reloadLists();
  }

  async function removeGroup(id: Id) {
    const response = await api.appUserGroupDelete(id);
    if (Array.isArray(response.groups)) {
      groups.setData(() => asList(response.groups, readGroup));
    } else {
      alertRefusal('Remove group', response, NOT_REMOVED);
    }
    setGroup(null);
    void reloadLists();
  }

  return {
    users,
    groups,
    reloadLists,
    busy,
    user,
    group,
    screens: { record, error: screens.error, reload: screens.reload },
    openUser(chosen: Omit<UserDraft, 'password'>) {
      if (busy) return;
      const { id } = chosen;
      setUser(draftOf(chosen));
      setShown(draftOf(chosen));
      setOpened(id === null ? null : { id });
    },
    changeUser(fields: Partial<UserDraft>) {
      setUser((current) => current && { ...current, ...fields });
    },
    // An editor stays open while it saves, so that a refusal loses nothing.
    closeUser: () => void (busy || setUser(null)),
    cycleScreen: (key: string) => screens.setData((current) => cycleOverride(current, key)),
    saveUser: (draft: UserDraft) => void run(() => saveUser(draft)),
    resetScreens: (id: Id) => void run(() => resetScreens(id)),
    async removeUser(id: Id, name: string) {
      const question = `Remove ${name}? They lose access immediately; their past documents stay.`;
      if (await confirm('Remove user', question, REMOVAL)) await run(() => removeUser(id));
    },
    editGroup: (draft: AppUserGroup) => void (busy || setGroup(draft)),
    closeGroup: () => setGroup(null),
    saveGroup: (draft: AppUserGroup) => void run(() => saveGroup(draft)),
    async removeGroup(id: Id, name: string) {
      const question = `Remove “${name}”? Members fall back to no group.`;
      if (await confirm('Remove group', question, REMOVAL)) await run(() => removeGroup(id));
    },
  };
}
