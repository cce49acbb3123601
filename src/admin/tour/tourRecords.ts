import { apiRequest } from '~/core/http/httpClients';
import { logFailure } from '~/core/log';
import { defineLoad } from '~/core/requests/defineLoad';
import { signOutCount } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import { defineEntityAction, defineEntityShape, selectResult } from '~/core/store/entities';
import { selectIsFetching } from '~/core/store/services';
import type { AppThunk, StoreState } from '~/core/store/store';
import { oneByOne } from '~/core/time/oneByOne';

/** An administrator's progress in a stage of the guided tour. */
interface StageRecord {
  /** number of the stage */
  description: number | string;
  /** number of steps seen */
  currentStep: number;
  totalStep: number;
  /** whether the tour offers the stage; stages without a record are offered too */
  visible: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    onboarding: ResultBody<StageRecord[]>;
  }
}

/** Until an administrator has seen a stage of the tour, the service's response is empty or has no list. */
defineEntityShape('onboarding', { read: (body) => ({ result: [], ...(body as object) }) });

const loadOnboarding = defineLoad({
  entity: 'onboarding',
  request: (customerId: string, isAskedFor: boolean) => ({
    url: `/${customerId}/onboarding/getonboardingbyuser`,
    // Failures are only reported if people have started the tour themselves.
    disableErrorMessage: !isAskedFor,
  }),
});

export const areRecordsKnown = (state: StoreState) => selectResult(state, 'onboarding') !== undefined;

/** Loads the administrator's progress in the guided tour, unless it is already loaded. */
export const loadTourRecords =
  ({ isAskedFor = false } = {}): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (areRecordsKnown(getState())) return;
    if (selectIsFetching(getState(), 'onboarding') && !isAskedFor) return;
    await dispatch(loadOnboarding(selectIdentity(getState()).customerId, isAskedFor));
  };

const NO_RECORD: StageRecord = { description: 0, currentStep: 0, totalStep: 0, visible: true };

export const recordOf = (state: StoreState, stage: number): StageRecord | undefined =>
  selectResult(state, 'onboarding')?.find(({ description }) => Number(description) === stage);

/** Whether all steps of a stage were seen. */
export const isComplete = ({ currentStep, totalStep }: StageRecord = NO_RECORD) =>
  totalStep > 0 && currentStep >= totalStep;

const recordKept = defineEntityAction('onboarding', 'keep', (body, record: StageRecord) => ({
  ...body,
  result: [
    ...(body.result ?? []).filter(({ description }) => Number(description) !== Number(record.description)),
    record,
  ],
}));

const PATIENCE_MS = 10_000;

/** Runs the requests one after another, so that a delayed one can't overwrite newer progress. */
const inTurn = oneByOne();

/** Saves an administrator's progress without making the tour wait for the response. */
const send =
  (address: string, params: Record<string, unknown>): AppThunk =>
  (_, getState) => {
    const url = `/${selectIdentity(getState()).customerId}/onboarding/${address}`;
    const signOutsBefore = signOutCount();
    inTurn(async () => {
      // After a sign-out, a waiting request would change the progress of the next person.
      if (signOutCount() !== signOutsBefore) return;
      await apiRequest({ url, method: 'put', params, timeout: PATIENCE_MS }, getState);
    }).catch(logFailure);
  };

const sendRecord = ({ description, currentStep, totalStep, visible }: StageRecord) =>
  send('onboardingSave', { description, current: currentStep, total: totalStep, visible });

export const rememberStep =
  (description: number, seen: number, totalStep: number): AppThunk =>
  (dispatch, getState) => {
    // A completed stage stays completed when people look at it again.
    const currentStep = isComplete(recordOf(getState(), description)) ? totalStep : seen;
    const record = { description, currentStep, totalStep, visible: true };
    dispatch(recordKept(record));
    // The last step already closes the stage, since some people leave the page without pressing its button.
    dispatch(sendRecord({ ...record, visible: seen < totalStep }));
  };

export const endStage =
  (description: number): AppThunk =>
  (dispatch, getState) => {
    const record = { ...NO_RECORD, ...recordOf(getState(), description), description, visible: false };
    dispatch(recordKept(record));
    dispatch(sendRecord(record));
  };

/** Offers a stage again. While the progress is unknown nothing is saved, so that no progress gets lost. */
export const reopenStage =
  (description: number): AppThunk =>
  (dispatch, getState) => {
    if (!areRecordsKnown(getState())) return;
    const record = { ...NO_RECORD, ...recordOf(getState(), description), description, visible: true };
    dispatch(recordKept(record));
    dispatch(sendRecord(record));
  };

/** Offers all stages again. */
export const reopenTour = (): AppThunk => (dispatch, getState) => {
  for (const record of selectResult(getState(), 'onboarding') ?? []) {
    dispatch(recordKept({ ...record, visible: true }));
  }
  dispatch(send('onboardingChangeVisible', { visible: true }));
};

/** Skips a stage that has nothing to show on this page, until the next visit. */
export const putOffStage = (description: number) => recordKept({ ...NO_RECORD, description, visible: false });
