import { getGeneralCatchError } from '~/core/http/errors';
import { apiRequest } from '~/core/http/httpClients';
import { defineLoad } from '~/core/loads/defineLoad';
import { signOutCount } from '~/core/session/logout';
import { selectIdentity } from '~/core/store/auth';
import { defineEntityAction, defineEntityShape, selectResult } from '~/core/store/entities';
import { selectIsFetching } from '~/core/store/services';
import type { AppThunk, StoreState } from '~/core/store/store';

/** How far an administrator came in one stage of the guided tour. */
export interface StageRecord {
  /** number of the stage */
  description: number | string;
  /** how many of its steps they have seen */
  currentStep: number;
  totalStep: number;
  /** to be offered; a stage without a record is, too */
  visible: boolean;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    onboarding: ResultBody<StageRecord[]>;
  }
}

/** Before the first stage the answer is empty, or has no list. */
defineEntityShape('onboarding', { read: (body) => ({ result: [], ...(body as object) }) });

const loadOnboarding = defineLoad({
  entity: 'onboarding',
  request: (customerId: string, isAskedFor: boolean) => ({
    url: `/${customerId}/onboarding/getonboardingbyuser`,
    // Without an answer there is no tour, which is reported only after a press on it.
    disableErrorMessage: !isAskedFor,
  }),
});

export const areRecordsKnown = (state: StoreState) => selectResult(state, 'onboarding') !== undefined;

/** Asks how far the administrator came, unless that is known. */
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

/** Whether a stage was ever seen to its end. */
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

/** One after the other, so that no late one replaces a newer one. */
let lastSave = Promise.resolve();

/** The tour goes on without an answer. */
const send =
  (address: string, params: Record<string, unknown>): AppThunk =>
  (_, getState) => {
    const url = `/${selectIdentity(getState()).customerId}/onboarding/${address}`;
    const signOutsBefore = signOutCount();
    lastSave = lastSave
      .then(async () => {
        // What has waited for so long would change the next person's records.
        if (signOutCount() !== signOutsBefore) return;
        await apiRequest({ url, method: 'put', params, timeout: PATIENCE_MS }, getState);
      })
      .catch(getGeneralCatchError);
  };

const sendRecord = ({ description, currentStep, totalStep, visible }: StageRecord) =>
  send('onboardingSave', { description, current: currentStep, total: totalStep, visible });

export const rememberStep =
  (description: number, seen: number, totalStep: number): AppThunk =>
  (dispatch, getState) => {
    // What is done stays done when people look at it once more.
    const currentStep = isComplete(recordOf(getState(), description)) ? totalStep : seen;
    const record = { description, currentStep, totalStep, visible: true };
    dispatch(recordKept(record));
    // Some people leave the page instead of pressing the last button.
    dispatch(sendRecord({ ...record, visible: seen < totalStep }));
  };

export const endStage =
  (description: number): AppThunk =>
  (dispatch, getState) => {
    const record = { ...NO_RECORD, ...recordOf(getState(), description), description, visible: false };
    dispatch(recordKept(record));
    dispatch(sendRecord(record));
  };

/** Offers a stage again. As long as it is not known how far people came, nothing of that is overwritten. */
export const reopenStage =
  (description: number): AppThunk =>
  (dispatch, getState) => {
    if (!areRecordsKnown(getState())) return;
    const record = { ...NO_RECORD, ...recordOf(getState(), description), description, visible: true };
    dispatch(recordKept(record));
    dispatch(sendRecord(record));
  };

/** Offers the whole tour again. */
export const reopenTour = (): AppThunk => (dispatch, getState) => {
  for (const record of selectResult(getState(), 'onboarding') ?? []) {
    dispatch(recordKept({ ...record, visible: true }));
  }
  dispatch(send('onboardingChangeVisible', { visible: true }));
};

/** There is nothing to show in a stage on this page; it is offered at the next visit. */
export const putOffStage = (description: number) => recordKept({ ...NO_RECORD, description, visible: false });
