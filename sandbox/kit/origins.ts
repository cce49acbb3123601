/** Where a page finds the sandbox, and where its file store. */
export interface Origins {
  own: string;
  files: string;
}

/** Browsers find this machine under every name below `localhost`; Node does not. */
const FILE_HOST = 'files.localhost';

/**
 * The origins for whoever asked at this address. In a browser the file store has one of its own, as in production, so
 * that what comes from there is as foreign to the application as it will be.
 */
export function originsAt(address: string, hasFileHost: boolean): Origins {
  const { origin, protocol, port } = new URL(address);
  const at = (host: string) => `${protocol}//${host}${port && `:${port}`}`;
  const files = at(FILE_HOST);
  return { own: origin === files ? at('localhost') : origin, files: hasFileHost ? files : origin };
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
