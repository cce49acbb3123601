import { mapValues } from 'es-toolkit';
import type { Context } from 'hono';
import { Created } from './family';
import { completeAddresses, type Origins, shortenAddresses } from './origins';
import { refuse } from './refusal';

/** Reads the query and body of a request, and shortens addresses of the stand-in to `{origin}`. */
export function readRequest(c: Context, origins: Origins) {
  const { pathname, searchParams } = new URL(c.req.url);
  const shorten = (text: string) => shortenAddresses(text, origins);
  const query = new URLSearchParams([...searchParams].map(([name, value]) => [name, shorten(value)]));
  return { pathname, query, readBody: () => readBody(c, shorten) };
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

function json(body: unknown, status: number, origins: Origins) {
  const text = completeAddresses(JSON.stringify(body), origins);
  return new Response(text, { status, headers: { 'content-type': 'application/json; charset=utf-8' } });
}

/** Turns the value that a handler returned into a response, with the real origin in place of `{origin}`. */
export function answerOf(value: unknown, origins: Origins): Response {
  if (value instanceof Response) return value;
  if (value instanceof Created) return json(value.body, 201, origins);
  return value === undefined ? new Response(null, { status: 204 }) : json(value, 200, origins);
}
