import { type UseFormReturn, useWatch } from 'react-hook-form';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { selectResult } from '~/core/store/entities';
import { type AppThunk, type StoreState, useAppSelector } from '~/core/store/store';
import { type ActivityTypeId, activityTypeTable } from '~/data/activityTypeTable';
import { MAX_TAKE } from '~/data/listConstants';
import type { NoRecordProps } from '../editors/NoRecord';
import { recordEditor } from '../editors/recordEditor';
import type { SaveContext } from '../editors/saveRecordOf';
import { defineRecordLoad, type SideLoad } from '../editors/useRecordLoads';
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
import {
  type ModuleRules,
  needFreeModule,
  needsBesideModule,
  partsOfModule,
  placeWithRules,
  readRules,
  withoutRules,
} from './moduleRules';
import { OncePlaced } from './OncePlaced';
import { keepsAttempts, offersOf, placeActivity, prepareModule } from './placing';
import { type QuestionsBeside, recogniseQuestions, saveQuestionsBeside } from './questions/questionsBeside';
import { inWordsOf } from './wording';

/** The types whose records editors alone load, as entities `activityType…`. */
type EditedName =
  | 'Acknowledgement'
  | 'AutomaticDissertative'
  | 'Dissertative'
  | 'External'
  | 'Feedback'
  | 'Form'
  | 'IndividualGoal'
  | 'Informative'
  | 'Inperson'
  | 'Kordex'
  | 'Live'
  | 'LudicHtml'
  | 'MicrosoftStream'
  | 'Minigame'
  | 'ModeratedUpload'
  | 'MultipleAnswers'
  | 'MultipleAnswersSearch'
  | 'MultipleChoice'
  | 'MultipleChoiceSearch'
  | 'Podcast'
  | 'QrcodeInperson'
  | 'Reading'
  | 'Scorm'
  | 'Simulator'
  | 'TrueOrFalse'
  | 'Video'
  | 'Vimeo'
  | 'Youtube'
  | 'Zoom';
/** The types whose records players load, too; `core/` declares their bodies. */
type PlayedName = 'Alura' | 'Certificate' | 'Teams';
type ActivityName = EditedName | PlayedName;

declare module '~/core/store/entityBodies' {
  interface EntityBodies extends Record<`activityType${EditedName}`, ResultBody<ActivityValues>> {}
}

interface CommonChange {
  tab?: ActivityTab;
  required?: true;
  /** keys of texts that the type has of its own */
  label?: string;
  placeholder?: string;
  help?: string;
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
  /** its name, its picture and its question come from another system */
  isGiven?: boolean;
  /** its statement is no more than a short text */
  hasShortStatement?: boolean;
  /** asked before everything else, since it fills in some of that */
  first?: ActivityElement[];
  /** asked after what every activity begins with */
  basic?: ActivityElement[];
  /** asked after the picture */
  advanced?: ActivityElement[];
  /** what its form cannot do without beside what all need */
  needs?: SideLoad[];
  /** questions that are stored beside it */
  questions?: QuestionsBeside;
  /** what is different about the fields and tabs that all have; false for those that it lacks */
  common?: Partial<Record<keyof ActivityValues | ActivityTab, false | CommonChange>>;
  /** what it asks about the module that it has to itself */
  rules?: ModuleRules;
  start?: Partial<ActivityValues>;
  /** A new one has a code in other systems from the start, which begins with this. */
  codePrefix?: string;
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
  /** what stands in place of one that is no longer stored */
  gone?: NoRecordProps;
  /** key of the notice after a save, where the usual one does not say it */
  successKey?: string;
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
  game: { label: 'vyx.admin.ActivityFormMinigame.Parameters' },
  preview: { label: 'vyx.admin.ActivityFormMinigame.Preview' },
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
  skill_id: activity.skills_activities?.[0]?.skills?.skill_id ?? null,
});

/** A common element as one type has it, if it does. */
function ownElement({ common = {} }: ActivityEditorRow, element: ActivityElement): ActivityElement[] {
  const own =
    (element.tab && common[element.tab]) ??
    ('name' in element ? common[element.name as keyof ActivityValues] : {});
  return own === false ? [] : [{ ...element, ...own } as ActivityElement];
}

