import { median, SlowPage } from './browser';
import type { Row } from './main';
import type { Sides } from './start';

const ROUNDS = 15;
type Draw = (kit: 'ours' | 'plain') => number;

/** A list of 2,000 texts and views, made of the app's own blocks and of the toolkit's plain ones. */
export async function blocks({ browser, blocks }: Sides): Promise<Row[]> {
  const slow = await SlowPage.open(browser);
  await slow.page.goto(blocks.url);
  await slow.page.waitForFunction(() => 'draw' in globalThis);
  const draw = (kit: 'ours' | 'plain') =>
    slow.page.evaluate((name) => (globalThis as unknown as { draw: Draw }).draw(name), kit);
  const ours: number[] = [];
  const plain: number[] = [];
  // In turn, so that both feel whatever else the machine does; the first rounds warm the compiler.
  for (let round = -3; round < ROUNDS; round++) {
    const times = [await draw('ours'), await draw('plain')] as const;
    if (round < 0) continue;
    ours.push(times[0]);
    plain.push(times[1]);
  }
  await slow.close();
  return [
    { what: '2,000 texts and views, our own blocks', value: median(ours), unit: 'ms' },
    {
      what: '… against the toolkit’s plain ones',
      value: median(ours) / median(plain),
      unit: '×',
      limit: 1.3,
    },
  ];
}
