import type { FastifyReply, FastifyRequest } from 'fastify';
import { createHash } from 'node:crypto';
import { mkdir, readFile, rename, stat, writeFile } from 'node:fs/promises';
import path from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.mjs': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
  '.wav': 'audio/wav',
};
const PACKABLE = /^(text|application\/(json|wasm)|image\/svg|font\/ttf)/;
const packers = {
  br: (data: Buffer) =>
    promisify(brotliCompress)(data, { params: { [constants.BROTLI_PARAM_QUALITY]: 9 } }),
  gzip: (data: Buffer) => promisify(gzip)(data, { level: 9 }),
};

interface WebFile {
  data: Buffer;
  type: string;
  tag: string;
  packed: Partial<Record<keyof typeof packers, Promise<Buffer>>>;
}

/** Shared by all shops of this process; a new build has new times, so it is read anew. */
const files = new Map<string, Promise<WebFile>>();
const packedFiles = path.resolve('.cache/web');

async function fileAt(name: string): Promise<WebFile | null> {
  const about = await stat(name).catch(() => null);
  if (!about?.isFile()) return null;
  const key = `${name} ${about.mtimeMs} ${about.size}`;
  if (!files.has(key)) {
    const read = readFile(name).then((data) => ({
      data,
      type: TYPES[path.extname(name)] ?? 'application/octet-stream',
      tag: createHash('sha1').update(data).digest('hex'),
      packed: {},
    }));
    files.set(key, read);
    read.catch(() => files.delete(key));
  }
  return files.get(key)!;
}

/** A compressed file is cached on disk, since compressing a large script takes longer than a test's start. */
async function pack({ data, tag }: WebFile, how: keyof typeof packers) {
  const kept = path.join(packedFiles, `${tag}.${how}`);
  const found = await readFile(kept).catch(() => null);
  if (found) return found;
  const packed = await packers[how](data);
  const unfinished = `${kept}.${process.pid}`;
  await mkdir(packedFiles, { recursive: true });
  await writeFile(unfinished, packed);
  await rename(unfinished, kept);
  return packed;
}

/** Serves the browser build; false when there is nothing to serve here. */
export async function serveWeb(root: string, request: FastifyRequest, reply: FastifyReply) {
  const asked = decodeURIComponent(new URL(request.url, 'http://shop').pathname);
  const name = path.join(root, asked);
  const inside = name.startsWith(path.join(root, path.sep));
  let file = inside && !asked.endsWith('/') ? await fileAt(name) : null;
  // Every screen of the app is served by index.html.
  const isPage = request.headers.accept?.includes('text/html') && !path.extname(asked);
  if (!file && (isPage || asked === '/')) file = await fileAt(path.join(root, 'index.html'));
  if (!file) return false;

  const hashed = /[.-][\da-f]{20,}\./.test(asked);
  const etag = `"${file.tag}"`;
  void reply.headers({
    etag,
    'content-type': file.type,
    'cache-control': hashed ? 'public, max-age=31536000, immutable' : 'no-cache',
    vary: 'accept-encoding',
  });
  if (request.headers['if-none-match'] === etag) return reply.code(304).send();

  const accepted = String(request.headers['accept-encoding'] ?? '');
  const how = (['br', 'gzip'] as const).find((one) => accepted.includes(one));
  if (!how || !PACKABLE.test(file.type)) return reply.send(file.data);
  return reply.header('content-encoding', how).send(await (file.packed[how] ??= pack(file, how)));
}
