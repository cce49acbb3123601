import { mapValues, omit, pick } from 'es-toolkit';
import { isTrue, sameId } from '~/core/legacy';
import { addNotificationError, addNotificationWarning } from '~/core/notifications/notices';
import type { AppThunk, StoreState } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { type ActivityTypeId, roundKindOf } from '~/data/activityTypeTable';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import type { PartLoad, SideLoad } from '../kit/editors/useRecordLoads';
import { isSame } from '../kit/form/isSame';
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
 * Fields of the activity's form that are stored in its module, for types with a module of their own.
 * Learners' results depend on these rules.
 */
export interface ModuleRules {
  /** names of the module's fields, by their names in the form */
  own: Partial<Record<Field, string>>;
  /** the part of the module with the rules for thanks or feedback, and the fields in it */
  criteria?: { name: 'acknowledgement_criteria' | 'feedback_criteria'; fields: Field[] };
}

const FLAGS: Field[] = ['allow_partial_score', 'overcome_goal'];

/** The module of a stored activity: the one from which the activity was opened, or the first. */
function placeOf(state: StoreState, { activityId, roundId }: Record<string, string>) {
  const modules = selectRelationships(state, activityId);
  return modules.find((module) => sameId(module.roundId, roundId)) ?? modules[0];
}

/** Id of the module whose rules the form edits. */
const moduleOf = (state: StoreState, address: Record<string, string>) =>
  address.activityId ? placeOf(state, address)?.roundId : address.roundId;

/**
 * Loads the module's record. Each kind of module has its own address, so this tries them all: only one finds
 * the record.
 */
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

/** The data in `activityNeeds`, except the module's record, which `partsOfModule` loads. */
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

/** The rules from the stored module, or none if the activity is in no module. */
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

/** The activity without the fields that are stored in its module. */
export const withoutRules = (rules: ModuleRules, activity: ActivityValues) =>
  omit(activity, ['module_id', ...fieldsOf(rules)]) as object as ActivityValues;

/** Empty rules, for an activity that was removed from its module. */
export const noRules = (rules: ModuleRules): Partial<ActivityValues> =>
  Object.fromEntries(['module_id', ...fieldsOf(rules)].map((field) => [field, undefined]));

/** The changes to the module's record, or undefined if the rules are unchanged. */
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
    // The service reads the rules for feedback from `acknowledgement_criteria`, too, but returns them in
    // `feedback_criteria`.
    return { ...ownFields, acknowledgement_criteria: sent, [criteria.name]: sent };
  };

/** Rejects if the module for a new activity is no longer empty. */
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
 * Adds a new activity to its module, and gives the module the kind for the activity's type, such as
 * `feedbacks`. For a stored activity, saves the module's rules and has answers graded again.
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
    // The rules for thanks and feedback can be entered only after the new activity is stored. Tell people,
    // since learners can't take part in the module without rules.
    if (isNew && roundId && rules.criteria) {
      const text = await dispatch(translateAsync('vyx.admin.ActivityForm.RulesMissing'));
      dispatch(addNotificationWarning(text));
    }
    if (isNew) return;
    // Have learners' answers graded by the new rules, even if the activity was not opened from its module.
    const inModule = place && { competitionId: String(place.competitionId), roundId: String(roundId) };
    await dispatch(placeActivity(values, { ...context, address: { ...address, ...inModule } }));
  };
