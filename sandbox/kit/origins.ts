/** Where a page finds the sandbox, and where what has an origin of its own in production. */
export interface Origins {
  own: string;
  files: string;
  authoring: string;
}

/** Browsers find this machine under every name below `localhost`; Node does not. */
const FILE_HOST = 'files.localhost';
const AUTHORING_HOST = 'authoring.localhost';

/**
 * The sandbox's origins, as seen from the address of a request. In a browser the file store and the authoring tool have
 * their own, so that their pages are as foreign to the application as in production.
 */
export function originsAt(address: string, hasFileHost: boolean): Origins {
  const { origin, protocol, port } = new URL(address);
  const at = (host: string) => `${protocol}//${host}${port && `:${port}`}`;
  const [files, authoring] = [at(FILE_HOST), at(AUTHORING_HOST)];
  const own = [files, authoring].includes(origin) ? at('localhost') : origin;
  return hasFileHost ? { own, files, authoring } : { own, files: origin, authoring: origin };
}

/**
 * The world keeps addresses of its own site without their host, since port and host name differ from start to
 * start: `{origin}/files/...`. They are completed in answers and shortened again in what comes back.
 */
const ORIGIN = '{origin}';

export const completeAddresses = (text: string, { own, files }: Origins) =>
  text.replaceAll(`${ORIGIN}/files/`, `${files}/files/`).replaceAll(ORIGIN, own);

export const shortenAddresses = (text: string, { own, files }: Origins) =>
  text.replaceAll(files, ORIGIN).replaceAll(own, ORIGIN);
