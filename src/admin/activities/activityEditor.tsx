import { type UseFormReturn, useWatch } from 'react-hook-form';
import { selectResult } from '~/core/store/entities';
import { type AppThunk, type StoreState, useAppSelector } from '~/core/store/store';
import { type ActivityTypeId, type ActivityTypeName, activityTypeTable } from '~/data/activityTypeTable';
import { MAX_TAKE } from '~/data/listConstants';
import type { NoRecordProps } from '../kit/editors/NoRecord';
import { recordEditor } from '../kit/editors/recordEditor';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import { defineRecordLoad, type SideLoad } from '../kit/editors/useRecordLoads';
import type { FormTab } from '../kit/form/elements';
import { isUntried, loadAnyAttempt } from '../rounds/attempts/untried';
import { closingLoss } from '../rounds/period';
import { storedRound } from '../rounds/roundRow';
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
import { isPlacedHere, keepsAttempts, offersOf, placeActivity, prepareModule } from './placing';
import { type QuestionsBeside, recogniseQuestions, saveQuestionsBeside } from './questions/questionsBeside';
import { changesRightAnswers, recogniseAlternatives } from './rightAnswers';
import { SharedNotice } from './SharedNotice';
import { inWordsOf } from './wording';

/**
 * Activity types whose record is already declared in `src/player/`, so it must not be declared again below.
 */
type PlayedName = 'Alura' | 'Certificate' | 'Teams';
type EditedName = Exclude<ActivityTypeName, PlayedName>;

declare module '~/core/store/entityBodies' {
  interface EntityBodies extends Record<`activityType${EditedName}`, ResultBody<ActivityValues>> {}
}

interface CommonChange {
  tab?: ActivityTab;
  required?: true;
  /** translation keys of texts that replace the common ones */
  label?: string;
  placeholder?: string;
  help?: string;
}

