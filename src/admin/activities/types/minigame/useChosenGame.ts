import { useWatch } from 'react-hook-form';
import { useAppSelector } from '~/core/store/store';
import type { ActivityValues } from '../../activityValues';
import { selectMinigame } from './minigames';

/** The game chosen in the form, if it has a page to play on. */
export function useChosenGame() {
  const id = useWatch<ActivityValues, 'minigame_id'>({ name: 'minigame_id' });
  const game = useAppSelector((state) => selectMinigame(state, id));
  return game?.file ? game : undefined;
}
