import { translatePhrase } from '@/i18n/phrases';
import { createStore } from '@/lib/store';
import { joinPresent } from '@/lib/text';
import { announce } from '@/ui/a11y/announce';
import { showToast } from '@/ui/overlays/Toast';

const FLASH_MS = 2200;

/** The name is shown after the text and never translated. */
export type Flash = (text: string, name?: string) => void;

export function createFlash() {
  const shown = createStore({ text: '', name: '' });
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isHidden = false;

  return {
    shown,
    /** While the counter is closed or covered, a toast reports how a late request ended. */
    flash(text: string, name = '') {
      if (isHidden) return showToast(text);
      shown.set({ text, name });
      announce(joinPresent(' ', translatePhrase(text), name));
      clearTimeout(timer);
      timer = setTimeout(() => shown.set({ text: '', name: '' }), FLASH_MS);
    },
    isHidden: () => isHidden,
    /** Call it when the counter shows, and the returned function when it no longer does. */
    attach() {
      isHidden = false;
      return () => void (isHidden = true);
    },
  };
}
