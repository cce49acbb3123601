import type { TrackLayer } from '~/core/trackMap/layers';
import { trackLinksOf } from '~/core/trackMap/linkedTracks';
import { parseStoredMap } from '~/core/trackMap/storedMap';
import { filesOf } from './mapFiles';

/** The tracks that a map links to, as JSON text for the track's record; null if there are none. */
export function linksOf(layers: TrackLayer[]): string | null {
  const links = trackLinksOf(layers).map(({ competitionId = '', trackId }) => ({ competitionId, trackId }));
  return links.length ? JSON.stringify(links) : null;
}

/** The tracks that the map in an uploaded package links to. */
export async function linksIn(archive: File): Promise<string | null> {
  const read = await filesOf(archive);
  const map = parseStoredMap((await (await read('data.js'))?.text()) ?? '');
  return map.is === 'map' ? linksOf(map.layers) : null;
}
