import type { Instance } from '../world/instance';
import type { Person } from '../world/people';
import type { Right } from '../world/permissions';
import type { Session } from '../world/sessions';
import type { World } from '../world/world';
import type { Clock } from './clock';
import type { FileStore } from './fileStore';

/** A request as handlers receive it. */
export interface VisitorCall {
  world: World;
  /** Company of the request. Ends the request with "not found" if there is none. */
  instance: Instance;
  /** The signed-in person; undefined if the session belongs to another company. */
  person?: Person;
  session?: Session;
  files: FileStore;
  clock: Clock;
  /** Value of a named part of the address, such as `:customerId`. */
  param(name: string): string;
  /**
   * Parameters of the address. The sandbox server's own origin is replaced by `{origin}`, as in the result of
   * `body`.
   */
  query: URLSearchParams;
  /** Fields of a JSON or form body; an empty object if there is none. */
  body<Fields>(): Fields;
  /** The original request, for bodies that are neither JSON nor forms. */
  request: Request;
}

export interface Call extends VisitorCall {
  person: Person;
  session: Session;
}

/**
 * Returned values are sent as JSON with status 200, `undefined` as 204, `Created` as 201 and a `Response`
 * unchanged. A thrown `Refusal` ends the request.
 */
type Handler<Asked> = (call: Asked) => unknown;

/** Handlers keyed by method and address, such as `GET /api/:customerId/skills`. */
type Routes<Asked> = Record<string, Handler<Asked>>;

/** The requests of a resource, grouped by who may make them. */
export interface Family {
  /** Open to everybody. The response never has status 401. */
  visitors?: Routes<VisitorCall>;
  /** Open to all signed-in people of the company. */
  people?: Routes<Call>;
  /** Open to all administrators of the company. */
  administrators?: Routes<Call>;
  /**
   * Open to administrators with a right, keyed by this right. Requests that several rights allow are listed
   * under each.
   */
  editors?: Partial<Record<Right, Routes<Call>>>;
}

/**
 * Who may make a request: a key of `Family`, such as `people`, or a list of rights of which administrators
 * need one.
 */
export type Access = Exclude<keyof Family, 'editors'> | Right[];

/** A response with status 201. */
export class Created {
  constructor(readonly body: unknown = {}) {}
}
