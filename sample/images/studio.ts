import { fork, type ChildProcess } from 'node:child_process';
import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import path from 'node:path';

import type { Job } from './draw';
import { webm } from './video';
import { photoView, turnedView } from './views';
import type { Geometry } from '../data/geometry';

const here = path.resolve('sample/images');
const cacheFolder = path.resolve('.cache/images');

let edition: string | undefined;
/** Images are cached until the renderer changes. */
function nameOf(what: object, ending: string) {
  edition ??= readdirSync(here)
    .filter((file) => file.endsWith('.ts'))
    .map((file) => readFileSync(path.join(here, file), 'utf8'))
    .join('');
  const digest = createHash('sha1').update(edition).update(JSON.stringify(what)).digest('hex');
  return path.join(cacheFolder, `${digest}.${ending}`);
}

const underWay = new Map<string, Promise<Buffer>>();
/** From the cache, or rendered now; concurrent requests share one render. */
function kept(file: string, make: () => Promise<Buffer>) {
  const known = underWay.get(file);
  if (known) return known;
  const found = readFile(file).catch(async () => {
    const made = await make();
    const unfinished = `${file}.${process.pid}`;
    await mkdir(cacheFolder, { recursive: true });
    await writeFile(unfinished, made);
    await rename(unfinished, file);
    return made;
  });
  underWay.set(file, found);
  const forget = () => underWay.delete(file);
  found.then(forget, forget);
  return found;
}

const WIDTHS = [120, 160, 240, 320, 480, 640, 800, 1000, 1200];

/** One of a piece's photos, at least as wide as it is asked for. */
export function photograph(look: Geometry, index: number, of: number, asked: number) {
  const width = WIDTHS.find((one) => one >= asked) ?? WIDTHS.at(-1)!;
  const job: Job = { look, view: photoView(index, of), width, format: 'jpeg' };
  return kept(nameOf(job, 'jpg'), () => drawn(job));
}

/** The piece turning once round, as a video that plays in a loop. */
export function turntableVideo(look: Geometry) {
  const [width, frames] = [480, 36];
  return kept(nameOf({ look, width, frames }, 'webm'), async () => {
    const turns = Array.from({ length: frames }, (_, frame) => turnedView(frame / frames));
    const images = turns.map((view) => drawn({ look, view, width, format: 'webp' }));
    return webm(await Promise.all(images), { width, height: width, perSecond: 12 });
  });
}

interface Task {
  job: Job;
  done(image: Buffer): void;
  failed(reason: Error): void;
  tried?: boolean;
}
const waiting: Task[] = [];
const idle: ChildProcess[] = [];
const most = Math.min(4, Math.ceil(availableParallelism() / 2));
let hired = 0;

/** Drawing takes a moment, so it runs in workers and the server stays responsive. */
const drawn = (job: Job) =>
  new Promise<Buffer>((done, failed) => {
    waiting.push({ job, done, failed });
    handOut();
  });

function handOut() {
  while (waiting.length) {
    const worker = idle.pop() ?? (hired < most ? hire() : undefined);
    if (!worker) return;
    // The newest request first: it is what somebody looks at right now.
    give(worker, waiting.pop()!);
  }
}

function hire() {
  hired++;
  const worker = fork(path.join(here, 'worker.ts'), {
    execArgv: ['--import', 'tsx'],
    serialization: 'advanced',
  });
  // An idle worker doesn't keep the process alive.
  worker.unref();
  worker.channel?.unref();
  worker.once('exit', () => {
    hired--;
    if (idle.includes(worker)) idle.splice(idle.indexOf(worker), 1);
  });
  return worker;
}

function give(worker: ChildProcess, task: Task) {
  const gone = () => {
    if (task.tried) task.failed(new Error('The drawing stopped in the middle, twice.'));
    else waiting.push({ ...task, tried: true });
    handOut();
  };
  worker.channel?.ref();
  worker.once('exit', gone);
  worker.once('message', ({ image, failure }: { image?: Uint8Array; failure?: string }) => {
    worker.off('exit', gone);
    worker.channel?.unref();
    idle.push(worker);
    if (image) task.done(Buffer.from(image));
    else task.failed(new Error(failure));
    handOut();
  });
  worker.send(task.job, () => undefined);
}
