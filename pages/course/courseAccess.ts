import { appConfig } from '~/core/config';

/** "1700000000000_1700000120000": from when until when the address may be opened. */
export function validateHash(hash = '', now = Date.now()): boolean {
  const [created, expires, ...more] = hash.split('_').map((part) => Number.parseInt(part, 10));
  if (created === undefined || expires === undefined || more.length > 0) return false;
  return created <= now && now <= expires;
}

/** The company whose course it is: its folder stands before that of the courses. */
export const getCustomerId = (address: string): string | undefined => address.match(/([\w-]+)\/cursos/)?.[1];

const REFUSED = 'Não autorizado.';
const PATIENCE_MS = 15_000;

/** Asks the platform whether the learner may open courses of this company; fails when it does not answer in time. */
export async function isAuthorized(customerId: string, token: string): Promise<boolean> {
  const response = await fetch(
    `${appConfig().application.BASE_API_URL}/${customerId}/activities/scorm/authorize`,
    {
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
      signal: AbortSignal.timeout(PATIENCE_MS),
    },
  );
  if (!response.ok) return false;
  const answer = (await response.json()) as { message?: string } | null;
  return answer?.message !== REFUSED;
}