/** The editor of a type of activity, from what is its own. */
export function activityEditor(row: ActivityEditorRow) {
  const { type, newAs = type, name, block = `ActivityForm${name}`, words = block, rules, codePrefix } = row;
  const pathOf = (id: ActivityTypeId) => `activities/${activityTypeTable[id].path}`;
  const { form = `editorActivity${name}Form`, basic = [], advanced = [] } = row;
  const { read: readOwn = (stored) => stored, clean = (values) => values } = row;
  const { questions } = row;
  const entity = `activityType${name}` as const;
  const storedIn = ({ activity_id }: ActivityValues, { state }: SaveContext) =>
    activity_id ? (selectResult(state, entity) as ActivityValues | undefined) : undefined;
  const readWith = (stored: ActivityValues, state: StoreState, address: Record<string, string>) => {
    const activity = {
      ...read(readOwn(stored)),
      ...(rules && readRules(rules, stored, state, address)),
    };
    return questions?.read(activity, state) ?? activity;
  };
  const storedWithQuestions = ({ newest, state, address }: SaveContext) => {
    const stored = newest && (selectResult(state, entity) as ActivityValues | undefined);
    return stored && readWith(stored, state, address);
  };
  const common = (shared: ActivityElement[]) => shared.flatMap((element) => ownElement(row, element));
  const elements = [
    ...(row.first ?? []),
    ...common(basicElements(row)),
    ...basic,
    ...pictureElements(row),
    ...advanced,
    ...common([
      ...advancedElements(row),
      ...commentElements(row),
      { tab: 'comments', component: ActivityFormComments },
      { tab: 'modules', component: () => <ActivityFormRelationships rules={rules} /> },
    ]),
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
    parts: rules ? partsOfModule : questions && [questions.part],
    recognise: questions && recogniseQuestions(questions),
    needs: [...(rules ? needsBesideModule : activityNeeds), ...(row.needs ?? [])],
    together: row.together,
    read: (stored, state, address) => readWith(stored as ActivityValues, state, address),
    start: ({ order }) => ({
      order: Number(order) || 1,
      skill_id: null,
      reopen_attempts: false,
      comment_moment_answer_id: COMMENT_ALWAYS,
      ...(row.hasAudience && { comment_target_audience_id: WHOLE_ENVIRONMENT }),
      ...(codePrefix && { external_code: `${codePrefix}_${Date.now()}` }),
      ...row.start,
    }),
    elements: (state: StoreState) => inWordsOf(`vyx.admin.${words}`, elements, state),
    tabs,
    useTabs,
    offers: offersOf,
    before: rules ? needFreeModule : prepareModule,
    send: (values: ActivityValues, context) => ({
      ...clean(rules ? withoutRules(rules, values) : values, storedIn(values, context), context),
      competitionId: Number(context.address.competitionId ?? 0),
      round_id: Number(context.address.roundId) || values.round_id,
      track_id: Number(context.address.trackId) || values.track_id,
      // One entry, also without a skill: 0 once people have chosen none.
      skills_activities: [{ skill_id: values.skill_id && Number(values.skill_id) }],
    }),
    also: (values, context) => [
      async (dispatch) => {
        // Attempts are graded by them.
        if (questions)
          await dispatch(saveQuestionsBeside(questions, values, storedWithQuestions(context), context));
        await dispatch(rules ? placeWithRules(type, rules, values, context) : placeActivity(values, context));
      },
      ...(row.also?.(values, storedIn(values, context), context) ?? []),
    ],
    staysOpen: questions && keepsAttempts,
    successKey: row.successKey,
    gone: row.gone,
    opensNew: row.reopensNew || rules ? 'activity/edit' : undefined,
    reload: [
      ReloadKey.competitionRound,
      ReloadKey.competitionTracks,
      // Learners' pages know the rules for messages among colleagues from these.
      ...(rules?.criteria ? (['attempt', 'feedbackRules'] as const) : []),
    ],
  });

  // biome-ignore lint/correctness/noComponentHookFactories: each editor is made once, when its file arrives
  return function ActivityEditor() {
    return (
      <div className={block}>
        <ActivityFormTitle />
        {rules ? (
          <OncePlaced>
            <Form />
          </OncePlaced>
        ) : (
          <Form />
        )}
      </div>
    );
  };
}