/** The parts that differ between the editors of the activity types. */
export interface ActivityEditorRow {
  type: ActivityTypeId;
  /**
   * type to send for a new activity, if the service itself chooses the final type by the activity's fields
   */
  newAs?: ActivityTypeId;
  /** style class of the editor; also part of the translation keys of its texts, unless `words` is set */
  block?: string;
  words?: string;
  form?: string;
  /** true if the title, picture and statement come from another system */
  isGiven?: boolean;
  /** true if the statement is a short plain text */
  hasShortStatement?: boolean;
  /** fields at the top of the form, such as one that fills in other fields */
  first?: ActivityElement[];
  /** fields after the common basic ones */
  basic?: ActivityElement[];
  /** fields after the picture */
  advanced?: ActivityElement[];
  /** further data that the form needs */
  needs?: SideLoad[];
  /** questions that are stored separately from the activity */
  questions?: QuestionsBeside;
  /** changes to fields and tabs that all activity types share, by name; `false` removes one */
  common?: Partial<Record<keyof ActivityValues | ActivityTab, false | CommonChange>>;
  /** names the fields of the form that are stored in the activity's module, not in the activity */
  rules?: ModuleRules;
  start?: Partial<ActivityValues>;
  /** beginning of the code that a new activity gets, by which other systems know the activity */
  codePrefix?: string;
  /** groups of fields that are valid only together */
  together?: (keyof ActivityValues)[][];
  /** completes a stored activity with fields that exist only in the form */
  read?: (activity: ActivityValues) => ActivityValues;
  /** changes the values before they are sent; `stored` is undefined for a new activity */
  clean?: (activity: ActivityValues, stored: ActivityValues | undefined, context: SaveContext) => object;
  /** requests to send once the activity is saved; must not show notices of their own */
  also?: (
    activity: ActivityValues,
    stored: ActivityValues | undefined,
    context: SaveContext,
  ) => AppThunk<Promise<unknown>>[];
  /** message shown if the activity was deleted */
  gone?: NoRecordProps;
  /** translation key of the notice after a save, if the usual text does not fit */
  successKey?: string;
  /** opens a new activity again after its first save, for fields that need a stored activity */
  reopensNew?: boolean;
  /** when the form offers a picture for the activity; if missing, always */
  picture?: 'never' | 'onceStored';
  compressesPicture?: boolean;
  /** shows a field for who may see comments */
  hasAudience?: boolean;
  /** sets "comments allowed at any time" whenever people switch comments on or off */
  startsPermissionAnew?: boolean;
  /**
   * always offers to delete learners' attempts after a change, even if the module's or environment's settings
   * don't
   */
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

/** Shows the tabs for comments and modules only once the activity is stored. */
function useTabs({ control }: UseFormReturn<ActivityValues>) {
  const activityId = useWatch({ control, name: 'activity_id' });
  const count = useAppSelector((state) => selectRelationships(state, activityId).length);
  const visible = Boolean(activityId);
  return { comments: { visible }, modules: { visible, count, alert: count === 0 } };
}

/** Never preselect `reopen_attempts`, whatever the last save sent: it clears learners' attempts. */
const read = (activity: ActivityValues): ActivityValues => ({
  ...activity,
  reopen_attempts: false,
  skill_id: activity.skills_activities?.[0]?.skills?.skill_id ?? null,
});

/**
 * Returns a form field or tab that all activity types share, with this type's changes to it; empty if this
 * type doesn't have it.
 */
function ownElement({ common = {} }: ActivityEditorRow, element: ActivityElement): ActivityElement[] {
  const own =
    (element.tab && common[element.tab]) ??
    ('name' in element ? common[element.name as keyof ActivityValues] : {});
  return own === false ? [] : [{ ...element, ...own } as ActivityElement];
}

/** Makes the editor for a type of activity. */
export function activityEditor(row: ActivityEditorRow) {
  const { type, newAs = type, rules, codePrefix } = row;
  const { name } = activityTypeTable[type];
  const { block = `ActivityForm${name}`, words = block } = row;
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
  /** Whether a save makes the service grade answers in the address's module again, by other right answers. */
  const isGradedAnew = (values: ActivityValues, context: SaveContext) => {
    const stored = storedWithQuestions(context);
    return stored && isPlacedHere(values, context) && changesRightAnswers(type, stored, values);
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
    recognise: questions ? recogniseQuestions(questions) : recogniseAlternatives,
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
    prepare: (values, context) =>
      isGradedAnew(values, context)
        ? loadAnyAttempt(context.customerId, String(context.address.roundId))
        : undefined,
    losses: (values, context) => [
      ...(isGradedAnew(values, context) && !isUntried(context.state)
        ? ['vyx.admin.RoundFormActivities.DeletionLoss']
        : []),
      ...(rules?.own.end_date && values.module_id ? closingLoss(values, storedRound(context.state)) : []),
    ],
    offers: offersOf,
    before: rules ? needFreeModule : prepareModule,
    send: (values: ActivityValues, context) => ({
      ...clean(rules ? withoutRules(rules, values) : values, storedIn(values, context), context),
      competitionId: Number(context.address.competitionId ?? 0),
      round_id: values.round_id || Number(context.address.roundId) || undefined,
      track_id: values.track_id || Number(context.address.trackId) || undefined,
      // The service expects one entry even without a skill; its id is 0 if people have chosen none.
      skills_activities: [{ skill_id: values.skill_id && Number(values.skill_id) }],
    }),
    also: (values, context) => [
      async (dispatch) => {
        // Save the activity's questions first, because the next request grades learners' answers by them.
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
      'competitionRound',
      'competitionTracks',
      // Learners' pages read the rules for thanks and feedback from `attempt` and `feedbackRules`, so load
      // both again after a save.
      ...(rules?.criteria ? (['attempt', 'feedbackRules'] as const) : []),
    ],
  });

  // biome-ignore lint/correctness/noComponentHookFactories: each editor is made once, when its file arrives
  return function ActivityEditor() {
    return (
      <div className={block}>
        <ActivityFormTitle />
        <SharedNotice />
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
