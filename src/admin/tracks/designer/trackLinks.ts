import type { TrackLayer } from '~/core/trackMap/layers';
import { trackLinksOf } from '~/core/trackMap/linkedTracks';
import { parseStoredMap } from '~/core/trackMap/storedMap';
import { filesOf } from './mapFiles';

/** The tracks that a map leads to, as they are kept with the track; nothing where it leads to none. */
export function linksOf(layers: TrackLayer[]): string | null {
  const links = trackLinksOf(layers).map(({ competitionId = '', trackId }) => ({ competitionId, trackId }));
  return links.length ? JSON.stringify(links) : null;
}

/** The same of a package that was chosen as a file. */
export async function linksIn(archive: File): Promise<string | null> {
  const read = await filesOf(archive);
  const map = parseStoredMap((await (await read('data.js'))?.text()) ?? '');
  return map.is === 'map' ? linksOf(map.layers) : null;
}
