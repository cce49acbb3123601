import { isEqual } from 'es-toolkit';
import { AUDIENCE_ENTITY_TYPES, type AudienceEntity } from '~/data/audienceEntityTypes';
import { type LanguageText, textInPortuguese } from '../kit/languageTexts';
import { dimensionOfKey } from './dimensions';

export type Id = string | number;

/** A condition on one of the company's own fields, such as "department": a chosen option, or a comparison. */
export interface FieldValue {
  attribute_id?: number;
  /** 0 if the condition is a comparison, not a chosen option */
  entity_id?: Id;
  /** id of the chosen option */
  value?: Id;
  label?: string;
  name?: string;
  start_value?: string;
  /** upper bound of a range */
  end_value?: string;
  /** operator of the comparison */
  target_audience_criteria_type_id?: string;
}

export interface FieldSelection {
  /** name of the field, as people see it */
  label: string;
  values: FieldValue[];
}

/**
 * A filter for people: the ids that people have chosen under keys such as "track", and conditions under the
 * names of the company's own fields. Screens follow the order of the keys.
 */
export type DimensionFilter = Record<string, Id[] | FieldSelection>;

/** A single condition, as the service stores and checks it. */
export interface AudienceCriterion {
  entity_type_id: string;
  entity_id: Id;
  /**
   * for a company's own field, the comparison, such as "is_empty"; otherwise the filter's key, such as
   * "track_finished"
   */
  target_audience_criteria_type_id?: string;
  attribute_id?: number;
  start_value?: string;
  end_value?: string;
  /** copies of `start_value` and `end_value`, needed in searches for people */
  value?: string;
  value_2?: string;
  /** name of the field as people see it, and its internal name */
  label?: string;
  filter_key?: string;
  target_audience_id?: number;
  /** the company's own field that the condition is about, as the service stores it */
  attributes?: { name: string; languages: LanguageText[] };
}

/** People who meet the criteria in `add`, but none in `exception`. */
export interface AudienceCriteriaSet {
  add: AudienceCriterion[];
  exception?: AudienceCriterion[];
}

const isField = (selection: Id[] | FieldSelection): selection is FieldSelection => !Array.isArray(selection);

export const idsIn = (filter: DimensionFilter, key: string): Id[] => {
  const selection = filter[key];
  return Array.isArray(selection) ? selection : [];
};

export const selectedCount = (selection: Id[] | FieldSelection) =>
  (isField(selection) ? selection.values : selection).length;

export function filterToAudienceCriteria(filter: DimensionFilter): AudienceCriterion[] {
  const named: AudienceCriterion[] = [];
  const conditions: AudienceCriterion[] = [];
  for (const [key, selection] of Object.entries(filter)) {
    if (isField(selection)) {
      for (const { entity_id, value, start_value, end_value, ...row } of selection.values) {
        conditions.push({
          entity_type_id: AUDIENCE_ENTITY_TYPES.additionalField,
          entity_id: entity_id ?? value ?? 0,
          target_audience_criteria_type_id: row.target_audience_criteria_type_id,
          attribute_id: row.attribute_id,
          start_value,
          end_value,
          value: start_value,
          value_2: end_value,
          label: selection.label,
          filter_key: key,
        });
      }
      continue;
    }
    const dimension = dimensionOfKey(key);
    if (!dimension) continue;
    const entity_type_id = AUDIENCE_ENTITY_TYPES[dimension];
    for (const entity_id of selection)
      named.push({ entity_type_id, entity_id, target_audience_criteria_type_id: key });
  }
  return [...named, ...conditions];
}

const entityOf = (code: string) =>
  (Object.keys(AUDIENCE_ENTITY_TYPES) as AudienceEntity[]).find(
    (entity) => AUDIENCE_ENTITY_TYPES[entity] === code,
  );

export function audienceCriteriaToFilter(criteria: AudienceCriterion[]): DimensionFilter {
  const filter: DimensionFilter = {};
  for (const { entity_type_id, entity_id, target_audience_criteria_type_id, ...row } of criteria) {
    if (entity_type_id !== AUDIENCE_ENTITY_TYPES.additionalField) {
      const key = target_audience_criteria_type_id ?? entityOf(entity_type_id);
      if (key) filter[key] = [...idsIn(filter, key), entity_id];
      continue;
    }
    const { attribute_id, start_value, end_value, attributes } = row;
    const key = row.filter_key ?? attributes?.name;
    if (!key) continue;
    const label = row.label ?? (attributes ? textInPortuguese(attributes.languages) : key);
    const { values } = (filter[key] as FieldSelection | undefined) ?? { values: [] };
    const value = {
      attribute_id,
      value: entity_id,
      start_value,
      end_value,
      target_audience_criteria_type_id,
    };
    filter[key] = { label, values: [...values, value] };
  }
  return filter;
}

/** Whether two lists of criteria select the same people, in whatever order and under whatever labels. */
export function areEqualCriteria(one: AudienceCriterion[], other: AudienceCriterion[]): boolean {
  const conditionsOf = (criteria: AudienceCriterion[]) =>
    criteria.map(({ entity_type_id, entity_id, target_audience_criteria_type_id, ...row }) =>
      [
        entity_type_id,
        entity_id,
        target_audience_criteria_type_id ?? entityOf(entity_type_id),
        row.attribute_id ?? '',
        row.start_value ?? '',
        row.end_value ?? '',
      ].join('|'),
    );
  return isEqual(new Set(conditionsOf(one)), new Set(conditionsOf(other)));
}
