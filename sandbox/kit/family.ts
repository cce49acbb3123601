import type { Instance } from '../world/instance';
import type { Person } from '../world/people';
import type { Right } from '../world/permissions';
import type { Session } from '../world/sessions';
import type { World } from '../world/world';
import type { Clock } from './clock';
import type { FileStore } from './fileStore';

/** One request, as its handler sees it. */
export interface VisitorCall {
  world: World;
  /** the instance that the address, the query or the form names; ends the request when there is none */
  instance: Instance;
  /** the signed-in person, if the session belongs to this instance */
  person?: Person;
  session?: Session;
  files: FileStore;
  clock: Clock;
  /** a part of the address that the route names with a colon */
  param(name: string): string;
  /** like the body, with addresses of the sandbox itself shortened to `{origin}/...` */
  query: URLSearchParams;
  /** fields of the JSON or form body; an empty record when there is none */
  body<Fields>(): Fields;
  /** the request itself, for bodies that are neither JSON nor a form */
  request: Request;
}

export interface Call extends VisitorCall {
  person: Person;
  session: Session;
}

/**
 * What a handler returns is the answer: a value goes out as JSON with status 200, nothing gives a 204, `Created`
 * a 201, and a `Response` goes out as it is. A thrown `Refusal` ends the request.
 */
type Handler<Asked> = (call: Asked) => unknown;

/** Handlers by method and address, such as `GET /api/:customerId/skills`. Letter case does not matter. */
type Routes<Asked> = Record<string, Handler<Asked>>;

/** The requests around one resource, by who may make them. */
export interface Family {
  /** open to all, signed in or not; never answers 401 */
  visitors?: Routes<VisitorCall>;
  /** open to all signed-in people of the instance */
  people?: Routes<Call>;
  /** the instance's administrators, whatever else they may do */
  administrators?: Routes<Call>;
  /** the administrators with the right that a table is named after; what several rights allow stands in the table of each */
  editors?: Partial<Record<Right, Routes<Call>>>;
}

/** Who may make a request: one of the groups above, or those who have one of these rights. */
export type Access = Exclude<keyof Family, 'editors'> | Right[];

/** An answer with status 201. */
export class Created {
  constructor(readonly body: unknown = {}) {}
}
