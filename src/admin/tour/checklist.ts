import { getGeneralCatchError } from '~/core/http/errors';
import { apiRequest } from '~/core/http/httpClients';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk, StoreState } from '~/core/store/store';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { selectUserPermissionIds } from '~/core/user/permissions';
import { loadUserPermissions } from '../kit/host/rights';
import { TOUR_STAGES } from './stages';
import { hasSeenTour, isStageOffered } from './tourState';

export type ChecklistId = 'Etapas' | 'Usuarios' | 'MISSAO' | 'Relatorio' | 'Analytics';

/** What the service says is done. */
export type ChecklistFlags = Partial<Record<ChecklistId, boolean>>;

interface ChecklistRow {
  id: ChecklistId;
  label: string;
  /** the stage of the tour that it opens; without one, the next */
  stage?: number;
}

const ROWS: ChecklistRow[] = [
  { id: 'Etapas', label: 'vyx.admin.HeaderTourOnboarding.Tour' },
  { id: 'Usuarios', label: 'vyx.admin.HeaderTourOnboarding.Users', stage: 8 },
  { id: 'MISSAO', label: 'vyx.admin.HeaderTourOnboarding.Modules', stage: 2 },
  { id: 'Relatorio', label: 'vyx.admin.HeaderTourOnboarding.Reports', stage: 9 },
  { id: 'Analytics', label: 'vyx.admin.HeaderTourOnboarding.Analytics', stage: 10 },
];

export const stageOf = (number?: number) => TOUR_STAGES.find(({ stage }) => stage === number);

/** The first steps that there are screens for. */
export const checklistOf = (state: StoreState, flags: ChecklistFlags = {}) =>
  ROWS.filter(({ stage }) => !stage || isStageOffered(state, stageOf(stage)!)).map((row) => ({
    ...row,
    isDone: flags[row.id] === true || (!row.stage && hasSeenTour(state)),
  }));

/** What is done, and what this administrator may do; nothing counts as done when it cannot be had. */
export const loadChecklist = (): AppThunk<Promise<ChecklistFlags>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  // The administration's bar asks for itself, and waits for its own answer.
  const areRightsAsked =
    selectIsEditorModeEnabled(getState()) || selectUserPermissionIds(getState()).length > 0;
  if (!areRightsAsked) dispatch(loadUserPermissions(customerId, userId));
  try {
    const url = `/${customerId}/onboarding/onboardingProgress`;
    return (await apiRequest<ChecklistFlags>({ url }, getState)).data;
  } catch (error) {
    getGeneralCatchError(error);
    return {};
  }
};
