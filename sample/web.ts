/*
 * Answers requests from a folder of built files. serveWeb turns the URL path into a name below
 * root, and fileAt gives that file's bytes, content type and hash out of a map of promises in
 * memory. A path without a file gets index.html if the client accepts HTML and the path has no
 * extension. On false no reply has been sent, so the caller must answer.
 */
import type { FastifyReply, FastifyRequest } from 'fastify';
import { createHash } from 'node:crypto';
import { readFile, stat } from 'node:fs/promises';
import path from 'node:path';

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

interface WebFile {
  data: Buffer;
  type: string;
  tag: string;
}

/** Shared by all shops of this process; a new build has new times, so it is read anew. */
const files = new Map<string, Promise<WebFile>>();

async function fileAt(name: string): Promise<WebFile | null> {
  const about = await stat(name).catch(() => null);
  if (!about?.isFile()) return null;
  // Time and size are part of the key, so a rewritten file misses the cache and is read again.
  const key = `${name} ${about.mtimeMs} ${about.size}`;
  if (!files.has(key)) {
    const read = readFile(name).then((data) => ({
      data,
      type: TYPES[path.extname(name)] ?? 'application/octet-stream',
      tag: createHash('sha1').update(data).digest('hex'),
    }));
    // The promise is stored before the read ends, so simultaneous requests share one read. A
    // failed read removes its entry, and the next request tries again.
    files.set(key, read);
    read.catch(() => files.delete(key));
  }
  return files.get(key)!;
}

/** Serves the browser build. Returns false if there is no such file. */
export async function serveWeb(root: string, request: FastifyRequest, reply: FastifyReply) {
  const asked = decodeURIComponent(new URL(request.url, 'http://shop').pathname);
  const name = path.join(root, asked);
  // The prefix ends in a separator: with root /srv/web, /srv/web-old/a.js is refused.
  const inside = name.startsWith(path.join(root, path.sep));
  let file = inside && !asked.endsWith('/') ? await fileAt(name) : null;
  // Every screen of the app is served by index.html.
  const isPage = request.headers.accept?.includes('text/html') && !path.extname(asked);
  if (!file && (isPage || asked === '/')) file = await fileAt(path.join(root, 'index.html'));
  if (!file) return false;

  // A name with 20 or more hex digits before a dot may be cached for a year; others are
  // revalidated by their etag.
  const hashed = /[.-][\da-f]{20,}\./.test(asked);
  const etag = `"${file.tag}"`;
  void reply.headers({
    etag,
    'content-type': file.type,
    'cache-control': hashed ? 'public, max-age=31536000, immutable' : 'no-cache',
  });
  if (request.headers['if-none-match'] === etag) return reply.code(304).send();
  return reply.send(file.data);
}
