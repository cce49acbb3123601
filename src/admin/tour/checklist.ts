import { apiRequest } from '~/core/http/httpClients';
import { logFailure } from '~/core/log';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk, StoreState } from '~/core/store/store';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { selectUserPermissionIds } from '~/core/user/permissions';
import { loadUserPermissions } from '../rights';
import { TOUR_STAGES } from './stages';
import { hasSeenTour, isStageOffered } from './tourState';

type ChecklistId = 'Etapas' | 'Usuarios' | 'MISSAO' | 'Relatorio' | 'Analytics';

/** Steps that are completed according to the service. */
export type ChecklistFlags = Partial<Record<ChecklistId, boolean>>;

interface ChecklistRow {
  id: ChecklistId;
  label: string;
  /** number of the stage to open; the next unseen stage if left out */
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

/** The checklist, without steps whose screens this administrator may not open. */
export const checklistOf = (state: StoreState, flags: ChecklistFlags = {}) =>
  ROWS.filter(({ stage }) => !stage || isStageOffered(state, stageOf(stage)!)).map((row) => ({
    ...row,
    isDone: flags[row.id] === true || (!row.stage && hasSeenTour(state)),
  }));

/**
 * Loads the completed steps, and the administrator's rights. After a failure, no step counts as completed.
 */
export const loadChecklist = (): AppThunk<Promise<ChecklistFlags>> => async (dispatch, getState) => {
  const { customerId, userId } = selectIdentity(getState());
  // While the editor mode is on, the administration's menu bar loads the administrator's rights itself.
  const areRightsAsked =
    selectIsEditorModeEnabled(getState()) || selectUserPermissionIds(getState()).length > 0;
  if (!areRightsAsked) dispatch(loadUserPermissions(customerId, userId));
  try {
    const url = `/${customerId}/onboarding/onboardingProgress`;
    return (await apiRequest<ChecklistFlags>({ url }, getState)).data;
  } catch (error) {
    logFailure(error);
    return {};
  }
};
