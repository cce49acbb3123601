import type { Socket } from 'node:net';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { MiddlewareHandler } from 'hono';

/** Something that goes wrong with the next requests that match. */
export interface Fault {
  /** method and path, `*` for any text: `GET /api/aurora/infos/*`; `JOB training` fails the next job of that kind */
  on: string;
  /** how many requests it meets; 1 when not given */
  times?: number;
  /** milliseconds before the answer */
  delay?: number;
  /** fails with this status, and this body when there is one */
  status?: number;
  body?: unknown;
  /** cuts the connection without an answer */
  drop?: boolean;
  /** does what is asked, and cuts the connection before it has said how that went */
  lose?: boolean;
}

const matches = ({ on }: Fault, request: string) =>
  new RegExp(`^${on.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '.*')}$`, 'i').test(request);

/** Within the answer: what has had none at all, browsers send a second time by themselves. */
const breakOff = (socket: Socket) =>
  new Promise<void>((resolve) => {
    socket.end('HTTP/1.1 200 OK\r\ncontent-length: 1\r\n\r\n', () => {
      socket.destroy();
      resolve();
    });
  });

export class Faults {
  private waiting: Required<Pick<Fault, 'on' | 'times'>>[] = [];

  add(fault: Fault) {
    this.waiting.push({ ...fault, times: fault.times ?? 1 });
  }

  clear() {
    this.waiting = [];
  }

  /** The first fault that waits for such a request; it has then met it. */
  take(request: string): Fault | undefined {
    const fault = this.waiting.find((candidate) => matches(candidate, request));
    if (fault) fault.times -= 1;
    this.waiting = this.waiting.filter(({ times }) => times > 0);
    return fault;
  }

  middleware: MiddlewareHandler<{ Bindings: HttpBindings }> = async (c, next) => {
    const fault = c.req.method === 'OPTIONS' ? undefined : this.take(`${c.req.method} ${c.req.path}`);
    if (fault?.delay) {
      // Reads the body first: it is lost when the client leaves during the delay.
      if (c.req.header('content-type')?.includes('json')) await c.req.text();
      await new Promise((resolve) => setTimeout(resolve, fault.delay));
    }
    if (fault?.drop) {
      c.env.incoming.socket.destroy();
      return RESPONSE_ALREADY_SENT;
    }
    if (fault?.status) return Response.json(fault.body ?? {}, { status: fault.status });
    await next();
    if (fault?.lose) await breakOff(c.env.incoming.socket);
  };
}
