import { createStore } from '@/lib/store';
import { showToast } from '@/ui/overlays/Toast';

const FLASH_MS = 2200;

export type Flash = (text: string) => void;

export function createFlash() {
  const text = createStore('');
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isHidden = false;

  return {
    text,
    /** While the counter is closed or covered, a toast reports how a late request ended. */
    flash(message: string) {
      if (isHidden) return showToast(message);
      text.set(message);
      clearTimeout(timer);
      timer = setTimeout(() => text.set(''), FLASH_MS);
    },
    isHidden: () => isHidden,
    /** Call it when the counter shows, and the returned function when it no longer does. */
    attach() {
      isHidden = false;
      return () => void (isHidden = true);
    },
  };
}
