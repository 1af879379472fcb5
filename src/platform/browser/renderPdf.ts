/**
 * Browsers can't print to a file, so the HTML is laid out as page-sized columns in a hidden frame,
 * and each column is drawn to a JPEG through an SVG `foreignObject`.
 */
import { fromBase64, toBase64 } from '@/lib/base64';

import { imagePdf, type PageImage } from './imagePdf';
import { splitTables } from './splitTables';
import type { PageSize } from '../types';

const PIXELS_PER_POINT = 96 / 72;
const RESOLUTION = 2;
const IMAGE_TIMEOUT_MS = 20_000;

export async function renderPdf(html: string, page: PageSize): Promise<Blob> {
  const width = Math.round(page.width * PIXELS_PER_POINT);
  const height = Math.round(page.height * PIXELS_PER_POINT);
  const frame = document.createElement('iframe');
  // No allow-scripts: the page may come from a server.
  frame.setAttribute('sandbox', 'allow-same-origin');
  frame.style.cssText = `position:fixed;visibility:hidden;border:0;width:${width}px;height:${height}px`;
  frame.srcdoc = html;
  try {
    await new Promise((resolve) => {
      frame.onload = resolve;
      document.body.append(frame);
    });
    const content = frame.contentDocument;
    if (!content) throw new Error('The page could not be laid out.');
    await Promise.all(Array.from(content.images, embedImage));
    const columns = paginate(content, width, height);
    const count = Math.max(1, Math.round(columns.scrollWidth / width));
    addMarginBoxes(content);
    const photos = emptyPhotos(content);
    const images: PageImage[] = [];
    for (let index = 0; index < count; index++) {
      columns.style.transform = `translateX(${-index * width}px)`;
      content.documentElement.style.counterReset = `page ${index + 1} pages ${count}`;
      const visible = photos.filter(({ boxes }) =>
        boxes.some(({ left, right }) => right > index * width && left < (index + 1) * width),
      );
      for (const { image, src } of visible) image.src = src;
      images.push(await drawPage(content, width, height));
      for (const { image, empty } of visible) image.src = empty;
    }
    return imagePdf(images, page);
  } finally {
    frame.remove();
  }
}

/** An SVG image loads nothing from outside. */
async function embedImage(image: HTMLImageElement) {
  // WebKit would draw the page before its photos are decoded.
  image.decoding = 'sync';
  try {
    if (!image.src.startsWith('data:')) {
      const signal = AbortSignal.timeout(IMAGE_TIMEOUT_MS);
      const blob = await (await fetch(image.src, { signal, credentials: 'omit' })).blob();
      image.src = `data:${blob.type};base64,${toBase64(new Uint8Array(await blob.arrayBuffer()))}`;
    }
    // While a loaded image waits for its new source, Firefox rejects the first call.
    await image.decode().catch(() => image.decode());
  } catch {
    image.style.visibility = 'hidden';
  }
}

/**
 * Each page is drawn from the whole document, which would take long with the photos of all pages.
 * So this replaces them with empty images of the same size, until their page is drawn.
 */
function emptyPhotos(content: Document) {
  const photos = Array.from(content.images)
    .filter(({ src, naturalWidth }) => naturalWidth > 0 && !src.startsWith('data:image/svg'))
    .map((image) => {
      const { src, naturalWidth, naturalHeight } = image;
      const size = `width='${naturalWidth}' height='${naturalHeight}'`;
      const empty = `data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' ${size}/>`;
      return { image, src, empty, boxes: Array.from(image.getClientRects()) };
    });
  for (const { image, empty } of photos) image.src = empty;
  return photos;
}

/** A box in the page's margins. Older browsers don't know them. */
interface MarginRule extends CSSRule {
  name: string;
  style: CSSStyleDeclaration;
}

const PIXELS_PER_UNIT: Record<string, number> = { px: 1, pt: PIXELS_PER_POINT, mm: 96 / 25.4 };

