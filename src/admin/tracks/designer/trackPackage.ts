import { fetchBlob } from '~/core/files/remoteFiles';
import { saveFile } from '~/core/files/saveFile';
import { nameOrigins } from '~/core/trackMap/applicationOrigins';
import { findLayer, type TrackLayer } from '~/core/trackMap/layers';

/** Address of the page that draws maps. */
export const MAP_PAGE = '/trackEditor/track/';

const NAME = 'trilha.zip';
const TYPE = 'application/x-zip-compressed';

/**
 * Changes the addresses of scripts and style sheets, so that browsers don't use cached files of an older map.
 */
const renewFiles = (page: string) =>
  page.replace(/(src|href)="([\w-]+\.(?:js|css))"/g, `$1="$2?_=${Date.now()}"`);

/** The script in which a map is stored. */
export const scriptOf = (layers: TrackLayer[]) => `var data = { "layers": ${JSON.stringify(layers)} }`;

/** Packs a map together with the page that draws it. */
async function buildTrackPackage(layers: TrackLayer[]): Promise<Blob> {
  const { BlobReader, BlobWriter, TextReader, ZipWriter } = await import('@zip.js/zip.js');
  const [page, styles, script] = await Promise.all(
    ['index.html', 'style.css', 'track.js'].map((name) => fetchBlob(MAP_PAGE + name)),
  );
  const archive = new ZipWriter(new BlobWriter(TYPE));
  await archive.add('data.js', new TextReader(scriptOf(layers)));
  const { customCss = '' } = findLayer(layers, 'trackConfig')?.attr ?? {};
  await archive.add('custom-track.css', new TextReader(customCss));
  await archive.add('index.html', new TextReader(renewFiles(nameOrigins(await page!.text()))));
  await archive.add('style.css', new BlobReader(styles!));
  await archive.add('track.js', new BlobReader(script!));
  return archive.close();
}

export const buildTrackPackageFile = async (layers: TrackLayer[]) =>
  new File([await buildTrackPackage(layers)], NAME, { type: TYPE });

export const downloadTrackPackage = async (layers: TrackLayer[]) =>
  saveFile(await buildTrackPackage(layers), NAME);
