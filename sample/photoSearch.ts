/** Finds the pieces that look like a photo, by comparing it with small renderings of the stock. */
import sharp from 'sharp';

import type { Piece } from './data/pieces';
import { photograph } from './images/studio';
import { refuse } from './router';

const SIZE = 24;
const RENDER_WIDTH = 120;
/** The angles from which most pieces are photographed. */
const VIEWS = [0, 1, 2, 3, 4];
const SHORTLISTED_MODELS = 6;
const MIN_SIMILARITY = 0.6;
const MAX_MATCHES = 12;

interface Signature {
  /** The difference of each pixel's red, green and blue from the backdrop. */
  colours: number[];
  /** The size of that difference, which is the same for every metal. */
  outline: number[];
}

async function signatureOf(image: Buffer): Promise<Signature> {
  const pixels = await sharp(image)
    .rotate()
    .flatten({ background: '#ffffff' })
    .resize(SIZE, SIZE)
    .toColourspace('srgb')
    .raw()
    .toBuffer();
  const colours = Array.from(pixels, (value, index) => {
    // The backdrop changes from top to bottom, so each row's is taken from its two ends.
    const left = index - (index % (SIZE * 3)) + (index % 3);
    return value - (pixels[left]! + pixels[left + (SIZE - 1) * 3]!) / 2;
  });
  const outline = Array.from({ length: SIZE * SIZE }, (_, pixel) =>
    Math.sqrt(Math.hypot(...colours.slice(pixel * 3, pixel * 3 + 3))),
  );
  return { colours, outline };
}

/** From -1 to 1, where 1 means the same but for brightness and contrast. */
function correlation(a: number[], b: number[]) {
  const centred = (values: number[]) => {
    const mean = values.reduce((sum, value) => sum + value) / values.length;
    return values.map((value) => value - mean);
  };
  const [x, y] = [centred(a), centred(b)];
  const product = x.reduce((sum, value, index) => sum + value * y[index]!, 0);
  return product / (Math.hypot(...x) * Math.hypot(...y) || 1);
}

const rendered = async ({ look }: Piece, view: number, of: number) =>
  signatureOf(await photograph(look, view, of, RENDER_WIDTH));

const bestFirst = (a: { score: number }, b: { score: number }) => b.score - a.score;

const modelSamples = (stock: Piece[]) =>
  new Map(stock.filter(({ photos }) => photos > 0).map((piece) => [piece.look.model, piece]));

/** Renders the images that every search needs, one at a time to keep the server responsive. */
export async function prerenderModels(stock: Piece[]) {
  for (const { look } of modelSamples(stock).values()) {
    for (const view of VIEWS) await photograph(look, view, VIEWS.length, RENDER_WIDTH);
  }
}

/** Rendering the whole stock would take minutes, so one piece of each model is compared first. */
async function closestModels(photo: Signature, pieces: Piece[]) {
  const models = await Promise.all(
    [...modelSamples(pieces)].map(async ([model, piece]) => {
      const views = await Promise.all(
        VIEWS.map(async (view) => {
          const { outline } = await rendered(piece, view, VIEWS.length);
          return { model, view, score: correlation(photo.outline, outline) };
        }),
      );
      return views.sort(bestFirst)[0]!;
    }),
  );
  return models.sort(bestFirst).slice(0, SHORTLISTED_MODELS);
}

/** Best match first; `similarity` is a percentage. */
export async function lookAlikes(image: Buffer, stock: Piece[]) {
  const photo = await signatureOf(image).catch(() => refuse('This file is not a photo.'));
  const pieces = stock.filter(({ photos }) => photos > 0);
  const candidates = (await closestModels(photo, pieces)).flatMap(({ model, view }) =>
    pieces.filter(({ look }) => look.model === model).map((piece) => ({ piece, view })),
  );
  const scored = await Promise.all(
    candidates.map(async ({ piece, view }) => {
      const own = await rendered(piece, view, view === 0 ? piece.photos : VIEWS.length);
      const score =
        (correlation(photo.outline, own.outline) + correlation(photo.colours, own.colours)) / 2;
      return { piece, score };
    }),
  );
  return scored
    .filter(({ score }) => score >= MIN_SIMILARITY)
    .sort(bestFirst)
    .slice(0, MAX_MATCHES)
    .map(({ piece, score }) => ({ piece, similarity: Math.round(score * 1000) / 10 }));
}
