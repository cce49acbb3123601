/*
 * Turns the handler tables of several families into a function that finds the route for a method
 * and a path. While it is built, routes are sorted, checked for duplicates and grouped by method
 * and number of segments. A lookup searches one such group and returns the first match with its
 * parameters, so the sort order decides which of two fitting routes wins.
 */
import type { Right } from '../world/permissions';
import type { Access, Call, Family } from './family';

interface Route {
  access: Access;
  method: string;
  segments: string[];
  handle: (call: Call) => unknown;
}

export interface FoundRoute extends Route {
  params: Record<string, string>;
}

const isParam = (segment: string) => segment.startsWith(':');
/**
 * The path starts with a slash, so the empty text before it is dropped. `/users/` gives `users`
 * and an empty word, which is why a slash at the end changes the length and finds no route for
 * `/users`.
 */
const segmentsOf = (path: string) => path.split('/').slice(1);

/**
 * Sorts addresses with fixed words before those with parameters, so that `/users/new` isn't mistaken for
 * `/users/:userId`.
 */
const rank = ({ segments }: Route) => segments.map((segment) => (isParam(segment) ? 1 : 0)).join('');
/**
 * Parameter names don't count: `GET /users/:id` and `GET /users/:userId` both become `GET/users/:`
 * and therefore collide.
 */
const shape = ({ method, segments }: Route) =>
  [method, ...segments.map((segment) => (isParam(segment) ? ':' : segment))].join('/');

const readTable = (access: Access, routes: object): Route[] =>
  Object.entries(routes as Record<string, Route['handle']>).map(([address, handle]) => {
    const [method = '', path = ''] = address.split(' ');
    return { access, method, segments: segmentsOf(path), handle };
  });

const readFamily = ({ editors = {}, ...groups }: Family): Route[] => [
  ...Object.entries(groups).flatMap(([access, routes]) => readTable(access as keyof typeof groups, routes)),
  ...Object.entries(editors).flatMap(([right, routes]) => readTable([right as Right], routes)),
];

function matchSegments(pattern: string[], words: string[]): Record<string, string> | undefined {
  const params: Record<string, string> = {};
  for (const [index, segment] of pattern.entries()) {
    const word = words[index] ?? '';
    // An empty word never fills a parameter. It falls through to the comparison, fails there and
    // rejects the route.
    if (isParam(segment) && word) params[segment.slice(1)] = word;
    else if (segment !== word) return;
  }
  return params;
}

/** Merges a request that several rights allow into a single route. */
function joinRights(route: Route, other: Route): boolean {
  // Only lists of rights can be joined, and only for the very same function.
  const isOne = route.handle === other.handle && Array.isArray(route.access) && Array.isArray(other.access);
  if (isOne) route.access = [...(route.access as Right[]), ...(other.access as Right[])];
  return isOne;
}

/**
 * Finds the handler of a request. Letter case and a slash at the end must match exactly, as in the real
 * services.
 */
export function createRouter(families: Family[]) {
  const byLength = new Map<string, Route[]>();
  const taken = new Map<string, Route>();
  for (const route of families.flatMap(readFamily).sort((a, b) => rank(a).localeCompare(rank(b)))) {
    const same = taken.get(shape(route));
    if (same && joinRights(same, route)) continue;
    if (same) throw new Error(`Two handlers for ${shape(route)}`);
    taken.set(shape(route), route);
    const key = `${route.method} ${route.segments.length}`;
    byLength.set(key, [...(byLength.get(key) ?? []), route]);
  }

  return (method: string, path: string): FoundRoute | undefined => {
    // Decoding comes after splitting, so that an encoded slash stays inside its word.
    const words = segmentsOf(path).map(decodeURIComponent);
    for (const route of byLength.get(`${method} ${words.length}`) ?? []) {
      const params = matchSegments(route.segments, words);
      if (params) return { ...route, params };
    }
  };
}
