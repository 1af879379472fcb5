import { API_BASE, ERP_BASE, HRM_BASE, IS_WEB_PREVIEW, ONBOARDING_BASE, WEB_CCODE } from '@/config';
import { secure } from '@/platform/secureStore';
import { keyValue } from '@/platform/store';

function serverOf(name: string) {
  if (name.includes('onboarding')) return ONBOARDING_BASE;
  if (name.includes('hrm')) return HRM_BASE;
  return name.includes('erp') ? ERP_BASE : API_BASE;
}

/** Each server has entries of its own: a credential for one is never read back for another. */
function entryOf(name: string) {
  const scope = `${serverOf(name)}|${WEB_CCODE}`;
  const digits = Array.from({ length: scope.length }, (_, i) =>
    scope.charCodeAt(i).toString(16).padStart(4, '0'),
  );
  return `${name}.secure-v1.${digits.join('')}`;
}

/** Credentials in the phone's key store; a copy left in the plain store moves over when read. */
export const secretStorage = {
  async getItem(name: string): Promise<string | null> {
    const kept = await secure.getItem(entryOf(name));
    if (kept !== null) return kept;
    const plain = await keyValue.getItem(name);
    if (plain !== null) await secretStorage.setItem(name, plain);
    return plain;
  },
  async setItem(name: string, value: string): Promise<void> {
    await secure.setItem(entryOf(name), value);
    await keyValue.removeItem(name);
  },
  async removeItem(name: string): Promise<void> {
    await secure.removeItem(entryOf(name));
    await keyValue.removeItem(name);
  },
  async multiRemove(names: readonly string[]): Promise<void> {
    await Promise.all(names.map(secretStorage.removeItem));
  },
};

/**
 * The credential for one server: the copy in memory is in force, the stored one outlives the run.
 * `hold` changes the first at once; `save` brings the second up to date.
 */
export function createCredential(name: string) {
  let held: string | null = null;
  let changes = 0;
  let saving: Promise<unknown> = Promise.resolve();
  const listeners = new Set<() => void>();

  function hold(token: string | null | undefined) {
    held = token || null;
    changes += 1;
    for (const listener of listeners) listener();
  }

  return {
    get: () => held,
    async load(): Promise<string | null> {
      if (IS_WEB_PREVIEW) return null;
      const before = changes;
      const kept = await secretStorage.getItem(name);
      // Whoever signed in while the store was read stays signed in.
      if (changes === before) hold(kept);
      return held;
    },
    hold,
    /** Hears of each credential that comes into force; must not throw. */
    onHold(listener: () => void) {
      listeners.add(listener);
    },
    /** One write at a time, each of what is in force by then: signing out can't be overtaken. */
    save(): Promise<void> {
      const write = () =>
        held ? secretStorage.setItem(name, held) : secretStorage.removeItem(name);
      const saved = saving.then(write, write);
      saving = saved;
      return saved;
    },
  };
}
