/*
 * Connects the page in a map's frame with the application. Each incoming message has a handler,
 * which either returns a reply as a pair of message name and data, or acts by navigating, starting
 * a module or setting state. Requests for the track, the texts and the linked progress are also
 * remembered in a ref, so that effects can send fresh data later without being asked. The returned
 * state tells the caller whether the page has spoken, whether it lacks a map and which background
 * it uses.
 */
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { useNavigate, useParams } from 'react-router';
import { useWhenOnline } from '~/core/device/useWhenOnline';
import { selectUserRelated } from '~/core/environment/userRelated';
import { sameId } from '~/core/legacy';
import { addNotificationWarning } from '~/core/notifications/notices';
import type { AppStore } from '~/core/store/store';
import { startTour } from '~/core/store/ui';
import type { MapBackground, TrackLayer } from '~/core/trackMap/layers';
import { MAP_TEXTS } from '~/core/trackMap/mapTexts';
import type { CompetitionTrack, TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { selectCompetitionTracks } from '~/core/tracks/selectors';
import { selectLabels, type Translate, useTranslate } from '~/core/translation/translate';
import { type FrameMessages, useFrameMessages } from '~/core/windows/useFrameMessages';
import { addressOf } from '../../places';
import type { StartRound } from '../useRoundStart';
import { loadLinkedTracks } from './linkedTracks';
import { routeOf } from './routeOf';

type Id = string | number;

interface MapPage {
  frame: RefObject<HTMLIFrameElement | null>;
  address: string;
  track: CompetitionTrack;
  startRound: StartRound;
}

/** Replies to the messages of a map's page, and opens what learners choose there. */
export function useMapMessages({ frame, address, track, startRound }: MapPage) {
  const { dispatch, getState } = useStore() as AppStore;
  const { competitionId: here = '' } = useParams();
  const navigate = useNavigate();
  const t = useTranslate();
  const [background, setBackground] = useState<MapBackground>();
  const [hasSpoken, setHasSpoken] = useState(false);
  const [hasNoMap, setHasNoMap] = useState(false);
  /** Data that the map's page has asked for. The page gets the data again whenever they change. */
  const asked = useRef<{ track?: true; texts?: true; links?: { layers?: TrackLayer[] } }>({});
  // Number of the latest load of linked progress. Loads can overlap, and only the latest may send
  // its result.
  const newest = useRef(0);

  // The default covers only undefined, so `||` is needed to make an empty id from the page mean
  // the current environment too.
  const open = (place: Parameters<typeof addressOf>[0], competitionId: Id = here, trackId?: Id) =>
    void navigate(addressOf(place, { competitionId: competitionId || here, trackId }));

  function openTrack(trackId: Id) {
    // The page may name a track that isn't among those of this environment. Learners then get a
    // notice instead of a route that leads nowhere.
    const isHere = selectCompetitionTracks(getState()).some((one) => sameId(one.trackId, trackId));
    if (isHere) return open('track', here, trackId);
    return void dispatch(addNotificationWarning(t('vyx.trackmap.notrack')));
  }

  const textsIn = (translate: Translate) => {
    // These entries are spread last, so they win over labels with the same key.
    const own = Object.fromEntries(MAP_TEXTS.map((key) => [key, { key, text: translate(key) }]));
    return { labels: { ...selectLabels(getState()), ...own } };
  };

  const messages: FrameMessages = {
    // A map's page sends this message if it contains no map. Nothing is sent back here, because only the map
    // editor's preview has an unsaved map.
    requestTrackEditorData: () => void setHasNoMap(true),
    getTrackData() {
      asked.current.track = true;
      return ['setTrackData', { trackData: track }];
    },
    requestLabels() {
      asked.current.texts = true;
      return ['receiveLabels', textsIn(t)];
    },
    requestUserRelated: () => ['retrieveUserRelated', selectUserRelated(getState())],
    getAllTracksStatus({ trackEditorData }: { trackEditorData?: { layers?: TrackLayer[] } }) {
      // An object is stored even if the page sent no layers, because its presence marks the
      // request. Without layers, loadLinkedTracks doesn't limit stored rows to linked tracks.
      asked.current.links = { layers: trackEditorData?.layers };
      tellLinks();
    },
    retrieveBackgroundImageDetails({ trackBgData }: { trackBgData?: MapBackground }) {
      setBackground(trackBgData);
    },
    roundOnClick({ round }: { round?: TrackRoundEntry }) {
      // Takes the module from the current track rather than the page's copy, which may be out of
      // date. An unknown id does nothing.
      const chosen = track.round.find(({ roundid }) => sameId(roundid, round?.roundid));
      if (chosen) startRound(chosen);
    },
    goTrack: ({ trackId }: { trackId: Id }) => openTrack(trackId),
    goCompetitionWithTrack({ competitionId, trackId }: { competitionId: Id; trackId: Id }) {
      // Ids may arrive as numbers, whereas the one from the route is a string, so both are
      // converted before comparing.
      if (Number(competitionId) === Number(here)) return openTrack(trackId);
      return open('trackElsewhere', competitionId, trackId);
    },
    goCompetition: ({ competitionId }: { competitionId?: Id }) => open('environment', competitionId),
    goLeaderboard: ({ competitionId }: { competitionId?: Id }) => open('ranking', competitionId),
    goInternalUrl({ url }: { url?: unknown }) {
      // Full URLs give undefined here and are ignored, so this message can't lead out of the
      // application.
      const route = routeOf(url);
      if (route) navigate(route);
    },
    showHelp: () => void dispatch(startTour()),
  };

  const tell = useFrameMessages(frame, address, messages, () => setHasSpoken(true));

  async function tellLinks() {
    // Track changes and a returning network also call this function, possibly before the page has
    // asked for links.
    if (!asked.current.links) return;
    newest.current += 1;
    const turn = newest.current;
    const tracks = selectCompetitionTracks(getState());
    const { layers } = asked.current.links;
    try {
      const links = await dispatch(loadLinkedTracks(track, tracks, here, layers));
      // If load 1 ends after load 2 has begun, 1 no longer equals 2 and the older result is
      // dropped.
      if (turn === newest.current) tell('setAllTracksStatus', links);
    } catch (error) {
      // A notice has already reported the failure.
      console.warn(error);
    }
  }

  // An effect event sees the current values of `here` and `tell` without making them dependencies,
  // so the effect below runs only for a new track. Linked progress is loaded again as well,
  // because it depends on the track. On mounting, nothing has been asked yet and nothing is sent.
  const tellTrack = useEffectEvent((trackData: CompetitionTrack) => {
    if (asked.current.track) tell('setTrackData', { trackData });
    tellLinks();
  });
  const tellTexts = useEffectEvent((translate: Translate) => {
    if (asked.current.texts) tell('receiveLabels', textsIn(translate));
  });
  // Sends the track and the texts to the map's page whenever they change.
  useEffect(() => tellTrack(track), [track]);
  useEffect(() => tellTexts(t), [t]);
  // Loads the learner's progress in linked tracks when the network returns, because it can't load offline.
  useWhenOnline(tellLinks);

  return { background, hasSpoken, hasNoMap };
}
