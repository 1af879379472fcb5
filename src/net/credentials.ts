import { API_BASE, ERP_BASE, HRM_BASE, IS_WEB_PREVIEW, ONBOARDING_BASE, WEB_CCODE } from '@/config';
import { createEmitter } from '@/lib/emitter';
import { secure } from '@/platform/secureStore';
import { keyValue } from '@/platform/store';

function baseUrlFor(name: string) {
  if (name.includes('onboarding')) return ONBOARDING_BASE;
  if (name.includes('hrm')) return HRM_BASE;
  return name.includes('erp') ? ERP_BASE : API_BASE;
}

/** Keys are scoped by server, so a token for one server is never read back for another. */
function scopedKey(name: string) {
  const scope = `${baseUrlFor(name)}|${WEB_CCODE}`;
  const digits = Array.from({ length: scope.length }, (_, i) =>
    scope.charCodeAt(i).toString(16).padStart(4, '0'),
  );
  return `${name}.secure-v1.${digits.join('')}`;
}

/** Secrets in the secure store. A value found in the plain store is migrated when read. */
export const secretStorage = {
  async getItem(name: string): Promise<string | null> {
    const stored = await secure.getItem(scopedKey(name));
    if (stored !== null) return stored;
    const plain = await keyValue.getItem(name);
    if (plain !== null) await secretStorage.setItem(name, plain);
    return plain;
  },
  async setItem(name: string, value: string): Promise<void> {
    await secure.setItem(scopedKey(name), value);
    await keyValue.removeItem(name);
  },
  async removeItem(name: string): Promise<void> {
    await secure.removeItem(scopedKey(name));
    await keyValue.removeItem(name);
  },
  async multiRemove(names: readonly string[]): Promise<void> {
    await Promise.all(names.map(secretStorage.removeItem));
  },
};

/** One server's token: `set` changes the in-memory copy at once, `save` persists it. */
export function createTokenStore(name: string, { loadInPreview = false } = {}) {
  let current: string | null = null;
  let version = 0;
  let saving: Promise<unknown> = Promise.resolve();
  const emitter = createEmitter<[]>();

  function set(token: string | null | undefined) {
    current = token || null;
    version += 1;
    emitter.emit();
  }

  return {
    get: () => current,
    async load(): Promise<string | null> {
      if (IS_WEB_PREVIEW && !loadInPreview) return null;
      const versionBefore = version;
      const stored = await secretStorage.getItem(name);
      // A sign-in during the read wins over the persisted token.
      if (version === versionBefore) set(stored);
      return current;
    },
    set,
    subscribe: emitter.subscribe,
    /** Writes are serialized and each writes the latest token, so a sign-out is never undone. */
    save(): Promise<void> {
      const write = () =>
        current ? secretStorage.setItem(name, current) : secretStorage.removeItem(name);
      const saved = saving.then(write, write);
      saving = saved;
      return saved;
    },
  };
}
