import { useMemo } from 'react';
import { selectResults } from '~/core/store/entities';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { NamedPart } from '~/shell/ui/display/PartName';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../../kit/LoadFailed';
import { gameProfileOf, otherPart, steppedProfile } from './gameProfiles';
import { ProfileControl } from './ProfileControl';
import { TrackHistory } from './TrackHistory';
import {
  type OfferedEnvironment,
  type OfferedTrack,
  offeredEnvironments,
  type UserTrackProfile,
  withProfile,
} from './trackProfiles';
import './UserFormProfileTracks.css';

interface UserFormProfileTracksProps {
  profiles: UserTrackProfile[];
  onChange: (profiles: UserTrackProfile[]) => void;
  /** shows who set each profile, and when */
  showsHistory?: boolean;
  isPartOnly?: boolean;
  /** true if groups are chosen; an empty list then says that they have no tracks */
  hasGroups?: boolean;
  /** loads the tracks again after a failure */
  onRetry?: () => void;
}

/**
 * Lists the offered tracks (`groupTracks` in the store) by environment, with a choice of the person's profile
 * in each track.
 */
export function UserFormProfileTracks(props: UserFormProfileTracksProps) {
  const { profiles, onChange, showsHistory, isPartOnly, hasGroups, onRetry } = props;
  const t = useTranslate();
  const offered = useAppSelector((state) => selectResults(state, 'groupTracks'));
  const audiences = useAppSelector((state) => selectResults(state, 'targetAudiences'));
  const isLoading = useAppSelector((state) => selectIsFetching(state, 'groupTracks'));
  const error = useAppSelector((state) => selectServiceError(state, 'groupTracks'));
  const environments = useMemo(
    () => offeredEnvironments(offered, profiles, audiences),
    [offered, profiles, audiences],
  );

  /**
   * Steps the first unlocked track to its next or previous profile, and gives the other unlocked tracks that
   * profile.
   */
  const step = (tracks: OfferedTrack[], by: 1 | -1) => {
    const free = tracks.filter(({ isLocked }) => !isLocked);
    const [first] = free;
    if (!first) return;
    const ids = free.map(({ track_id }) => track_id);
    const now = first.game_profile_id;
    onChange(withProfile(profiles, ids, isPartOnly ? otherPart(now) : steppedProfile(now, by)));
  };
  return (
    <section className="UserFormProfileTracks">
      <h2 className="UserFormProfileTracks__header">
        {`${t('vyx.admin.UserFormProfileTracks.Profiles')} (${offered.length})`}
        {isLoading && <Spinner />}
      </h2>
      {error.message && onRetry ? (
        <LoadFailed error={error} onRetry={onRetry} />
      ) : (
        <div className="UserFormProfileTracks__environments">
          {hasGroups && !isLoading && offered.length === 0 && (
            <p>{t('vyx.admin.UserFormProfileTracks.NoTracks')}</p>
          )}
          {environments.map((environment) => (
            <section key={environment.competition_id}>
              <EnvironmentHeader {...environment} onStep={(by) => step(environment.tracks, by)} />
              <ul>
                {environment.tracks.map((track) => (
                  <li key={track.track_id}>
                    <span className="UserFormProfileTracks__name">{track.description}</span>
                    {showsHistory && (
                      <NamedPart name={track.description}>
                        <TrackHistory {...track} />
                      </NamedPart>
                    )}
                    <ProfileControl
                      {...gameProfileOf(track.game_profile_id)}
                      name={track.description}
                      isLocked={track.isLocked}
                      onStep={(by) => step([track], by)}
                    />
                  </li>
                ))}
              </ul>
            </section>
          ))}
        </div>
      )}
    </section>
  );
}

type EnvironmentHeaderProps = OfferedEnvironment & { onStep: (by: 1 | -1) => void };

/** The name of an environment, with a control that sets the profile in all its tracks. */
function EnvironmentHeader({ competition_name, tracks, onStep }: EnvironmentHeaderProps) {
  const ids = new Set(tracks.map(({ game_profile_id }) => game_profile_id));
  const shared = gameProfileOf(ids.size === 1 ? (tracks[0]?.game_profile_id ?? null) : null);
  return (
    <h3>
      <span className="UserFormProfileTracks__name">{competition_name}</span>
      {tracks.length > 1 && (
        <ProfileControl
          label={shared.labelOfAll}
          color={shared.id ? shared.color : 'label-info'}
          name={competition_name}
          onStep={onStep}
        />
      )}
    </h3>
  );
}
