/** Origins of the sandbox server, and of services that have their own origin in production. */
export interface Origins {
  own: string;
  files: string;
  authoring: string;
}

/** Browsers resolve all names below `localhost` to this machine. Node doesn't. */
const FILE_HOST = 'files.localhost';
const AUTHORING_HOST = 'authoring.localhost';

/**
 * Derives the origins from the address of a request. With `hasFileHost`, the file store and the authoring
 * tool have their own hosts, so browsers restrict their pages as in production.
 */
export function originsAt(address: string, hasFileHost: boolean): Origins {
  const { origin, protocol, port } = new URL(address);
  const at = (host: string) => `${protocol}//${host}${port && `:${port}`}`;
  const [files, authoring] = [at(FILE_HOST), at(AUTHORING_HOST)];
  const own = [files, authoring].includes(origin) ? at('localhost') : origin;
  return hasFileHost ? { own, files, authoring } : { own, files: origin, authoring: origin };
}

/**
 * Stored addresses contain this placeholder for the host and port, which change between runs. Responses
 * contain the real origin.
 */
const ORIGIN = '{origin}';

export const completeAddresses = (text: string, { own, files }: Origins) =>
  text.replaceAll(`${ORIGIN}/files/`, `${files}/files/`).replaceAll(ORIGIN, own);

export const shortenAddresses = (text: string, { own, files }: Origins) =>
  text.replaceAll(files, ORIGIN).replaceAll(own, ORIGIN);
