/*
 * Keeps ticked modules and the typed name as a draft and hands them to the parent once the person
 * pauses. The prop `filter` is what currently applies, and a difference between it and the draft
 * sets the timer going. The modules offered come from the store and are requested when the list is
 * toggled, unless they are already there.
 */
import { useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTimeout } from '~/core/time/useTimeout';
import { loadCompetitionTracks } from '~/core/tracks/competitionTracks';
import { selectTracksOfCompetition } from '~/core/tracks/selectors';
import { useTranslate } from '~/core/translation/translate';
import { DropdownCheckbox } from './DropdownCheckbox';
import { idsOfTicked, moduleOptions, tick } from './moduleTicks';

const PAUSE_MS = 1000;

export interface RankingFilter {
  /** Ids of tracks and modules, separated by commas. */
  rounds: string;
  /** Part of the name of a group or person, or of a login. */
  name: string;
}

export const NO_FILTER: RankingFilter = { rounds: '', name: '' };

interface LeaderboardFilterProps {
  competitionId: string;
  filter: RankingFilter;
  /** Identifies the shown ranking and group. The typed name is cleared whenever this changes. */
  place: string;
  onApply: (filter: RankingFilter) => void;
}

/** Filters a ranking by modules or by name. Changes are applied after a short pause. */
export function LeaderboardFilter({ competitionId, filter, place, onApply }: LeaderboardFilterProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const tracks = useAppSelector((state) => selectTracksOfCompetition(state, competitionId));
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionTracks'));
  const error = useAppSelector((state) => selectServiceError(state, 'competitionTracks'));
  // Unlike the name, the ticks survive a change of `place`.
  const [ticked, setTicked] = useState<string[]>([]);
  const [name, setName] = useState(filter.name);
  const [lastPlace, setLastPlace] = useState(place);
  // Setting state while rendering makes React render again before it shows the result, so the old
  // name never appears at the new place. Updating `lastPlace` ends the repetition.
  if (place !== lastPlace) {
    setLastPlace(place);
    setName('');
  }

  const rounds = idsOfTicked(tracks, ticked);
  // Ticking module 2010102 makes `rounds` differ from an empty filter, so the delay is 1000 ms.
  // Once the parent passes the applied filter back, both sides match and the delay becomes null.
  // The parent must therefore return exactly what it received.
  const isApplied = rounds === filter.rounds && name === filter.name;
  useTimeout(() => onApply({ rounds, name }), isApplied ? null : PAUSE_MS, `${rounds} ${name}`);

  function loadTracks() {
    // Serves opening, closing and the retry button alike, so loaded tracks must stop a further
    // request.
    if (!tracks.length)
      dispatch(loadCompetitionTracks(customerId, userId, competitionId, 'LeaderboardFilter'));
  }

  return (
    <div className="LeaderboardFilter">
      <DropdownCheckbox
        options={moduleOptions(tracks, ticked, t('vyx.leade.track'))}
        placeholder={t('vyx.all.filter')}
        icon="filter"
        count={ticked.length + Number(name !== '')}
        isFetching={isFetching && !tracks.length}
        error={error.message !== undefined && !isFetching && !tracks.length ? error : undefined}
        onRetry={loadTracks}
        text={name}
        onText={setName}
        onTick={(option, isOn) => setTicked(tick(tracks, ticked, option, isOn))}
        onClear={() => {
          // The draft has to be emptied together with the applied filter. Otherwise the two would
          // differ, and the timer would bring the old values back.
          setTicked([]);
          setName('');
          onApply(NO_FILTER);
        }}
        onToggleList={loadTracks}
      />
    </div>
  );
}
