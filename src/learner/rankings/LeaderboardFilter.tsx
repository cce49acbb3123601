import { useEffect, useEffectEvent, useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { loadCompetitionTracks } from '~/core/tracks/competitionTracks';
import { selectTracksOfCompetition } from '~/core/tracks/selectors';
import { useTranslate } from '~/core/translation/translate';
import { DropdownCheckbox } from './DropdownCheckbox';
import { idsOfTicked, moduleOptions, tick } from './moduleTicks';

const PAUSE_MS = 1000;

export interface RankingFilter {
  /** ids of tracks and modules, with commas */
  rounds: string;
  /** part of a group's, a person's or a login's name */
  name: string;
}

export const NO_FILTER: RankingFilter = { rounds: '', name: '' };

interface LeaderboardFilterProps {
  competitionId: string;
  /** the one that is in effect */
  filter: RankingFilter;
  /** names the shown place of the ranking; what was typed for one is not meant for the next */
  place: string;
  onApply: (filter: RankingFilter) => void;
}

/** Narrows a ranking to the points of some modules, or to a name, after a pause in choosing. */
export function LeaderboardFilter({ competitionId, filter, place, onApply }: LeaderboardFilterProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const tracks = useAppSelector((state) => selectTracksOfCompetition(state, competitionId));
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionTracks'));
  const error = useAppSelector((state) => selectServiceError(state, 'competitionTracks'));
  const [ticked, setTicked] = useState<string[]>([]);
  const [name, setName] = useState(filter.name);
  const [lastPlace, setLastPlace] = useState(place);
  if (place !== lastPlace) {
    setLastPlace(place);
    setName('');
  }

  const rounds = idsOfTicked(tracks, ticked);
  const apply = useEffectEvent(() => onApply({ rounds, name }));
  useEffect(() => {
    if (rounds === filter.rounds && name === filter.name) return;
    const timer = setTimeout(() => apply(), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [rounds, name, filter]);

  function loadTracks() {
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
          setTicked([]);
          setName('');
          onApply(NO_FILTER);
        }}
        onToggleList={loadTracks}
      />
    </div>
  );
}
