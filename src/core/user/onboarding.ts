import { getGeneralCatchError } from '../errors';
import { camelCaseKeys } from '../http/camelCaseKeys';
import { apiRequest } from '../http/httpClients';
import { defineLoad } from '../loads/defineLoad';
import { sessionStore } from '../session/sessionStore';
import { clearEntity, mergeEntityResult, selectResult } from '../store/entities';
import type { AppThunk, StoreState } from '../store/store';
import { setSubmitting } from '../store/ui';

type Id = string | number;

/** How far an administrator came in one stage of the guided tour. */
export interface OnboardingStage {
  onboardingId: number;
  /** number of the stage; 999 for the closing one, which does not count as progress */
  description: number | string;
  currentStep: number;
  totalStep: number;
  /** to be offered again */
  visible: boolean;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    onboarding: ResultBody<OnboardingStage[]>;
  }
}

const STAGES_COPY = 'onboardingStages';

const stagesAddress = (customerId: Id) => `/${customerId}/onboarding/getonboardingbyuser`;

export const loadOnboarding = defineLoad({
  entity: 'onboarding',
  request: (customerId: Id) => ({ url: stagesAddress(customerId) }),
});

export const clearOnboarding = () => clearEntity('onboarding');

export const selectOnboarding = (state: StoreState): OnboardingStage[] | null =>
  selectResult(state, 'onboarding') ?? null;

/** The stages beside the store, with a copy on the device from which the tour tells its progress. */
export const loadOnboardingAsync =
  (customerId: Id): AppThunk<Promise<OnboardingStage[] | undefined>> =>
  async (_, getState) => {
    try {
      const { data } = await apiRequest<{ result?: unknown }>({ url: stagesAddress(customerId) }, getState);
      const stages = camelCaseKeys(data.result ?? []) as OnboardingStage[];
      sessionStore.set(STAGES_COPY, JSON.stringify(stages));
      return stages;
    } catch (error) {
      getGeneralCatchError(error);
    }
  };

interface StageProgress {
  customerId: Id;
  /** number of the stage */
  description: number | string;
  current: number;
  total: number;
  id?: Id;
  visible: boolean;
}

/** Remembers how far a stage came. The tour goes on without it. */
export const setOnboardingAsync =
  ({ customerId, ...params }: StageProgress): AppThunk<Promise<void>> =>
  async (_, getState) => {
    const url = `/${customerId}/onboarding/onboardingSave`;
    await apiRequest({ url, method: 'put', params }, getState).catch(getGeneralCatchError);
  };

/** Offers every stage again. */
export const setOnboardingVisibleAsync =
  ({ customerId }: { customerId: Id }): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch(setSubmitting(true));
    try {
      const url = `/${customerId}/onboarding/onboardingChangeVisible`;
      await apiRequest({ url, method: 'put', params: { visible: 'true' }, data: {} }, getState);
      await dispatch(loadOnboarding(customerId));
    } catch (error) {
      getGeneralCatchError(error);
    }
    dispatch(setSubmitting(false));
  };

/** What an administrator has already tried, for the checklist of the first steps. */
export type OnboardingChecklist = Partial<
  Record<'Etapas' | 'Usuarios' | 'MISSAO' | 'Relatorio' | 'Analytics' | 'Email', boolean>
>;

export const loadOnboardingProgressAsync =
  ({ customerId }: { customerId: Id }): AppThunk<Promise<OnboardingChecklist | undefined>> =>
  async (_, getState) => {
    try {
      const url = `/${customerId}/onboarding/onboardingProgress`;
      return (await apiRequest<OnboardingChecklist>({ url }, getState)).data;
    } catch (error) {
      getGeneralCatchError(error);
    }
  };

/** Shares how much of the whole tour is done, in percent. */
export const setOnboardingProgress = (progress: { progress: number }) =>
  mergeEntityResult('totalProgressOnboarding', progress);

export const setOnboardingRunning = (running: { isRunning: boolean }) =>
  mergeEntityResult('totalProgressOnboarding', running);
