import { isEmptyObject } from 'es-toolkit';
import { useSyncExternalStore } from 'react';
import { logFailure } from '~/core/log';
import { takeNoticesBack } from '~/core/notifications/notices';
import { ERROR_SAVE_KEY } from '~/core/requests/failureMessages';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { environmentRow } from '../environments/record';
import { NOT_FOUND } from '../kit/changeStored';
import { createOnce } from '../kit/editors/once';
import type { ProposedTrack } from './assistant';
import { type CreationStep, environmentIn, type Made } from './creationStep';
import { type CreationFlow, creationSteps } from './creationSteps';
import {
  type Creation,
  changeCreation,
  createAlone,
  creationKey,
  forgetCreation,
  isCreating,
  readCreation,
  subscribeToCreations,
} from './creations';

/** Translation keys of the notices that a failed step may show. */
const FAILURES = [ERROR_SAVE_KEY, NOT_FOUND, 'vyx.ui.networkneeded', 'vyx.ui.sessionended'];

const newId = (made: Made) => environmentIn(made)?.competition_id ?? 0;

/** Runs the remaining steps in order, up to the first failure. */
const takeSteps =
  (id: string, key: string, steps: CreationStep[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Read the identity now: signing out removes it from the store.
    const identity = selectIdentity(getState());
    const made = () => readCreation(key).made;
    const once = createOnce({
      has: (name) => name in made(),
      get: (name) => made()[name],
      set: (name, answer) => changeCreation(key, { made: { ...made(), [name]: answer ?? null } }),
    });
    try {
      for (const { name, run } of steps) {
        const context = { ...identity, id, competitionId: newId(made()), made: made() };
        await dispatch(once(name, run(context)));
      }
      changeCreation(key, { end: 'done' });
    } catch (error) {
      // The failed request has already shown an error notice, and the screen names the step.
      logFailure(error);
      changeCreation(key, { end: 'failed' });
    }
    for (const name of environmentRow.reload) dispatch(reloadData(name));
  };

/**
 * Creates an environment with its tracks and modules. The browser stores the progress under `id`, so that
 * another attempt creates nothing twice, even after a reload.
 * Between attempts, people can correct names, but finished tracks and modules must keep their position in
 * `tracks`.
 */
export function useCreation(id: string, flow: CreationFlow) {
  const dispatch = useAppDispatch();
  const key = creationKey(useAppSelector(selectIdentity), id);
  const { made, tracks, end } = useSyncExternalStore(subscribeToCreations, () => readCreation(key));
  const isRunning = useSyncExternalStore(subscribeToCreations, () => isCreating(key));
  const steps = creationSteps(flow, tracks);
  const left = steps.filter(({ name }) => !(name in made));
  const isBegun = (creation: Pick<Creation, 'made' | 'end'>) =>
    creation.end === 'failed' || !isEmptyObject(creation.made);
  const hasBegun = isBegun({ made, end });

  /**
   * Runs the remaining steps. Resolves to the environment's id, or to undefined after a failure, which a
   * notice has reported.
   */
  async function goOn(wanted: ProposedTrack[] = tracks): Promise<number | undefined> {
    await createAlone(key, async () => {
      // Another tab has finished creating the environment meanwhile.
      if (hasBegun && !isBegun(readCreation(key))) return;
      changeCreation(key, { tracks: wanted, end: undefined });
      // Dismiss earlier failure notices, which would otherwise stay beside the success.
      await dispatch(takeNoticesBack(FAILURES));
      await dispatch(takeSteps(id, key, creationSteps(flow, wanted)));
    });
    const creation = readCreation(key);
    return creation.end === 'done' ? newId(creation.made) : undefined;
  }

  return {
    /** "stopped" after a failure, or if people have left the page before the environment was complete */
    status: isRunning ? 'running' : end === 'done' ? 'done' : hasBegun ? 'stopped' : 'new',
    /** the current step, or the one that has failed */
    step: left[0],
    /** finished share of the steps, from 0 to 1 */
    progress: 1 - left.length / steps.length,
    isThrough: (stage: CreationStep['stage']) => left.every((step) => step.stage !== stage),
    /** id of the new environment; 0 before it exists */
    competitionId: newId(made),
    tracks,
    made,
    goOn,
    /** Removes the stored progress, so that the next run creates another environment. */
    forget: () => forgetCreation(key),
  } as const;
}
