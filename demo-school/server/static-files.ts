import type { IncomingMessage, ServerResponse } from 'node:http';
import { readFile, stat } from 'node:fs/promises';
import { extname, join, resolve, sep } from 'node:path';
import { promisify } from 'node:util';
import { brotliCompress, constants, gzip } from 'node:zlib';
import { sendText } from './http.ts';

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.mp3': 'audio/mpeg',
  '.png': 'image/png',
  '.svg': 'image/svg+xml',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json',
  '.woff2': 'font/woff2',
};

const compressible = new Set(['.css', '.html', '.js', '.json', '.svg', '.txt', '.wasm', '.webmanifest']);

/** File names that carry a hash of the content, which may be kept for ever. */
const HASHED = /-[A-Z0-9]{8}\.\w+$/;

const compress = {
  br: (content: Buffer) => promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } }),
  gzip: (content: Buffer) => promisify(gzip)(content),
};

type Encoding = keyof typeof compress;

/** Shared by all servers, since each journey opens one of its own for the same files. */
const compressed = new Map<string, Promise<Buffer>>();

/** Delivers the files of a folder, as a web server would. */
export class StaticFiles {
  private readonly _root: string;

  constructor(folder: string) {
    this._root = resolve(folder);
  }

  async send(request: IncomingMessage, response: ServerResponse, pathname: string): Promise<void> {
    const file = this._fileOf(pathname);
    const info = file === null ? null : await stat(file).catch(() => null);
    if (!file || !info?.isFile()) {
      sendText(response, 404, 'There is no such file.');
      return;
    }
    const extension = extname(file);
    const encoding = compressible.has(extension) ? acceptedEncoding(request) : null;
    const content = await (encoding ? this._compress(file, info.mtimeMs, encoding) : readFile(file));
    const isPage = extension === '.html';
    response.writeHead(200, {
      'Content-Type': types[extension] ?? 'application/octet-stream',
      'Content-Length': content.length,
      'Cache-Control': isPage ? 'no-store' : HASHED.test(file) ? 'public, max-age=31536000, immutable' : 'no-cache',
      Vary: 'Accept-Encoding',
      ...(encoding && { 'Content-Encoding': encoding }),
    });
    response.end(request.method === 'HEAD' ? undefined : content);
  }

  /** The file that an address names, or null when it leads out of the folder. */
  private _fileOf(pathname: string): string | null {
    try {
      const file = join(this._root, decodeURIComponent(pathname === '/' ? '/index.html' : pathname));
      return file.startsWith(this._root + sep) && !file.includes('\0') ? file : null;
    } catch {
      return null;
    }
  }

  private _compress(file: string, changed: number, encoding: Encoding): Promise<Buffer> {
    const key = `${encoding} ${changed} ${file}`;
    const content = compressed.get(key) ?? readFile(file).then(compress[encoding]);
    compressed.set(key, content);
    return content;
  }
}

function acceptedEncoding(request: IncomingMessage): Encoding | null {
  const accepted = String(request.headers['accept-encoding'] ?? '').split(/[\s,;]+/);
  return (['br', 'gzip'] as const).find((encoding) => accepted.includes(encoding)) ?? null;
}
