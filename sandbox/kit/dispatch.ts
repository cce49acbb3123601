/*
 * Turns an HTTP request into a call of a route handler, and the handler's result into the
 * response. The route is looked up first; then session, company and person are resolved into one
 * call object, which the access check reads before the handler gets it. A refusal thrown after the
 * lookup becomes a JSON response with its own status. Requests share the world, clock and files of
 * one ground.
 */
import type { Context } from 'hono';
import { type Instance, sameInstance } from '../world/instance';
import type { Person } from '../world/people';
import { closeOverdueAttempts } from '../world/playing';
import { hasRight } from '../world/rights';
import { findSession } from '../world/sessions';
import { updateTraining } from '../world/updateTraining';
import type { World } from '../world/world';
import type { Clock } from './clock';
import type { Access, Call, Family, VisitorCall } from './family';
import type { FileStore } from './fileStore';
import type { Origins } from './origins';
import { nothingFound, Refusal, refuse } from './refusal';
import { createRouter, type FoundRoute } from './router';
import { answerOf, readRequest } from './wire';

interface Ground {
  world: World;
  clock: Clock;
  files: FileStore;
  /** Origins of the stand-in, derived from the address of a request. */
  originsAt(address: string): Origins;
}

type Asked = Pick<VisitorCall, 'query' | 'request'> & { route: FoundRoute; body: unknown; token?: string };

/** Returns the company's id, which stands in the path, the query or the body of a request. */
function instanceIdOf({ route, query, body }: Asked): string | undefined {
  const field = (body as { customerId?: string }).customerId;
  // The path wins over the query, and the query over the body, so a `customerId` in the body
  // counts only if the other two have none.
  return route.params.customerId ?? query.get('customerId') ?? field;
}

function createCall(ground: Ground, asked: Asked): VisitorCall {
  const { instances } = ground.world;
  const session = findSession(ground.world, asked.token, ground.clock.now());
  const id = instanceIdOf(asked) ?? session?.customer_id;
  const instance = instances.find(({ customer_id }) => sameInstance(customer_id, id));
  // With a session of another company, `person` stays undefined while `session` is set, which
  // `checkAccess` answers with 403 instead of 401.
  const isAtHome = session?.customer_id === instance?.customer_id;
  return {
    ...ground,
    query: asked.query,
    request: asked.request,
    session,
    person: isAtHome ? instance?.people.find(({ user_id }) => user_id === session?.user_id) : undefined,
    // As a getter, this ends the request only when something reads it, so visitors' handlers that
    // need no company also work without one.
    get instance() {
      if (!instance) throw nothingFound();
      return instance;
    },
    param: (name) => asked.route.params[name] ?? '',
    body: <Fields>() => asked.body as Fields,
  };
}

export function checkRight(access: Access, instance: Instance, person: Person) {
  // One right from the list is enough, and an empty list admits nobody. Without a list, only
  // `administrators` requires `profile_adm_id` 1.
  const mayAsk = Array.isArray(access)
    ? access.some((right) => hasRight(instance, person, right))
    : access !== 'administrators' || person.profile_adm_id === 1;
  if (!mayAsk) throw refuse(403, 'Você não tem permissão para esta ação.');
}

function checkAccess({ access }: FoundRoute, call: VisitorCall) {
  const { person, session } = call;
  if (access === 'visitors') return;
  if (!session) throw refuse(401, 'Sua sessão expirou. Entre novamente.');
  if (!person) throw refuse(403, 'Esta sessão é de outra instância.');
  checkRight(access, call.instance, person);
}

/** Finds the handler of a request, checks whether the person may make the request, and sends the response. */
export function createDispatcher(ground: Ground, families: Family[]) {
  const findRoute = createRouter(families);

  return async (c: Context): Promise<Response> => {
    const origins = ground.originsAt(c.req.url);
    const { pathname, query, readBody } = readRequest(c, origins);
    const route = findRoute(c.req.method, pathname);
    if (!route) return c.json({ message: `The sandbox does not know ${c.req.method} ${pathname}` }, 501);

    try {
      const token = c.req.header('authorization')?.replace(/^Bearer /i, '');
      const call = createCall(ground, { route, query, token, body: await readBody(), request: c.req.raw });
      checkAccess(route, call);
      if (call.person) {
        const { world, instance } = call;
        const now = ground.clock.now();
        // Both updates run before the handler, so that it sees the state as of `now`. Reading
        // `instance` can't throw here, because a person is only ever found in an existing company.
        closeOverdueAttempts({ world, instance, now });
        updateTraining(world, instance, now);
      }
      // Without `await`, the rejection of an asynchronous handler would bypass the `catch` below.
      return answerOf(await route.handle(call as Call), origins);
    } catch (failure) {
      if (failure instanceof Refusal) return Response.json(failure.body, { status: failure.status });
      throw failure;
    }
  };
}
