import { type UseFormReturn, useWatch } from 'react-hook-form';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { type ActivityTypeId, activityTypeTable } from '~/data/activityTypeTable';
import type { EntityName } from '~/data/entityNames';
import { MAX_TAKE } from '~/data/listConstants';
import { recordEditor } from '../editors/recordEditor';
import { defineRecordLoad } from '../editors/useRecordLoads';
import type { FormTab } from '../form/elements';
import { ActivityFormComments } from './ActivityFormComments';
import { ActivityFormRelationships } from './ActivityFormRelationships';
import { ActivityFormTitle } from './ActivityFormTitle';
import { loadActivities, selectRelationships } from './activities';
import { activityNeeds } from './activityNeeds';
import type { ActivityElement, ActivityTab, ActivityValues } from './activityValues';
import {
  advancedElements,
  basicElements,
  COMMENT_ALWAYS,
  commentElements,
  pictureElement,
  WHOLE_ENVIRONMENT,
} from './commonElements';
import { offersOf, placeActivity, prepareModule } from './placing';
import { inWordsOf } from './wording';

type NameIn<Entity> = Entity extends `activityType${infer Name}` ? Name : never;
/** Players show the records of the others, too, and know them by fields of their own. */
type ActivityName = Exclude<NameIn<EntityName>, 'Alura' | 'Certificate' | 'Form' | 'Teams'>;

declare module '~/core/store/entityBodies' {
  interface EntityBodies extends Record<`activityType${ActivityName}`, ResultBody<ActivityValues>> {}
}

/** What the editor of one type of activity has of its own. */
export interface ActivityEditorRow {
  type: ActivityTypeId;
  /** The form, the record's place in the store and what follows here are called after it, where nothing else is said. */
  name: ActivityName;
  /** class of the editor's block, and scope of its texts */
  block?: string;
  form?: string;
  /** asked after what every activity begins with */
  basic?: ActivityElement[];
  /** asked after the picture */
  advanced?: ActivityElement[];
  start?: Partial<ActivityValues>;
  /** mends the values before they are sent */
  clean?: (activity: ActivityValues) => ActivityValues;
  compressesPicture?: boolean;
  /** lets the administrator say who sees comments */
  hasAudience?: boolean;
  /** allowing comments, or not, takes back when they are allowed */
  startsPermissionAnew?: boolean;
  /** offers to ask learners again even where the module has no such rule */
  alwaysReopens?: boolean;
}

const tabs: Record<ActivityTab, FormTab> = {
  basic: { label: 'vyx.admin.Tabs.TabBasic' },
  advanced: { label: 'vyx.admin.Tabs.TabAdvanced' },
  comments: { label: 'vyx.admin.Tabs.TabComment' },
  modules: { label: 'vyx.admin.Tabs.TabLink' },
};

/** There is something to comment on, and to put into modules, once the activity is stored. */
function useTabs({ control }: UseFormReturn<ActivityValues>) {
  const activityId = useWatch({ control, name: 'activity_id' });
  const count = useAppSelector((state) => selectRelationships(state, activityId).length);
  const visible = Boolean(activityId);
  return { comments: { visible }, modules: { visible, count, alert: count === 0 } };
}

/** Clearing attempts is asked for anew each time, whatever the last save asked for. */
const read = (activity: ActivityValues): ActivityValues => ({
  ...activity,
  reopen_attempts: false,
  skill_id: activity.skills_activities?.[0]?.skills?.skill_id ?? 0,
});

/** The editor of a type of activity, from what is its own. */
export function activityEditor(row: ActivityEditorRow) {
  const { type, name, block = `ActivityForm${name}` } = row;
  const path = `activities/${activityTypeTable[type].path}`;
  const { form = `editorActivity${name}Form`, basic = [], advanced = [], clean = (values) => values } = row;
  const entity = `activityType${name}` as const;
  const elements = [
    ...basicElements,
    ...basic,
    pictureElement(row),
    ...advanced,
    ...advancedElements(row),
    ...commentElements(row),
    { tab: 'comments', component: ActivityFormComments } as const,
    { tab: 'modules', component: ActivityFormRelationships } as const,
  ];

  const Form = recordEditor({
    form,
    entity,
    load: defineRecordLoad(entity, path),
    param: 'activityId',
    path,
    id: 'activity_id',
    findNew: {
      by: 'title',
      list: (customerId, { title: search }) =>
        loadActivities(customerId, { search, status: 'all', take: MAX_TAKE }),
    },
    needs: activityNeeds,
    read,
    start: ({ order }) => ({
      order: Number(order) || 1,
      skill_id: 0,
      reopen_attempts: false,
      comment_moment_answer_id: COMMENT_ALWAYS,
      ...(row.hasAudience && { comment_target_audience_id: WHOLE_ENVIRONMENT }),
      ...row.start,
    }),
    elements: (state: StoreState) => inWordsOf(`vyx.admin.${block}`, elements, state),
    tabs,
    useTabs,
    offers: offersOf,
    before: prepareModule,
    send: (values: ActivityValues, { address }) => ({
      ...clean(values),
      competitionId: Number(address.competitionId ?? 0),
      round_id: Number(address.roundId) || values.round_id,
      track_id: Number(address.trackId) || values.track_id,
      skills_activities: values.skill_id ? [{ skill_id: Number(values.skill_id) }] : [],
    }),
    also: (values, context) => [placeActivity(values, context)],
    reload: [ReloadKey.competitionRound, ReloadKey.competitionTracks],
  });

  // biome-ignore lint/correctness/noComponentHookFactories: each editor is made once, when its file arrives
  return function ActivityEditor() {
    return (
      <div className={block}>
        <ActivityFormTitle />
        <Form />
      </div>
    );
  };
}
