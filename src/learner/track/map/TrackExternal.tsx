/*
 * Shows a track's own page in a frame and falls back to the list of modules when that page doesn't
 * work. The address is built first and also serves as the key, so a changed address mounts a new
 * frame with fresh state. An offline start shows the modules until the network returns. After
 * that, two signals decide what is visible: the messages of the page, and a separate fetch that
 * tells whether the page exists. A page that exists but stays silent keeps its frame and gets the
 * modules below it, whereas a missing one is hidden.
 */
import { type RefObject, useEffect, useRef, useState } from 'react';
import { webAddress } from '~/core/addresses/addresses';
import { isOnline } from '~/core/device/platform';
import { useWhenOnline } from '~/core/device/useWhenOnline';
import { renewedAddress } from '~/core/files/fileAddresses';
import { fetchFileViaProxy } from '~/core/files/remoteFiles';
import {
  selectCompetitionSettingEnabled,
  selectExpandedViewEnabled,
  selectInstanceSettingEnabled,
} from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTimeout } from '~/core/time/useTimeout';
import { isMobileMap } from '~/core/trackMap/mobileMap';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { BackButton } from '../BackButton';
import { TrackDefault } from '../TrackDefault';
import type { TrackViewProps } from '../trackViews';
import { frameSizeOf, fullSizeOf } from './frameSize';
import { ModulesInstead } from './ModulesInstead';
import './TrackExternal.css';
import { useMapMessages } from './useMapMessages';

/** Milliseconds to wait for the first message of a map's page. After that, the page counts as failed. */
const PATIENCE = 20_000;
/**
 * Replaces PATIENCE once the frame has loaded. The load event alone proves little, because an
 * error text in the frame fires it too.
 */
const PATIENCE_ONCE_LOADED = 5_000;

const EDITORS = ['track/edit', 'trackV2/edit'];

/** Address of the track's page. A new timestamp after each edit makes browsers load the page again. */
function useMapAddress({ file, trackId }: CompetitionTrack) {
  const isEdited = useAppSelector((state) => EDITORS.includes(state.ui.activeEditorCmd ?? ''));
  const [was, setWas] = useState(isEdited);
  const [editedAt, setEditedAt] = useState<number | null>(null);
  // Compares with the previous render to notice when an editor opens or closes. Without setWas,
  // the values would stay different and React would render again without end. Only closing sets a
  // new time, because `was` is still true in that render.
  if (was !== isEdited) {
    setWas(isEdited);
    if (was) setEditedAt(Date.now());
  }
  const page = webAddress(file) ?? '';
  // A page address that already has a query is extended with "&": "map.html?v=2" becomes
  // "map.html?v=2&trackId=7".
  const address = `${page}${page.includes('?') ? '&' : '?'}trackId=${trackId}`;
  return { isEdited, address: renewedAddress(address, editedAt) };
}

/**
 * Whether the track's page exists. For a missing page the file store sends an error text, which browsers show
 * in the frame without reporting a failure.
 */
const findPage = (address: string): Promise<boolean> =>
  fetchFileViaProxy(address).then(
    ({ type }) => type.startsWith('text/html'),
    () => false,
  );

function useWidth(ref: RefObject<HTMLElement | null>) {
  const [width, setWidth] = useState(0);
  useEffect(() => {
    const element = ref.current;
    if (!element) return;
    // The observer also reports once when observing starts, which replaces the initial width of 0.
    const observer = new ResizeObserver(() => setWidth(element.clientWidth));
    observer.observe(element);
    return () => observer.disconnect();
  }, [ref]);
  return width;
}

/** A track with its own page, usually a map. */
export function TrackExternal(props: TrackViewProps) {
  const { isEdited, address } = useMapAddress(props.track);
  return (
    <div className="TrackExternal">
      <BackButton track={props.track} block="TrackDefaultExternal" />
      {!isEdited && <MapOnceOnline key={address} {...props} address={address} />}
    </div>
  );
}

interface MapProps extends TrackViewProps {
  address: string;
}

function MapOnceOnline(props: MapProps) {
  // Only the network state at mounting counts here. Losing the network later doesn't replace a map
  // that is already shown.
  const [isMissing, setIsMissing] = useState(!isOnline());
  useWhenOnline(() => setIsMissing(false));
  return isMissing ? <ModulesInstead {...props} /> : <MapFrame {...props} />;
}

function MapFrame({ track, startRound, address }: MapProps) {
  const place = useRef<HTMLDivElement>(null);
  const frame = useRef<HTMLIFrameElement>(null);
  const isExpanded = useAppSelector(selectExpandedViewEnabled) === true;
  const isWide = useAppSelector(
    (state) =>
      selectInstanceSettingEnabled(state, 'enable_new_environment_screen') === true &&
      selectCompetitionSettingEnabled(state, 'display_full_screen_width'),
  );
  const [isLoaded, setIsLoaded] = useState(false);
  const [isPage, setIsPage] = useState<boolean>();
  const [hasWaited, setHasWaited] = useState(false);
  const { background, hasSpoken, hasNoMap } = useMapMessages({ frame, address, track, startRound });
  // Looks for the page right after the frame has loaded, or after 20 seconds if it hasn't. Until
  // the answer arrives, isPage is undefined and neither fallback for a silent page appears.
  useTimeout(() => findPage(address).then(setIsPage), hasSpoken ? null : isLoaded ? 0 : PATIENCE);
  useTimeout(() => setHasWaited(true), hasSpoken ? null : isLoaded ? PATIENCE_ONCE_LOADED : PATIENCE);

  const room = useWidth(place);
  const full = fullSizeOf(background, room);
  const fillsScreen = isWide && !background && !isMobileMap(room);
  // The page sees the unscaled width and height, while the box around the frame takes the scaled
  // ones. For example, a page 1000 wide in a room of 800 gets the scale 0.8 and a box 800 wide.
  const { width, height, scale } = full ? { ...full, scale: 1 } : frameSizeOf(background, room, isExpanded);
  const isThere = hasSpoken || isPage === true;
  const isSilent = hasWaited && !hasSpoken;
  // A missing map is hidden but stays mounted. If a page that was only slow speaks after all,
  // isSilent turns false and its frame appears again.
  const isMissing = hasNoMap || (isSilent && isPage === false);
  return (
    <>
      <div
        ref={place}
        className={classNames(
          'TrackExternal__place',
          full && 'TrackExternal__place--full',
          fillsScreen && 'TrackExternal__place--filled',
        )}
        hidden={isMissing}
      >
        <h1 className="visually-hidden">{track.description}</h1>
        <div
          className="TrackExternal__map"
          style={fillsScreen ? undefined : { width: width * scale, height: height * scale }}
        >
          {!isThere && <Spinner />}
          <iframe
            ref={frame}
            className={classNames('TrackExternal__iframe', isThere && 'TrackExternal__iframe--loaded')}
            title={track.description}
            src={address}
            style={fillsScreen ? undefined : { width, height, scale: String(scale) }}
            onLoad={() => setIsLoaded(true)}
          />
        </div>
      </div>
      {isMissing && <ModulesInstead track={track} startRound={startRound} />}
      {isSilent && isPage && <TrackDefault track={track} startRound={startRound} />}
    </>
  );
}
