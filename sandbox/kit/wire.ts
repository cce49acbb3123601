import { mapValues } from 'es-toolkit';
import type { Context } from 'hono';
import { Created } from './family';
import { refuse } from './refusal';

/**
 * The world keeps addresses of its own site without their host, since port and host name differ from start to
 * start: `{origin}/files/...`. They are completed in answers and shortened again in what comes back.
 */
const ORIGIN = '{origin}';

/** Query and body of a request, addresses shortened. */
export function readRequest(c: Context) {
  const { origin, pathname, searchParams } = new URL(c.req.url);
  const shorten = (text: string) => text.replaceAll(origin, ORIGIN);
  const query = new URLSearchParams([...searchParams].map(([name, value]) => [name, shorten(value)]));
  return { origin, pathname, query, readBody: () => readBody(c, shorten) };
}

async function readBody(c: Context, shorten: (text: string) => string): Promise<unknown> {
  const type = c.req.header('content-type') ?? '';
  if (type.includes('form')) {
    const fields = await c.req.parseBody({ all: true });
    return mapValues(fields, (value) => (typeof value === 'string' ? shorten(value) : value));
  }
  if (!type.includes('json')) return {};
  const text = await c.req.text();
  if (!text) return {};
  try {
    return JSON.parse(shorten(text));
  } catch {
    throw refuse(400, 'The body is not JSON.');
  }
}

function json(body: unknown, status: number, origin: string) {
  const text = JSON.stringify(body).replaceAll(ORIGIN, origin);
  return new Response(text, { status, headers: { 'content-type': 'application/json; charset=utf-8' } });
}

/** The answer for what a handler returned, addresses completed. */
export function answerOf(value: unknown, origin: string): Response {
  if (value instanceof Response) return value;
  if (value instanceof Created) return json(value.body, 201, origin);
  return value === undefined ? new Response(null, { status: 204 }) : json(value, 200, origin);
}
