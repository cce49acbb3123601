import type { Handler } from 'hono';
import type { FileStore, StoredFile } from './kit/fileStore';

const ids = `<RequestId>${'0'.repeat(16)}</RequestId><HostId>${'0'.repeat(76)}</HostId>`;

/** Sent for missing files. Clients recognise it by its size of 243 bytes. */
export const MISSING_FILE: StoredFile = {
  type: 'application/xml',
  bytes: Buffer.from(
    `<?xml version="1.0" encoding="UTF-8"?>\n<Error><Code>AccessDenied</Code><Message>Access Denied</Message>${ids}</Error>`,
  ),
};

/** Video players request parts of a file when people jump to another position. */
function partOf(bytes: Uint8Array, range: string | undefined) {
  const [, from, to] = range?.match(/^bytes=(\d+)-(\d*)$/) ?? [];
  if (from === undefined) return;
  const start = Number(from);
  const end = Math.min(to ? Number(to) : bytes.length - 1, bytes.length - 1);
  return start <= end ? { start, end } : undefined;
}

export const servedFiles =
  (files: FileStore): Handler =>
  (c) => {
    // Refuses to serve service workers, because an uploaded one could answer requests for all files of the
    // store.
    if (c.req.header('service-worker')) return c.text('', 403);
    const file = files.read(decodeURIComponent(c.req.path.replace(/^\/files\//, '')));
    const { type, bytes } = file ?? MISSING_FILE;
    const headers = {
      'content-type': type,
      // Without this header, browsers run files of any type as scripts.
      'x-content-type-options': 'nosniff',
      'accept-ranges': 'bytes',
      'cache-control': 'no-cache',
    };
    const part = file && partOf(bytes, c.req.header('range'));
    if (!part) return new Response(bytes as BodyInit, { status: file ? 200 : 403, headers });
    return new Response(bytes.subarray(part.start, part.end + 1) as BodyInit, {
      status: 206,
      headers: { ...headers, 'content-range': `bytes ${part.start}-${part.end}/${bytes.length}` },
    });
  };
