import { appConfig } from '~/core/config';

/** Checks the period in which an address is valid, such as "1700000000000_1700000120000". */
export function validateHash(hash = '', now = Date.now()): boolean {
  const [created, expires, ...more] = hash.split('_').map((part) => Number.parseInt(part, 10));
  if (created === undefined || expires === undefined || more.length > 0) return false;
  return created <= now && now <= expires;
}

/** Id of the company to which a course belongs: the folder above `cursos`. */
export const getCustomerId = (address: string): string | undefined => address.match(/([\w-]+)\/cursos/)?.[1];

const REFUSED = 'Não autorizado.';
const PATIENCE_MS = 15_000;

/**
 * Asks the platform whether the learner may open courses of this company. Throws if the platform doesn't
 * respond.
 */
export async function isAuthorized(customerId: string, token: string): Promise<boolean> {
  const response = await fetch(
    `${appConfig().application.BASE_API_URL}/${customerId}/activities/scorm/authorize`,
    {
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
      signal: AbortSignal.timeout(PATIENCE_MS),
    },
  );
  if (!response.ok) return false;
  const reply = (await response.json()) as { message?: string } | null;
  return reply?.message !== REFUSED;
}
