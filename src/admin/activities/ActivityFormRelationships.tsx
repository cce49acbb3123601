/*
 * Lists the modules that hold the activity being edited, and lets an administrator open them, take
 * the activity out of them or add it to another. The activity's ID comes from the form, its type
 * from the address, and the rows from the store. A removal deletes the chosen links first and then
 * empties the form's module rules if they belonged to one of the chosen modules. The panel above
 * the list handles adding and gets the same reload function as the bulk action.
 */
import { useFormContext, useWatch } from 'react-hook-form';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { sameId } from '~/core/legacy';
import { tellSaved } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { roundKindOf } from '~/data/activityTypeTable';
import { useFormActions } from '../kit/form/formActions';
import { DELETE_BUTTON, type ListAction, runAction } from '../kit/list/actions';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { useListFilters } from '../kit/list/useListFilters';
import { saveAll } from '../kit/saveAll';
import { useScreenLoad } from '../kit/useScreenLoads';
import { deleteRoundActivitiesAsync } from '../rounds/activities/roundActivityLinks';
import { screenInUse } from '../screensV2';
import { ActivityFormRelationshipsAdd } from './ActivityFormRelationshipsAdd';
import { type ActivityRelationship, loadActivitiesRelationships, selectRelationships } from './activities';
import type { ActivityValues } from './activityValues';
import { type ModuleRules, noRules } from './moduleRules';

const columns = {
  competitionId: { label: 'vyx.admin.ActivityFormRelationships.ColumnCompetitionId' },
  competitionName: { label: 'vyx.admin.ActivityFormRelationships.ColumnCompetition' },
  trackId: { label: 'vyx.admin.ActivityFormRelationships.ColumnTrackId' },
  trackDescription: { label: 'vyx.admin.ActivityFormRelationships.ColumnTrack' },
  roundId: { label: 'vyx.admin.ActivityFormRelationships.ColumnRoundId' },
  roundName: { label: 'vyx.admin.ActivityFormRelationships.ColumnMission' },
};

/** Removes an activity from the chosen modules. */
const unlink = (activityId: number): ListAction<ActivityRelationship> => ({
  ...DELETE_BUTTON,
  question: 'vyx.admin.ActivityFormRelationships.LabelDeleteAction',
  loss: 'vyx.admin.RoundFormActivities.DeletionLoss',
  // The customer is read from the state when the action runs. Each chosen row becomes one
  // deletion: rows for modules 7 and 9 give two removals that share `activityId` but differ in
  // `roundId`.
  run:
    (rows): AppThunk<Promise<void>> =>
    async (dispatch, getState) => {
      const { customerId } = selectIdentity(getState());
      const removals = rows.map(({ competitionId, roundId }) =>
        deleteRoundActivitiesAsync({ customerId, competitionId, roundId, activityId }, true),
      );
      // If `saveAll` rejects, `tellSaved` isn't reached, so nobody is told that a failed removal
      // was saved.
      await dispatch(saveAll(removals));
      await dispatch(tellSaved());
    },
});

/**
 * Without `rules`, a removal leaves the form's values alone.
 */
interface ActivityFormRelationshipsProps {
  /** the rules of a module that holds only this activity, if the form edits them */
  rules?: ModuleRules;
}

export function ActivityFormRelationships({ rules }: ActivityFormRelationshipsProps) {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  // `unlink` and the load need a number. An undefined form value would become NaN here, and null
  // would become 0.
  const activityId = Number(useWatch<ActivityValues, 'activity_id'>({ name: 'activity_id' }));
  const activityTypeId = getQuerystringByKey(useLocation(), 'activityTypeId') ?? '';
  const rows = useAppSelector((state) => selectRelationships(state, activityId));
  const roundEditor = useAppSelector((state) => screenInUse(state, 'round/edit'));
  // Modules for individual goals and for thanking colleagues don't work without their activity, so people
  // can't remove it from them.
  const stays = ['recurrents', 'acknowledgements'].includes(roundKindOf(activityTypeId) ?? '');
  const filtering = useListFilters('activity/edit');
  const loading = useScreenLoad(
    'activitiesRelationships',
    loadActivitiesRelationships(customerId, activityId),
  );
  // `getValues` reads the form at the moment of the call and doesn't render the component again,
  // which suits the check in `takeOut` after its wait.
  const { getValues } = useFormContext<ActivityValues>();
  const { noteStored } = useFormActions();
  // `run` is split off so that `takeOut` can wrap it, while the question, the loss warning and the
  // button's other settings pass unchanged to the list.
  const { run, ...action } = unlink(activityId);
  // Does the removal and then brings the form in line. If the form's `module_id` is 7, choosing
  // rows 7 and 9 empties the rules, while choosing only row 9 keeps them.
  const takeOut: typeof run = (chosen, filters) => async (dispatch) => {
    // Must come first: if the removal throws, the activity may still be in its module, and the
    // form keeps the rules.
    await dispatch(run(chosen, filters));
    // The activity has left the module whose rules the form shows. Empty these rules, or the next save would
    // write them to another module.
    if (rules && chosen.some(({ roundId }) => sameId(roundId, getValues('module_id')))) {
      noteStored(noRules(rules));
    }
  };

  return (
    <EditorDefaultList<ActivityRelationship>
      {...filtering}
      {...loading}
      {...{ rows, columns }}
      label="vyx.admin.ActivityFormRelationships.Mission"
      plural="vyx.admin.editorNavBar.Missions"
      command="activity/edit"
      testId="ActivityFormRelationships"
      id="roundId"
      name="roundName"
      edit={{
        command: roundEditor,
        params: { roundId: 'roundId', competitionId: 'competitionId', trackId: 'trackId' },
      }}
      bulkActions={
        stays
          ? []
          : [
              {
                ...action,
                // The current filters are added here because this callback takes only the chosen
                // rows from the list.
                run: (chosen) => dispatch(runAction(takeOut(chosen, filtering.filters), loading.loadAgain)),
              },
            ]
      }
      beforeList={
        <ActivityFormRelationshipsAdd
          {...{ activityId, activityTypeId }}
          isPlaced={rows.length > 0}
          onLinked={loading.loadAgain}
        />
      }
    />
  );
}
