/*
 * Configures the administration's list of activities, from loading and searching to adding,
 * editing and deleting. `load` turns the chosen filters into a request, and `read` shapes each
 * loaded record into a row whose fields the columns and the edit command look up by name.
 */
import { activityTypeLabel } from '~/data/activityTypeTable';
import { MAX_TAKE } from '~/data/listConstants';
import { AuthorHelp } from '../kit/AuthorHelp';
import { recordList } from '../kit/list/recordList';
import { textOf } from '../kit/texts';
import { loadActivities } from './activities';

export default recordList({
  label: 'vyx.admin.ActivityList.Activity',
  plural: 'vyx.admin.editorNavBar.Atictivities',
  command: 'activity/all',
  testId: 'ActivityList',
  entity: 'activities',
  // Without `loadAll`, `take` stays undefined and `loadActivities` gets no explicit limit from
  // here.
  load: (customerId, { activityTypeId, competitionId, search, status, loadAll }) =>
    loadActivities(customerId, {
      activityTypeId,
      competitionId,
      search,
      status,
      take: loadAll ? MAX_TAKE : undefined,
    }),
  reload: ['competitionRound', 'competitionTracks'],
  // Copies the type's ID to the top level, where `edit.params` looks for it, and replaces the
  // nested type with one that has the label for the column 'activityType.label'. The spread comes
  // first, since later fields must override the record's own.
  read(activity, t) {
    const { activityTypeId } = activity.activityType;
    return {
      ...activity,
      activityTypeId,
      activityType: { activityTypeId, label: textOf(t, activityTypeLabel(activityTypeId)) },
      helpInRow: { colKey: 'title', help: <AuthorHelp record={activity} /> },
    };
  },
  id: 'activityId',
  name: 'title',
  columns: {
    activityId: { label: '#' },
    title: { label: 'vyx.admin.ActivityList.Title' },
    'activityType.label': { label: 'vyx.admin.ActivityList.Type' },
    totalOfRounds: {
      label: 'vyx.admin.ActivityList.Missions',
      customClass: [{ 'label-danger': { equal: 0 } }, { 'label-light': { notequal: 0 } }],
    },
  },
  narrowedBy: ['activityTypeId', 'competitionId'],
  search: 'vyx.admin.EditorDefaultList.FilterIdOrName',
  canLoadAll: true,
  add: { command: 'activity/add', takes: ['activityTypeId'] },
  edit: {
    command: 'activity/edit',
    params: { activityId: 'activityId', activityTypeId: 'activityTypeId' },
  },
  remove: {
    question: 'vyx.admin.ActivityList.ConfirmDelete',
    loss: 'vyx.admin.RoundFormActivities.DeletionLoss',
    path: 'activities',
    param: 'activityIds',
  },
});
