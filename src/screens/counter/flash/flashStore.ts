import { createStore } from '@/lib/store';
import { showToast } from '@/ui/overlays/Toast';

const FLASH_MS = 2200;

export type Flash = (text: string) => void;

export function createFlash() {
  const text = createStore('');
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isClosed = false;

  return {
    text,
    /** Once the counter is closed, a toast reports how a late request ended. */
    flash(message: string) {
      if (isClosed) return showToast(message);
      text.set(message);
      clearTimeout(timer);
      timer = setTimeout(() => text.set(''), FLASH_MS);
    },
    isClosed: () => isClosed,
    attach() {
      isClosed = false;
      return () => void (isClosed = true);
    },
  };
}
