import { readAddress } from '~/core/addresses/addresses';

const PACKAGE_FOLDER = 'scormpackage/';

/**
 * Folder of the course's package: `PACKAGE_FOLDER` next to this page, or `manifestPath` for a course that is
 * stored on the device.
 */
export function packageFolder(manifestPath = PACKAGE_FOLDER): URL {
  const folder = readAddress(manifestPath);
  const page = new URL(window.location.href);
  if (folder?.protocol !== page.protocol || folder.host !== page.host)
    throw new Error('The package does not lie beside this page.');
  return folder;
}

/** Address of the course's first page, from its manifest. */
export async function getLauncherFromManifest(folder: URL): Promise<string> {
  const response = await fetch(new URL('imsmanifest.xml', folder));
  if (!response.ok) throw new Error(`Erro ao carregar manifest: ${response.status}`);
  const manifest = new DOMParser().parseFromString(await response.text(), 'application/xml');
  const [resource] = manifest.getElementsByTagName('resource');
  const href = resource?.getAttribute('href');
  if (!href) throw new Error('Erro ao carregar manifest: desconhecido');
  const launcher = new URL(href, folder);
  if (launcher.protocol !== folder.protocol) throw new Error('The manifest names no page.');
  return launcher.href;
}
