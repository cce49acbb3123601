import { type UseFormReturn, useWatch } from 'react-hook-form';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { selectResult } from '~/core/store/entities';
import { type AppThunk, type StoreState, useAppSelector } from '~/core/store/store';
import { type ActivityTypeId, activityTypeTable } from '~/data/activityTypeTable';
import type { EntityName } from '~/data/entityNames';
import { MAX_TAKE } from '~/data/listConstants';
import { recordEditor } from '../editors/recordEditor';
import type { SaveContext } from '../editors/saveRecordOf';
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
  pictureElements,
  WHOLE_ENVIRONMENT,
} from './commonElements';
import { offersOf, placeActivity, prepareModule } from './placing';
import { type QuestionsBeside, recogniseQuestions, saveQuestionsBeside } from './questions/questionsBeside';
import { inWordsOf } from './wording';

type NameIn<Entity> = Entity extends `activityType${infer Name}` ? Name : never;
type ActivityName = NameIn<EntityName>;
/** Players show the records of these, too, and know them by fields of their own. */
type PlayedName = 'Alura' | 'Certificate' | 'Form' | 'Teams';

declare module '~/core/store/entityBodies' {
  interface EntityBodies
    extends Record<`activityType${Exclude<ActivityName, PlayedName>}`, ResultBody<ActivityValues>> {}
}

/** What the editor of one type of activity has of its own. */
export interface ActivityEditorRow {
  type: ActivityTypeId;
  /** the type as which a new one is sent, where the service tells by its fields which of the two it is */
  newAs?: ActivityTypeId;
  /** The form, the record's place in the store and what follows here are called after it, where nothing else is said. */
  name: ActivityName;
  /** class of the editor's block, and scope of its texts unless `words` names another one */
  block?: string;
  words?: string;
  form?: string;
  /** what it does without of what others have */
  lacks?: ('workload' | 'comments')[];
  /** its name, its picture and what it asks come from somebody else */
  isGiven?: boolean;
  /** characters that its statement may have, where somebody else takes it, too */
  statementLimit?: number;
  /** asked before everything else, since it fills in some of that */
  first?: ActivityElement[];
  /** asked after what every activity begins with */
  basic?: ActivityElement[];
  /** asked after the picture */
  advanced?: ActivityElement[];
  /** questions that are stored beside it */
  questions?: QuestionsBeside;
  start?: Partial<ActivityValues>;
  /** fields that say something only as a whole */
  together?: (keyof ActivityValues)[][];
  /** adds what only the form knows to a stored activity */
  read?: (activity: ActivityValues) => ActivityValues;
  /** mends the values before they are sent; an activity that is stored already comes as it is by now */
  clean?: (activity: ActivityValues, stored: ActivityValues | undefined, context: SaveContext) => object;
  /** saves that follow the activity's own, silent as they are */
  also?: (
    activity: ActivityValues,
    stored: ActivityValues | undefined,
    context: SaveContext,
  ) => AppThunk<Promise<unknown>>[];
  /** opens a new one again once it is stored, for what can be given only then */
  reopensNew?: boolean;
  /** whether it has a picture, for those that don't always have one */
  picture?: 'never' | 'onceStored';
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
  parameters: { label: 'vyx.admin.Tabs.TabParameters' },
  scenes: { label: 'vyx.admin.ActivityFormSimulator.Parameters' },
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
  const { type, newAs = type, name, block = `ActivityForm${name}`, words = block } = row;
  const pathOf = (id: ActivityTypeId) => `activities/${activityTypeTable[id].path}`;
  const { form = `editorActivity${name}Form`, basic = [], advanced = [] } = row;
  const { read: readOwn = (stored) => stored, clean = (values) => values } = row;
  const { questions } = row;
  const entity = `activityType${name}` as const;
  const storedIn = ({ activity_id }: ActivityValues, { state }: SaveContext) =>
    activity_id ? (selectResult(state, entity) as ActivityValues | undefined) : undefined;
  const readWith = (stored: ActivityValues, state: StoreState) => {
    const activity = read(readOwn(stored));
    return questions?.read(activity, state) ?? activity;
  };
  const storedWithQuestions = ({ newest, state }: SaveContext) => {
    const stored = newest && (selectResult(state, entity) as ActivityValues | undefined);
    return stored && readWith(stored, state);
  };
  const elements = [
    ...(row.first ?? []),
    ...basicElements(row),
    ...basic,
    ...pictureElements(row),
    ...advanced,
    ...advancedElements(row),
    ...(row.lacks?.includes('comments')
      ? []
      : [...commentElements(row), { tab: 'comments', component: ActivityFormComments } as const]),
    { tab: 'modules', component: ActivityFormRelationships } as const,
  ];

  const Form = recordEditor({
    form,
    entity,
    load: defineRecordLoad(entity, pathOf(type)),
    param: 'activityId',
    path: ({ activity_id }) => pathOf(activity_id ? type : newAs),
    id: 'activity_id',
    findNew: {
      by: 'title',
      list: (customerId, { title: search }) =>
        loadActivities(customerId, { search, status: 'all', take: MAX_TAKE }),
    },
    parts: questions && [questions.part],
    recognise: questions && recogniseQuestions(questions),
    needs: activityNeeds,
    together: row.together,
    read: (stored, state) => readWith(stored as ActivityValues, state),
    start: ({ order }) => ({
      order: Number(order) || 1,
      skill_id: 0,
      reopen_attempts: false,
      comment_moment_answer_id: COMMENT_ALWAYS,
      ...(row.hasAudience && { comment_target_audience_id: WHOLE_ENVIRONMENT }),
      ...row.start,
    }),
    elements: (state: StoreState) => inWordsOf(`vyx.admin.${words}`, elements, state),
    tabs,
    useTabs,
    offers: offersOf,
    before: prepareModule,
    send: (values: ActivityValues, context) => ({
      ...clean(values, storedIn(values, context), context),
      competitionId: Number(context.address.competitionId ?? 0),
      round_id: Number(context.address.roundId) || values.round_id,
      track_id: Number(context.address.trackId) || values.track_id,
      skills_activities: values.skill_id ? [{ skill_id: Number(values.skill_id) }] : [],
    }),
    also: (values, context) => [
      async (dispatch) => {
        // Attempts are graded by them.
        if (questions)
          await dispatch(saveQuestionsBeside(questions, values, storedWithQuestions(context), context));
        await dispatch(placeActivity(values, context));
      },
      ...(row.also?.(values, storedIn(values, context), context) ?? []),
    ],
    opensNew: row.reopensNew ? 'activity/edit' : undefined,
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
