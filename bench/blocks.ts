import { median, SlowPage } from './browser';
import type { Row } from './main';
import type { Sides } from './start';

const ROUNDS = 40;
type Draw = (kit: 'ours' | 'plain') => number;

/** A list of 2,000 texts and views, made of the app's own blocks and of the toolkit's plain ones. */
export async function blocks({ browser, blocks }: Sides): Promise<Row[]> {
  const slow = await SlowPage.open(browser);
  await slow.page.goto(blocks.url);
  await slow.page.waitForFunction(() => 'draw' in globalThis);
  const draw = (kit: 'ours' | 'plain') =>
    slow.page.evaluate((name) => (globalThis as unknown as { draw: Draw }).draw(name), kit);
  const times = { ours: [] as number[], plain: [] as number[] };
  // In turn, so that both feel whatever else the machine does and neither clears up after the
  // other; the first rounds warm the compiler.
  for (let round = -4; round < ROUNDS; round++) {
    for (const kit of round % 2 ? (['ours', 'plain'] as const) : (['plain', 'ours'] as const)) {
      await slow.memory();
      const time = await draw(kit);
      if (round >= 0) times[kit].push(time);
    }
  }
  const { ours, plain } = times;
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
