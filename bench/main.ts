import { renders } from './renders';
import { routes } from './routes';
import { scroll } from './scroll';
import { start } from './start';
import { webStart } from './webStart';

/** One line of the report. */
export interface Row {
  label: string;
  value: number;
  unit: '×' | '';
  /** The figures behind the value. */
  detail: string;
  /** Only counts and ratios measured in one run have a limit: times depend on the machine. */
  limit?: number;
  /** Printed when the value is over the limit. */
  causes?: string[];
}

const BENCHMARKS = { start, 'web-start': webStart, scroll, renders, routes };

async function main() {
  for (const name of process.argv.slice(2) as (keyof typeof BENCHMARKS)[]) {
    for (const row of await BENCHMARKS[name]()) report(row);
  }
  // The app in the native runtime can leave handles open.
  process.exit();
}

function report({ label, value, unit, detail, limit, causes = [] }: Row) {
  const failed = limit !== undefined && !(value <= limit);
  const mark = limit === undefined ? '·' : failed ? '✗' : '✓';
  const figure = unit ? `${value.toFixed(2)} ${unit}` : value;
  console.log(`${mark} ${label}: ${figure}${limit === undefined ? '' : ` (limit ${limit})`}`);
  for (const line of [detail, ...(failed ? causes : [])]) console.log(`    ${line}`);
  if (failed) process.exitCode = 1;
}

void main();
