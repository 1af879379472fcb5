/**
 * Checks WCAG's contrast for text. axe can't: it leaves undecided whatever lies on a gradient or
 * under another element, and the transparent layers for toasts and flying icons cover every screen.
 */
import type { Frame, Page } from '@playwright/test';
import { setTimeout as sleep } from 'node:timers/promises';

import { isExempt } from './exemptions';
import { measure } from './measure';
import { readTexts, type PaintedText } from './readTexts';

/** Colours can still be fading, so a fault counts only if it lasts this long. */
const PATIENCE_MS = 15_000;

/** The faults of the page as it is now. Texts over photos are not judged. */
export async function faintTexts(page: Page) {
  const documents = page.frames().filter((frame) => frame.url() === 'about:srcdoc');
  const texts = await textsOf(page);
  for (const frame of documents) texts.push(...(await textsInFrame(frame)));
  const judged = texts.flatMap((text) => {
    const colours = measure(text);
    return colours ? [{ ...text, ...colours }] : [];
  });
  if (judged.length <= texts.length / 2) {
    return [`only ${judged.length} of ${texts.length} texts could be judged`];
  }
  return judged
    .filter((one) => one.ratio < (one.isLarge ? 3 : 4.5) && !isExempt(one))
    .map((one) => `"${one.text}" is ${one.ink} on ${one.background}, ${one.ratio.toFixed(2)}:1`);
}

const textsOf = async (page: Page | Frame) =>
  JSON.parse(await page.evaluate(readTexts)) as PaintedText[];

/** The texts of a document inside the page, on what lies behind its frame. */
async function textsInFrame(frame: Frame): Promise<PaintedText[]> {
  const element = await frame.frameElement();
  const behind = await element.evaluate((iframe: Element) => {
    const isDark = getComputedStyle(iframe).colorScheme === 'dark';
    const colours: string[] = [];
    for (let at: Element | null = iframe; at; at = at.parentElement) {
      colours.push(getComputedStyle(at).backgroundColor);
    }
    return { isDark, colours };
  });
  const isDark = await frame.evaluate(
    () => getComputedStyle(document.documentElement).colorScheme === 'dark',
  );
  // A frame in another colour scheme than its page is painted white.
  const colours = isDark === behind.isDark ? behind.colours : ['rgb(255, 255, 255)'];
  const layers = colours.map((css) => ({ kind: 'colour' as const, css, opacity: 1 }));
  return (await textsOf(frame)).map((text) => ({ ...text, layers: [...text.layers, ...layers] }));
}

async function switchTheme(page: Page, colorScheme: 'light' | 'dark') {
  await page.emulateMedia({ colorScheme });
  await page.waitForFunction(
    (scheme) => document.documentElement.style.colorScheme === scheme,
    colorScheme,
  );
}

async function settledFaults(page: Page) {
  const deadline = Date.now() + PATIENCE_MS;
  for (;;) {
    const faults = await faintTexts(page);
    if (!faults.length || Date.now() > deadline) return faults;
    await sleep(100);
  }
}

/** The top screen's faults in both themes. The app must have started with `SYSTEM_THEME`. */
export async function contrastFaults(page: Page) {
  const faults: string[] = [];
  for (const theme of ['dark', 'light'] as const) {
    await switchTheme(page, theme);
    faults.push(...(await settledFaults(page)).map((fault) => `contrast, ${theme}: ${fault}`));
  }
  return faults;
}
