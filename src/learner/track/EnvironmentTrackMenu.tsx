import { useAppSelector } from '~/core/store/store';
import { selectShowsClassicTrackMenu, TrackMenu } from './TrackMenu';
import { useEnvironmentTracks } from './useEnvironmentTracks';

/** The track menu beside the other sections of an environment, where it has one. */
export function EnvironmentTrackMenu({ competitionId }: { competitionId: string }) {
  return useAppSelector(selectShowsClassicTrackMenu) && <LoadedMenu competitionId={competitionId} />;
}

function LoadedMenu({ competitionId }: { competitionId: string }) {
  return <TrackMenu tracks={useEnvironmentTracks(competitionId).tracks} />;
}
