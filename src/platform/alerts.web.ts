import { createAlertQueue, type Alert } from './alertQueue';
import { ask } from './device';
import type { AlertButton } from './types';

const queue = createAlertQueue((alert, choose) => {
  const { title, message, buttons, leave } = alert;
  const choices = buttons.map(({ text }) => text);
  const answer = ask<string | null>('alerts', 'show', { title, message, buttons: choices }, null);
  const pressed = buttons.find(({ text }) => text === answer);
  if (pressed || typeof document === 'undefined') queueMicrotask(() => choose(pressed ?? leave));
  else openDialog(alert, choose);
});

export function showAlert(title: string, message?: string, buttons?: AlertButton[]) {
  queue.add(title, message, buttons);
}

const STYLE = `
.alert { box-sizing: border-box; width: min(400px, calc(100vw - 48px)); max-height: 80vh;
  padding: 24px; border: 0; border-radius: 20px; font: 16px/1.5 system-ui, sans-serif;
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

function element<K extends keyof HTMLElementTagNameMap>(
  name: K,
  props: Partial<HTMLElementTagNameMap[K]>,
  ...children: Node[]
) {
  const made = Object.assign(document.createElement(name), props);
  made.append(...children);
  return made;
}

function moveFocus(dialog: HTMLDialogElement, back: boolean) {
  const stops = Array.from(dialog.querySelectorAll<HTMLElement>('[tabindex], button'));
  const now = stops.findIndex((stop) => stop === document.activeElement);
  stops.at((now + (back ? -1 : 1)) % stops.length)?.focus();
}

let style: HTMLStyleElement | undefined;

/** The page behind a modal dialog is out of reach, and gets the focus back at the end. */
function openDialog(
  { title, message, buttons, leave }: Alert,
  choose: (button?: AlertButton) => void,
) {
  const listening = new AbortController();
  const close = (button?: AlertButton) => {
    if (!button) return;
    listening.abort();
    dialog.close();
    dialog.remove();
    choose(button);
  };

  // The back key is the alert's alone, whatever else listens for it.
  const onKey = (event: KeyboardEvent) => {
    if (event.key !== 'Escape' && event.key !== 'Tab') return;
    event.preventDefault();
    event.stopImmediatePropagation();
    if (event.key === 'Escape' && event.type === 'keyup') close(leave);
    if (event.key === 'Tab' && event.type === 'keydown') moveFocus(dialog, event.shiftKey);
  };
  const first = { capture: true, signal: listening.signal };
  window.addEventListener('keydown', onKey, first);
  window.addEventListener('keyup', onKey, first);

  const choices = buttons.map((button) =>
    element('button', {
      type: 'button',
      textContent: button.text,
      className: button.style ?? '',
      autofocus: button === (leave ?? buttons.at(-1)),
      onclick: () => close(button),
    }),
  );
  const heading = element('h2', { id: 'alert-title', textContent: title });
  const text = element('p', { id: 'alert-message', textContent: message });
  const words = element('div', {}, heading, text);
  const dialog = element(
    'dialog',
    { className: 'alert', role: 'alertdialog' },
    words,
    element('footer', {}, ...choices),
  );
  dialog.setAttribute('aria-labelledby', title ? heading.id : text.id);
  dialog.setAttribute('aria-describedby', text.id);
  // A phone's browser closes dialogs with its own back gesture, at the second try for good.
  dialog.oncancel = (event) => {
    event.preventDefault();
    close(leave);
  };
  dialog.onclose = () => dialog.isConnected && dialog.showModal();
  style ??= document.head.appendChild(element('style', { textContent: STYLE }));
  document.body.append(dialog);
  dialog.showModal();
  if (words.scrollHeight > words.clientHeight) words.tabIndex = 0;
}
