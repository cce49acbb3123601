import type { Socket } from 'node:net';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { MiddlewareHandler } from 'hono';

/** A fault that the next matching requests run into. */
export interface Fault {
  /**
   * Method and path with `*` for any text, such as `GET /api/aurora/infos/*`. `JOB training` fails the next
   * job of this kind.
   */
  on: string;
  /** Number of requests that fail; 1 by default. */
  times?: number;
  /** Milliseconds by which the response is delayed. */
  delay?: number;
  /** Sends a response with this status and body. */
  status?: number;
  body?: unknown;
  /** Closes the connection without a response. */
  drop?: boolean;
  /** Carries out the request, then closes the connection before the response is complete. */
  lose?: boolean;
  /** The request waits for `released`; `end` is called once the response is sent or the client has left. */
  held?: { released: Promise<void>; end: () => void };
}

const matches = ({ on }: Fault, request: string) =>
  new RegExp(`^${on.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replaceAll('*', '.*')}$`, 'i').test(request);

/**
 * Closes the connection in the middle of the response, because browsers repeat requests that got no response
 * at all.
 */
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

  /** Holds the next matching request back until `release`, which resolves once the response is sent. */
  hold(on: string, outcome: Pick<Fault, 'status' | 'body'> = {}) {
    let letGo = () => {};
    let end = () => {};
    const released = new Promise<void>((resolve) => {
      letGo = resolve;
    });
    const sent = new Promise<void>((resolve) => {
      end = resolve;
    });
    this.add({ ...outcome, on, held: { released, end } });
    return {
      release() {
        letGo();
        return sent;
      },
    };
  }

  clear() {
    this.waiting = [];
  }

  /** Finds the first fault for a request and counts it as used. */
  take(request: string): Fault | undefined {
    const fault = this.waiting.find((candidate) => matches(candidate, request));
    if (fault) fault.times -= 1;
    this.waiting = this.waiting.filter(({ times }) => times > 0);
    return fault;
  }

  middleware: MiddlewareHandler<{ Bindings: HttpBindings }> = async (c, next) => {
    const fault = c.req.method === 'OPTIONS' ? undefined : this.take(`${c.req.method} ${c.req.path}`);
    if (fault?.held) c.env.outgoing.once('close', fault.held.end);
    if (fault?.delay || fault?.held) {
      // Read the body before the delay. If the client leaves during the delay, the body is lost.
      if (c.req.header('content-type')?.includes('json')) await c.req.text();
      await new Promise((resolve) => setTimeout(resolve, fault.delay));
      await fault.held?.released;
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
