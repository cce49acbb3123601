import { mapValues, omit, pick } from 'es-toolkit';
import { isTrue, sameId } from '~/core/legacy';
import { addNotificationError, addNotificationWarning } from '~/core/notices';
import type { AppThunk, StoreState } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { type ActivityTypeId, roundKindOf } from '~/data/activityTypeTable';
import type { SaveContext } from '../editors/saveRecordOf';
import type { PartLoad, SideLoad } from '../editors/useRecordLoads';
import { isSame } from '../form/isSame';
import { periodOf } from '../rounds/period';
import { changeRound, loadRoundNotRecurrent, type RoundRecord } from '../rounds/roundRecords';
import { roundRow, specialKinds } from '../rounds/roundRow';
import { selectRelationships } from './activities';
import { activityNeeds } from './activityNeeds';
import type { ActivityValues } from './activityValues';
import { isFree } from './linkToModule';
import { placeActivity } from './placing';

type Field = keyof ActivityValues;

/**
 * What a type that has a module to itself asks about that module: learners play by its rules, so they are stored there. The
 * form edits them as if they were the activity's.
 */
export interface ModuleRules {
  /** the module's own fields, by the form's names for them */
  own: Partial<Record<Field, string>>;
  /** what holds for messages among colleagues: a record of its own in the module */
  criteria?: { name: 'acknowledgement_criteria' | 'feedback_criteria'; fields: Field[] };
}

const FLAGS: Field[] = ['allow_partial_score', 'overcome_goal'];

/** Where a stored activity stands: in the module that it was opened from, or else in its first. */
function placeOf(state: StoreState, { activityId, roundId }: Record<string, string>) {
  const modules = selectRelationships(state, activityId);
  return modules.find((module) => sameId(module.roundId, roundId)) ?? modules[0];
}

/** The module that counts. */
const moduleOf = (state: StoreState, address: Record<string, string>) =>
  address.activityId ? placeOf(state, address)?.roundId : address.roundId;

/** The module's record: each of its kinds has an address of its own, and only one of them knows it. */
export const partsOfModule: PartLoad[] = [
  { entity: roundRow.entity, load: loadRoundNotRecurrent },
  ...specialKinds.map(({ entity, load }) => ({
    entity,
    load: (customerId: string, roundId: string) => load(customerId, { roundId }),
  })),
].map(({ entity, load }) => ({
  entity,
  load(customerId, ids, state) {
    const roundId = moduleOf(state, ids);
    return roundId ? load(customerId, String(roundId)) : undefined;
  },
}));

/** What the form needs beside the activity and its module. */
export const needsBesideModule: SideLoad[] = activityNeeds.filter(
  ({ entity }) => !partsOfModule.some((part) => part.entity === entity),
);

function valuesIn({ own, criteria }: ModuleRules, module: RoundRecord): Partial<ActivityValues> {
  const ownValues = mapValues(own as Record<string, string>, (name, field) =>
    FLAGS.includes(field as Field) ? isTrue(module[name]) : module[name],
  );
  const messages = criteria && (module[criteria.name] as Partial<ActivityValues> | undefined);
  return { ...ownValues, ...(messages && pick(messages, criteria.fields)) };
}

/** The rules that the store holds, if the activity stands in a module. */
export function readRules(
  rules: ModuleRules,
  { activity_id }: ActivityValues,
  state: StoreState,
  address: Record<string, string>,
): Partial<ActivityValues> {
  const isPlaced = moduleOf(state, { ...address, activityId: String(activity_id) });
  const module = isPlaced && (roundRow.find(state) as RoundRecord | undefined);
  return module ? { module_id: module.round_id, ...valuesIn(rules, module) } : {};
}

const fieldsOf = ({ own, criteria }: ModuleRules): Field[] => [
  ...(Object.keys(own) as Field[]),
  ...(criteria?.fields ?? []),
];

/** The activity without what is stored with its module. */
export const withoutRules = (rules: ModuleRules, activity: ActivityValues) =>
  omit(activity, ['module_id', ...fieldsOf(rules)]) as object as ActivityValues;

/** What a form knows of its module once the activity was taken out of there. */
export const noRules = (rules: ModuleRules): Partial<ActivityValues> =>
  Object.fromEntries(['module_id', ...fieldsOf(rules)].map((field) => [field, undefined]));

/** Puts the form's rules into the module's record; nothing where they are the same. */
const changesOf =
  (rules: ModuleRules, values: ActivityValues, customerId: string) =>
  (module: RoundRecord): Partial<RoundRecord> | undefined => {
    const { own, criteria } = rules;
    const stored = valuesIn(rules, module);
    if (fieldsOf(rules).every((field) => isSame(values[field], stored[field]))) return;

    const period = 'start_date' in own && periodOf(values);
    const ownFields = {
      ...Object.fromEntries(
        Object.entries(own as Record<Field, string>).map(([field, name]) => [name, values[field as Field]]),
      ),
      ...period,
    };
    if (!criteria) return ownFields;
    const sent = {
      ...(module[criteria.name] as object | undefined),
      ...period,
      ...pick(values, criteria.fields),
      customer_id: customerId,
      round_id: module.round_id,
      roundId: module.round_id,
    };
    // The service takes the rules of every kind by the first of these names, and tells them by the module's own.
    return { ...ownFields, acknowledgement_criteria: sent, [criteria.name]: sent };
  };

/** A new activity of these types takes an empty module. */
export const needFreeModule = (
  { activity_id }: ActivityValues,
  { isNew, address }: SaveContext,
): AppThunk<Promise<void>> => {
  const { roundId } = address;
  return async (dispatch) => {
    if (!isNew || !roundId || (await dispatch(isFree(roundId, activity_id)))) return;
    dispatch(addNotificationError(await dispatch(translateAsync('vyx.admin.ActivityForm.ModuleTaken'))));
    throw new Error('The module holds another activity by now.');
  };
};

/**
 * Puts a new activity into its module, which then becomes one of its kind. Later saves change the module's rules alone, before
 * answers are graded by them.
 */
export const placeWithRules =
  (
    type: ActivityTypeId,
    rules: ModuleRules,
    values: ActivityValues,
    context: SaveContext,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { isNew, address, customerId } = context;
    const kind = roundKindOf(type);
    const place = isNew
      ? address
      : placeOf(getState(), { ...address, activityId: String(values.activity_id) });
    const roundId = place?.roundId;
    if (isNew) await dispatch(placeActivity(values, context));
    if (kind && roundId) {
      const change = values.module_id ? changesOf(rules, values, customerId) : undefined;
      await dispatch(changeRound(kind, customerId, roundId, change));
    }
    // They come with the next save, and the form looks as it did before.
    if (isNew && roundId && rules.criteria) {
      const text = await dispatch(translateAsync('vyx.admin.ActivityForm.RulesMissing'));
      dispatch(addNotificationWarning(text));
    }
    if (isNew) return;
    // What learners have sent counts by the new rules, wherever the activity was opened.
    const inModule = place && { competitionId: String(place.competitionId), roundId: String(roundId) };
    await dispatch(placeActivity(values, { ...context, address: { ...address, ...inModule } }));
  };
