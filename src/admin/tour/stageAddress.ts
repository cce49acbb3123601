import { appConfig } from '~/core/config';
import { selectSession } from '~/core/store/auth';
import type { StoreState } from '~/core/store/store';
import { addressOf } from '~/learner/places';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { screenInUse } from '../screensV2';
import type { TourStage } from './stages';

interface Here {
  pathname: string;
  /** id of the environment whose page is open */
  competitionId?: string;
  /** id of the track whose page is open */
  trackId?: string;
}

/** Address of the page on which a stage starts. */
export function stageAddress(state: StoreState, { place }: TourStage, here: Here): string {
  if (place === 'home') return addressOf('home');
  const sample = appConfig().sampleTracks?.[selectSession(state).customerId ?? ''];
  const competitionId = sample?.competitionId ?? here.competitionId;
  const environment = competitionId ? addressOf('modules', { competitionId }) : addressOf('environments');
  if (place === 'environment') return environment;
  const screen = screenInUse(state, place);
  if (place !== 'round/add') return here.pathname + editorQuery(screen);
  // The form for a new module needs a track.
  const track = sample ? { ...sample, order: 4 } : { competitionId, trackId: here.trackId };
  if (!track.trackId) return environment;
  return addressOf('track', track) + editorQuery(screen, { ...track, origin: 'shortcut' });
}
