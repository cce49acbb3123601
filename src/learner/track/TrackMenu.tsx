/*
 * Builds the menu through which learners move between tracks and channels. The tracks handed in
 * are narrowed by `tracksInMenu` and ranked, the channels come from the store, and every entry
 * gets its click handler from `open`, which hides the menu and then navigates. `showMenu` is the
 * only state, and the list exists in the page only while it is true.
 */
import { useRef, useState } from 'react';
import { useNavigate, useParams } from 'react-router';
import { isTrue } from '~/core/legacy';
import { useAppSelector } from '~/core/store/store';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { useTranslate } from '~/core/translation/translate';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { useWayOut } from '~/shell/ui/behaviour/useWayOut';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { ClickOutside } from '~/shell/ui/dialogs/ClickOutside';
import { Icon } from '~/shell/ui/display/Icon';
import { selectIsGalleryGrouped, tracksInMenu } from '../menu/trackMenu';
import { addressOf, type Place } from '../places';
import './TrackMenu.css';
import { TrackMenuItem } from './TrackMenuItem';
import { selectTrackMenuChannels } from './trackMenuChannels';

/** Sorts the main track first, then mandatory tracks, then the others. */
const inMenuOrder = (tracks: CompetitionTrack[]) => {
  // `main` is tested first, so a track that is both main and mandatory gets rank 0. Tracks A, B, C
  // and D with ranks 2, 1, 0 and 1 end up as C, B, D, A.
  const rankOf = ({ main, isMandatory }: CompetitionTrack) =>
    isTrue(main) ? 0 : isMandatory === '1' ? 1 : 2;
  // `toSorted` leaves the caller's array untouched, and it is stable: tracks of equal rank keep
  // the order in which they came.
  return tracks.toSorted((one, other) => rankOf(one) - rankOf(other));
};

/**
 * A round button at the edge of the screen that opens the list of the environment's tracks and discussion
 * channels.
 */
export function TrackMenu({ tracks }: { tracks: CompetitionTrack[] }) {
  const listed = inMenuOrder(tracksInMenu(tracks, useAppSelector(selectIsGalleryGrouped)));
  const t = useTranslate();
  const navigate = useNavigate();
  const { competitionId, trackId } = useParams();
  const [showMenu, setShowMenu] = useState(false);
  const buttonRef = useRef<HTMLButtonElement>(null);
  const channels = useAppSelector(selectTrackMenuChannels);
  const isEditing = useAppSelector(selectIsEditorModeEnabled);
  // Gives the focus back to the button, because a focused element inside the menu disappears with
  // it. A click outside and the choice of an entry set the state directly instead, so they do not
  // pull the focus back here.
  function close() {
    setShowMenu(false);
    buttonRef.current?.focus();
  }
  useWayOut(close, { isOpen: showMenu });
  // A single track offers no choice, so it takes a second track, a channel or editor mode to show
  // the button. This return has to stay below all hooks, because React needs the same hooks on
  // every render.
  if (listed.length <= 1 && channels.length === 0 && !isEditing) return null;

  // Returns a handler instead of navigating at once, so it can be called while rendering. Channels
  // pass no `ofTrack`, so their address is built without a track id even while a track is open.
  const open = (place: Place, ofTrack?: string) => () => {
    setShowMenu(false);
    navigate(addressOf(place, { competitionId, trackId: ofTrack }));
  };

  return (
    <ClickOutside onClickOutside={() => setShowMenu(false)}>
      <div className="TrackMenu">
        <button
          ref={buttonRef}
          type="button"
          className="TrackMenu__button text-noselect"
          aria-label={t('vyx.track.tracks')}
          aria-expanded={showMenu}
          onClick={() => setShowMenu(!showMenu)}
        >
          <Icon name="map" />
        </button>
        {showMenu && (
          <nav className="TrackMenu__menu text-noselect fade-in" aria-label={t('vyx.track.tracks')}>
            <EditorShortcut place="trackMenu" facts={{ competitionId, trackId }} />
            <div className="TrackMenu__menu__close">
              <IconClickable icon="times" onClick={close} />
            </div>
            <TrackMenuItem label={t('vyx.track.tracks')} icon="map" />
            {listed.map((track) => (
              <TrackMenuItem
                key={track.trackId}
                subItem
                label={track.description}
                isMandatory={track.isMandatory}
                selected={track.trackId === trackId}
                onClick={open('track', track.trackId)}
              />
            ))}
            {channels.map(({ place, label, icon }) => (
              <TrackMenuItem key={place} label={t(label)} icon={icon} onClick={open(place)} />
            ))}
          </nav>
        )}
      </div>
    </ClickOutside>
  );
}
