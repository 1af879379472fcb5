import { blocks } from './blocks';
import { launch } from './browser';
import { catalogue } from './catalogue';
import { piece } from './piece';
import { stack } from './stack';
import { start } from './start';
import { startShop } from '../sample/server';

/** One line of the report. `limit` is the most that `value` may be. */
export interface Row {
  what: string;
  value: number;
  unit: string;
  limit?: number;
}

/** Each measures one side of the app; name some of them to run only those. */
const MEASURES = { start, blocks, stack, catalogue, piece };

async function main() {
  const wanted = process.argv.slice(2);
  const app = await startShop({ webRoot: 'dist/web' });
  const empty = await startShop({ webRoot: 'dist/empty' });
  const list = await startShop({ webRoot: 'dist/blocks' });
  const browser = await launch();
  for (const [name, measure] of Object.entries(MEASURES)) {
    if (wanted.length && !wanted.includes(name)) continue;
    for (const row of await measure({ browser, app, empty, blocks: list })) print(row);
  }
  await browser.close();
  await app.close();
  await empty.close();
  await list.close();
}

function print({ what, value, unit, limit }: Row) {
  const mark = limit === undefined ? ' ' : value <= limit ? '✓' : '✗';
  const figure = `${value.toFixed(value < 10 ? 2 : 0)} ${unit}`;
  console.log(
    `${mark} ${what.padEnd(58)} ${figure.padStart(12)}${limit === undefined ? '' : `  (at most ${limit})`}`,
  );
}

void main();
