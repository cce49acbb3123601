/*
 * Draws a dropdown, opened by a button that the caller supplies, for switching to another
 * environment or track. The kind of list picks one of two components, which read their entries
 * from the store and navigate when an entry is chosen. Both share a hook that returns the handler
 * for opening: it requests the list only while it is empty, and the loaded entries come back
 * through the selectors, not through the handler.
 */
import type { ReactElement } from 'react';
import { useNavigate, useParams } from 'react-router';
import { loadUserCompetitions, selectUserCompetitions } from '~/core/environment/userCompetitions';
import { sameId } from '~/core/legacy';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { loadCompetitionTracks } from '~/core/tracks/competitionTracks';
import { selectTracksOfCompetition } from '~/core/tracks/selectors';
import { Dropdown } from '~/shell/ui/dialogs/Dropdown';
import type { Align, Direction } from '~/shell/ui/dialogs/placement';
import { addressOf } from '../places';
import type { ChoiceList } from './menuEntries';
import { selectIsGalleryGrouped, tracksInMenu } from './trackMenu';

interface ChoiceDropdownProps {
  button: ReactElement;
  direction?: Direction;
  align?: Align;
  /** Accessible name for a button without text. */
  label?: string;
}

export function EnvironmentsDropdown(props: ChoiceDropdownProps) {
  const navigate = useNavigate();
  const { competitionId } = useParams();
  const environments = useAppSelector((state) => selectUserCompetitions(state));
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'userCompetitions'));
  const load = useLoadWhenEmpty(environments, (customerId, userId) =>
    loadUserCompetitions(customerId, userId, 'EnvironmentsDropdown'),
  );
  // The environment that is already in the page's address is disabled, so the learner can only
  // choose a different one.
  const menuItems = environments.map((environment) => ({
    label: environment.name,
    onClick: () => navigate(addressOf('environment', environment)),
    disabled: sameId(environment.competitionId, competitionId),
  }));
  return <Dropdown {...props} menuItems={menuItems} isFetching={isFetching} onOpen={load} />;
}

function TracksDropdown(props: ChoiceDropdownProps) {
  const navigate = useNavigate();
  const { competitionId = '', trackId } = useParams();
  const tracks = useAppSelector((state) => selectTracksOfCompetition(state, competitionId));
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionTracks'));
  const isGalleryGrouped = useAppSelector(selectIsGalleryGrouped);
  const load = useLoadWhenEmpty(tracks, (customerId, userId) =>
    loadCompetitionTracks(customerId, userId, competitionId, 'TracksDropdown'),
  );
  // Grouping may drop and reorder tracks, so an entry's position here says nothing about its
  // position in the store. Entries are therefore tied to their track by id.
  const menuItems = tracksInMenu(tracks, isGalleryGrouped).map((track) => ({
    label: track.description,
    onClick: () => navigate(addressOf('track', { competitionId, trackId: track.trackId })),
    disabled: sameId(track.trackId, trackId),
  }));
  return <Dropdown {...props} menuItems={menuItems} isFetching={isFetching} onOpen={load} />;
}

/** List of environments or tracks that opens from a menu item. */
export function ChoiceDropdown({ list, ...props }: ChoiceDropdownProps & { list: ChoiceList }) {
  // Each kind of list has its own component because each calls different hooks, and React needs
  // the same hooks in the same order at every render of a component.
  return list === 'tracks' ? <TracksDropdown {...props} /> : <EnvironmentsDropdown {...props} />;
}

/** Loads a list when it is first opened. */
function useLoadWhenEmpty(
  list: unknown[],
  load: (customerId: string, userId: string | number) => AppThunk<Promise<void>>,
) {
  const dispatch = useAppDispatch();
  return () => {
    // A list that was loaded but turned out empty looks the same as one never loaded, so it is
    // requested again at each opening.
    if (list.length > 0) return;
    // Wrapping the load in a thunk gives access to the current state, so the identity is read at
    // the moment of opening and the component needs no subscription to it.
    dispatch((_, getState) => {
      const { customerId, userId } = selectIdentity(getState());
      return dispatch(load(customerId, userId));
    });
  };
}