function pageRule(content: Document) {
  const rules = Array.from(content.querySelectorAll('style')).flatMap(({ sheet }) =>
    Array.from(sheet?.cssRules ?? []),
  );
  return rules.find(({ cssText }) => cssText.startsWith('@page')) as CSSPageRule | undefined;
}

/** The margins of the `@page` rule, in pixels. */
function pageMargins(content: Document) {
  const rule = pageRule(content);
  const margin = (side: string) => {
    const value = rule?.style.getPropertyValue(`margin-${side}`) ?? '';
    return Math.round(parseFloat(value) * (PIXELS_PER_UNIT[value.slice(-2)] ?? 0)) || 0;
  };
  return {
    top: margin('top'),
    right: margin('right'),
    bottom: margin('bottom'),
    left: margin('left'),
  };
}

/** Wraps the body in columns of one page each, with its print styles applied. */
function paginate(content: Document, width: number, height: number) {
  const { body } = content;
  for (const sheet of Array.from(content.querySelectorAll('style'))) {
    sheet.textContent = sheet.textContent
      .replace(/@media\s+screen\b/g, '@media speech')
      .replace(/@media\s+print\b/g, '@media all');
  }
  for (const element of Array.from(body.querySelectorAll<HTMLElement>('*'))) {
    const { breakBefore, breakAfter } = getComputedStyle(element);
    if (breakBefore === 'page') element.style.breakBefore = 'column';
    if (breakAfter === 'page') element.style.breakAfter = 'column';
  }
  const columns = content.createElement('pdf-pages');
  const { top, right, bottom, left } = pageMargins(content);
  const columnWidth = width - left - right;
  columns.style.cssText = `display:block;position:absolute;top:${top}px;left:${left}px;width:${columnWidth}px;height:${height - top - bottom}px;column-gap:${left + right}px;column-fill:auto`;
  content.documentElement.style.cssText += `;height:${height}px;background:${getComputedStyle(body).backgroundColor}`;
  body.replaceWith(columns);
  columns.append(body);
  // Only Firefox supports this property. The tables are measured before any column breaks them.
  if (CSS.supports('-moz-appearance', 'none')) splitTables(body, height - top - bottom);
  columns.style.columnWidth = `${columnWidth}px`;
  return columns;
}

/** What the `@page` rule prints at the foot of each page: its boxes "bottom-left" and "bottom-right". */
function addMarginBoxes(content: Document) {
  const margins = pageMargins(content);
  for (const { name, style } of Array.from(pageRule(content)?.cssRules ?? []) as MarginRule[]) {
    const side = name === 'bottom-left' ? 'left' : 'right';
    const box = content.createElement(`pdf-${name}`);
    box.style.cssText = `position:absolute;bottom:0;${side}:${margins[side]}px;height:${margins.bottom}px;align-content:center`;
    const rule = content.createElement('style');
    rule.textContent = `pdf-${name}::after { ${style.cssText} }`;
    content.documentElement.append(rule, box);
  }
}

/** Control characters are allowed in HTML but not in XML. */
const NOT_XML = /[\0-\x08\v\f\x0e-\x1f]/g;

async function drawPage(content: Document, width: number, height: number): Promise<PageImage> {
  const markup = new XMLSerializer().serializeToString(content.documentElement);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><foreignObject width="100%" height="100%">${markup.replace(NOT_XML, '')}</foreignObject></svg>`;
  const image = new Image();
  // A blob URL would taint the canvas.
  image.src = `data:image/svg+xml;base64,${toBase64(new TextEncoder().encode(svg))}`;
  await image.decode();

  const size = { width: width * RESOLUTION, height: height * RESOLUTION };
  const canvas = Object.assign(document.createElement('canvas'), size);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('The page could not be drawn.');
  context.fillStyle = '#fff';
  context.fillRect(0, 0, size.width, size.height);
  context.drawImage(image, 0, 0, size.width, size.height);
  const [, jpeg = ''] = canvas.toDataURL('image/jpeg', 0.9).split(',');
  return { jpeg: fromBase64(jpeg), ...size };
}
