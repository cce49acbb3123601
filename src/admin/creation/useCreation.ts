import { isEmptyObject } from 'es-toolkit';
import { useSyncExternalStore } from 'react';
import { getGeneralCatchError } from '~/core/http/errors';
import { ERROR_SAVE_KEY } from '~/core/http/failureMessages';
import { reloadData } from '~/core/loads/reload';
import { takeNoticesBack } from '~/core/notifications/notices';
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

/** What notices say of a step that has failed. */
const FAILURES = [ERROR_SAVE_KEY, NOT_FOUND, 'vyx.ui.networkneeded', 'vyx.ui.sessionended'];

const newId = (made: Made) => environmentIn(made)?.competition_id ?? 0;

/** Takes the steps that are left, one after the other, and stops where one fails. */
const takeSteps =
  (id: string, key: string, steps: CreationStep[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // A sign-out meanwhile removes them from the store.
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
      // A notice has told why, and the screen tells at which step.
      getGeneralCatchError(error);
      changeCreation(key, { end: 'failed' });
    }
    for (const name of environmentRow.reload) dispatch(reloadData(name));
  };

/**
 * Creates an environment with its tracks and modules. The device remembers under `id` what there is of it, so that the
 * next try, also after a reload, goes on where the last has stopped, and never makes anything twice:
 *
 *     const creation = useCreation('setup', { language: 'pt-BR', environment: { initial_competition: true } });
 *
 *     const competitionId = await creation.goOn(tracks); // nothing where a step has failed
 *     if (competitionId) { creation.forget(); openNew(competitionId); }
 *
 *     {creation.status === 'stopped' && creation.step && <>... <Button clickHandler={() => creation.goOn()} /></>}
 *
 * What has been made keeps its place in `tracks`; names that come after it may be corrected before the next try.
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

  /** Resolves with the environment's id once all is there; with nothing after a failure, of which a notice has told. */
  async function goOn(wanted: ProposedTrack[] = tracks): Promise<number | undefined> {
    await createAlone(key, async () => {
      // Another tab has finished it meanwhile.
      if (hasBegun && !isBegun(readCreation(key))) return;
      changeCreation(key, { tracks: wanted, end: undefined });
      // They would still hang over what comes when it is done.
      await dispatch(takeNoticesBack(FAILURES));
      await dispatch(takeSteps(id, key, creationSteps(flow, wanted)));
    });
    const creation = readCreation(key);
    return creation.end === 'done' ? newId(creation.made) : undefined;
  }

  return {
    /** "stopped" after a failure, or where the page was left in the middle */
    status: isRunning ? 'running' : end === 'done' ? 'done' : hasBegun ? 'stopped' : 'new',
    /** what it is at, or what it has stopped at */
    step: left[0],
    /** the share of the steps that are through, from 0 to 1 */
    progress: 1 - left.length / steps.length,
    isThrough: (stage: CreationStep['stage']) => left.every((step) => step.stage !== stage),
    /** the new environment; 0 until there is one */
    competitionId: newId(made),
    tracks,
    made,
    goOn,
    /** The next one makes another environment. */
    forget: () => forgetCreation(key),
  } as const;
}
