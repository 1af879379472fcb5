/*
 * Shows queued alerts in the browser as modal dialogs, unless a recorded call supplies the answer
 * or there is no document. In those cases the choice is reported from a microtask; otherwise the
 * dialog stays until a button, Escape or a cancel closes it. Each path ends in the queue's
 * `choose`, which may present the next alert at once.
 */
import { createAlertQueue, DOUBLE_TAP_MS, type Alert } from './alertQueue';
import { recordCall } from './device';
import type { AlertButton } from './types';

/**
 * The queue's own repeat of unread alerts stays off, because the dialog ignores early taps itself.
 * A scripted answer therefore counts immediately.
 */
const queue = createAlertQueue((alert, choose) => {
  const { title, message, buttons, dismissButton } = alert;
  const choices = buttons.map(({ text }) => text);
  const reply = recordCall<string | null>(
    'alerts',
    'show',
    { title, message, buttons: choices },
    null,
  );
  // A null reply matches no button. Without a document, the alert then counts as dismissed, or
  // ends with no button if it has no dismiss button.
  const pressed = buttons.find(({ text }) => text === reply);
  if (pressed || typeof document === 'undefined')
    queueMicrotask(() => choose(pressed ?? dismissButton));
  else openDialog(alert, choose);
});

export function showAlert(title: string, message?: string, buttons?: AlertButton[]) {
  queue.add(title, message, buttons);
}

/** In the app's fonts: see `app/systemFonts/`. */
const STYLE = `
.alert { box-sizing: border-box; width: min(400px, calc(100vw - 48px)); max-height: 80vh;
  padding: 24px; border: 0; border-radius: 20px; font: 16px/1.5 Roboto, Fallback, sans-serif;
  color: #1b1b1f; color: light-dark(#1b1b1f, #ededf0);
  background: #fff; background: light-dark(#fff, #27272c); box-shadow: 0 16px 48px #0006; }
.alert[open] { display: flex; flex-direction: column; gap: 20px; }
.alert::backdrop { background: #000a; }
.alert h2 { margin: 0 0 8px; font-size: 19px; line-height: 1.3; }
.alert p { margin: 0; white-space: pre-line; color: #4c4c54; color: light-dark(#4c4c54, #c4c4cc); }
.alert div { overflow: auto; overflow-wrap: anywhere; }
.alert footer { display: flex; flex-wrap: wrap; flex: none; gap: 12px; }
.alert button { flex: 1 1 40%; min-height: 48px; padding: 8px 16px; border: 0; border-radius: 14px;
  font: inherit; font-weight: 600; cursor: pointer;
  color: #fff; color: light-dark(#fff, #1b1b1f);
  background: #1b1b1f; background: light-dark(#1b1b1f, #ededf0); }
.alert footer:has(:nth-child(3)) button { flex-basis: 100%; }
.alert .cancel { color: inherit; background: #ececf0; background: light-dark(#ececf0, #3c3c44); }
.alert .destructive { color: #fff; background: #b3261e; }
.alert button:focus-visible { outline: 3px solid #6a8dff; outline-offset: 2px; }
@media (prefers-reduced-motion: no-preference) {
  .alert { animation: alert 0.16s ease-out; }
  @keyframes alert { from { opacity: 0; transform: scale(0.96); } }
}`;

/**
 * Props are set before the children are appended, since `textContent` would wipe them. It also
 * keeps titles and messages plain text, never markup.
 */
function element<K extends keyof HTMLElementTagNameMap>(
  name: K,
  props: Partial<HTMLElementTagNameMap[K]>,
  ...children: Node[]
) {
  const node = Object.assign(document.createElement(name), props);
  node.append(...children);
  return node;
}

function moveFocus(dialog: HTMLDialogElement, back: boolean) {
  const focusable = Array.from(dialog.querySelectorAll<HTMLElement>('[tabindex], button'));
  const index = focusable.findIndex((node) => node === document.activeElement);
  // Wraps at both ends: of three nodes, forward from index 2 gives 3 % 3 = 0, and back from 0
  // gives -1, which `at` reads as the last.
  focusable.at((index + (back ? -1 : 1)) % focusable.length)?.focus();
}

/**
 * Created by the first dialog and reused by later ones, so the rules enter the head once.
 */
let style: HTMLStyleElement | undefined;

/** A modal `<dialog>` makes the rest of the page inert, and restores focus on close. */
function openDialog(
  { title, message, buttons, dismissButton }: Alert,
  choose: (button?: AlertButton) => void,
) {
  const controller = new AbortController();
  let unreadSince = performance.now();
  const close = (button: AlertButton | undefined, { timeStamp }: Event) => {
    // One of several quick taps, or the key's: nobody has read the alert yet. The tap's own time
    // counts, because a busy page handles it late.
    if (timeStamp - unreadSince < DOUBLE_TAP_MS) {
      // Each early tap restarts the wait: opened at 1000, a tap at 1200 moves the start to 1200,
      // so one at 1450 is ignored and one at 1500 counts. The maximum stops a tap made before
      // opening from moving it back.
      unreadSince = Math.max(unreadSince, timeStamp);
      return;
    }
    // An alert without a dismiss button stays open on Escape or cancel.
    if (!button) return;
    // All cleanup precedes `choose`, which can open the next dialog synchronously. Removing the
    // node also keeps `onclose`, which fires later, from reopening it.
    controller.abort();
    dialog.close();
    dialog.remove();
    choose(button);
  };

  // Captures Escape, so that no other back handler runs while the alert is open.
  const onKey = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' && event.key !== 'Tab') return;
    event.preventDefault();
    event.stopImmediatePropagation();
    // Escape acts on its release, because closing removes these listeners and a keyup still to
    // come would reach the page's other handlers.
    if (event.key === 'Escape' && event.type === 'keyup') close(dismissButton, event);
    if (event.key === 'Tab' && event.type === 'keydown') moveFocus(dialog, event.shiftKey);
  };
  const options = { capture: true, signal: controller.signal };
  window.addEventListener('keydown', onKey, options);
  window.addEventListener('keyup', onKey, options);

  // Focus starts on the dismiss button, or on the last one if a choice is required: 'Right' for
  // Left and Right.
  const choices = buttons.map((button) =>
    element('button', {
      type: 'button',
      textContent: button.text,
      className: button.style ?? '',
      autofocus: button === (dismissButton ?? buttons.at(-1)),
      onclick: (event) => close(button, event),
    }),
  );
  const heading = element('h2', { id: 'alert-title', textContent: title });
  const text = element('p', { id: 'alert-message', textContent: message });
  const content = element('div', {}, heading, text);
  const dialog = element(
    'dialog',
    { className: 'alert', role: 'alertdialog' },
    content,
    element('footer', {}, ...choices),
  );
  // An empty title would leave the dialog unnamed, so the message names it instead.
  dialog.setAttribute('aria-labelledby', title ? heading.id : text.id);
  dialog.setAttribute('aria-describedby', text.id);
  // Mobile browsers cancel a dialog on the back gesture, and force it closed the second time.
  dialog.oncancel = (event) => {
    event.preventDefault();
    close(dismissButton, event);
  };
  // Still being in the document means the browser closed it, not `close`, so it is shown again.
  dialog.onclose = () => dialog.isConnected && dialog.showModal();
  style ??= document.head.appendChild(element('style', { textContent: STYLE }));
  document.body.append(dialog);
  dialog.showModal();
  // Measured once shown, as a closed dialog has no layout. Overflowing text becomes focusable so
  // that the keyboard can scroll it, and `moveFocus` then includes it.
  if (content.scrollHeight > content.clientHeight) content.tabIndex = 0;
}
