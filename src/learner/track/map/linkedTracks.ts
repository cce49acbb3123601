import { sameId } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import type { PinAction, TrackLayer } from '~/core/trackMap/layers';
import type { LinkedTrack } from '~/core/trackMap/linkedTracks';
import { trackLinksOf } from '~/core/trackMap/linkedTracks';
import { readStoredMap, shownMapFolder } from '~/core/trackMap/storedMap';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { loadTrackStatusAsync, loadTrackStatusV2Async, type TrackStatus } from '~/core/tracks/trackRecords';
import { selectTranslate } from '~/core/translation/translate';

/** Number of levels to which links are followed, because maps may link to each other. */
const LEVELS = 5;
/** Number of links up to which `combineRows` follows them to all levels. */
const MOST_LINKS = 10_000;

const mean = (values: number[]) =>
  values.length ? values.reduce((sum, value) => sum + value, 0) / values.length : 0;

/** Modules that were started or missed do not count as done. */
const UNDONE = ['nao_iniciado', 'em_andamento', 'nao_realizado'];

type Link = Pick<PinAction, 'trackId' | 'competitionId'>;
export type Share = { trackId: string | number; percentage: number };

export interface Sources {
  tracks: CompetitionTrack[];
  /** Loads the links on the map of another track. */
  linksOf: (trackId: string) => Promise<Link[]>;
  /** Loads the states of the modules of a track in another environment. */
  statesOf: (link: Link) => Promise<(string | null)[]>;
}

/**
 * Calculates the progress in each linked track, in percent: the mean of its modules and of the tracks that
 * its own map links to. Each map is loaded only once.
 */
export async function followLinks(links: Link[], { tracks, linksOf, statesOf }: Sources): Promise<Share[]> {
  const maps = new Map<string, Promise<Link[]>>();
  const shares = new Map<string, Promise<number>>();
  const once = <Value>(kept: Map<string, Promise<Value>>, key: string, load: () => Promise<Value>) => {
    if (!kept.has(key)) kept.set(key, load());
    return kept.get(key)!;
  };

  async function modulesOf(link: Link): Promise<number[]> {
    const track = tracks.find(({ trackId }) => sameId(trackId, link.trackId));
    if (track) return track.round.flatMap(({ status }) => (status ? [status === 'done' ? 100 : 0] : []));
    if (!link.competitionId) return [];
    return (await statesOf(link)).map((state) => (UNDONE.includes(String(state)) ? 0 : 100));
  }

  const shareOf = (link: Link, level: number): Promise<number> =>
    once(shares, [link.trackId, link.competitionId, level].join(), async () => {
      const id = String(link.trackId);
      const further = level < LEVELS ? await once(maps, id, () => linksOf(id)) : [];
      return mean([
        ...(await modulesOf(link)),
        ...(await known(further, level + 1)).map(({ percentage }) => percentage),
      ]);
    });

  /** Leaves out links whose progress can't be loaded. */
  async function known(all: Link[], level: number): Promise<Share[]> {
    const found = await Promise.all(
      all.map((link) =>
        shareOf(link, level).then(
          (percentage) => [{ trackId: link.trackId!, percentage }],
          (error: unknown) => {
            console.warn(error);
            return [];
          },
        ),
      ),
    );
    return found.flat();
  }

  return known(links, 1);
}

/**
 * Calculates the progress of each wanted track, as the mean of the track and all tracks to which its map
 * leads. A track that is reached on two paths counts twice.
 */
export function combineRows(rows: TrackStatus[], isWanted: (trackId: number) => boolean): Share[] {
  const byId = new Map(rows.map((row) => [row.track_id, row]));

  /** Follows the links from a track, down to a number of levels and up to a number of links. */
  function follow(start: TrackStatus, levels: number, mostLinks: number) {
    let [sum, count] = [start.percentual, 1];
    // Remembers only the tracks on the current path, because maps can lead to tens of thousands of paths.
    const way: number[] = [];
    function goOn({ track_id, links }: TrackStatus) {
      way.push(track_id);
      for (const id of links) {
        if (way.includes(id) || count > mostLinks) continue;
        const next = byId.get(id);
        sum += next?.percentual ?? 0;
        count += 1;
        if (next && way.length < levels) goOn(next);
      }
      way.pop();
    }
    goOn(start);
    return { percentage: Math.round(sum / count), isComplete: count <= mostLinks };
  }

  return rows
    .filter(({ track_id }) => isWanted(track_id))
    .map((row) => {
      const all = follow(row, Number.POSITIVE_INFINITY, MOST_LINKS);
      const { percentage } = all.isComplete ? all : follow(row, LEVELS, Number.POSITIVE_INFINITY);
      return { trackId: String(row.track_id), percentage };
    });
}

/** Loads the learner's progress in the tracks that a map links to. */
export const loadLinkedTracks =
  (
    track: CompetitionTrack,
    tracks: CompetitionTrack[],
    competitionId: string,
    layers: TrackLayer[] | undefined,
  ): AppThunk<Promise<LinkedTrack[]>> =>
  async (dispatch, getState) => {
    const { customerId = '', userId = '' } = selectIdentity(getState());
    const links = trackLinksOf(layers ?? []);
    const isLinked = (id: number) => !layers || links.some(({ trackId }) => Number(trackId) === id);

    const hasRows = Boolean(track.JsonData) && track.JsonData !== 'null';
    const shares = hasRows
      ? combineRows(await dispatch(loadTrackStatusV2Async(customerId, userId)), isLinked)
      : await followLinks(links, {
          tracks,
          async linksOf(trackId) {
            const page = tracks.find((one) => sameId(one.trackId, trackId))?.file;
            const map = await readStoredMap(shownMapFolder(customerId, trackId, page));
            return map.is === 'map' ? trackLinksOf(map.layers) : [];
          },
          async statesOf(link) {
            const states = await dispatch(
              loadTrackStatusAsync(customerId, link.competitionId ?? competitionId, link.trackId!, userId),
            );
            return states.map(({ status }) => status);
          },
        });
    const completed = selectTranslate(getState())('vyx.trackProgress.completed');
    return shares.map((share) => ({
      ...share,
      trackStatus: `${Math.round(share.percentage)}% ${completed}`,
      trackName: tracks.find(({ trackId }) => sameId(trackId, share.trackId))?.description,
    }));
  };
