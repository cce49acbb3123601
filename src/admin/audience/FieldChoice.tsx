/*
 * Edits the values of one company field. A field of kind `OPTIONS` gets a table and stores one
 * value per ticked option. Other kinds store a single condition, made of an operator and up to two
 * bounds. Each edit passes a full new list of values to `onChange`, and the component keeps no
 * state of its own.
 */
import { Fragment } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { InputDate } from '~/shell/ui/inputs/InputDate';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { InputText } from '~/shell/ui/inputs/InputText';
import { Select } from '~/shell/ui/inputs/Select';
import type { FieldSelection, FieldValue } from './criteria';
import { conditionBy, conditions, type FieldDimension } from './fieldDimensions';
import { OptionTable } from './OptionTable';

interface FieldChoiceProps {
  field: FieldDimension;
  selection?: FieldSelection;
  isEdited: boolean;
  /** true once people have tried to confirm; marks missing values */
  isTried: boolean;
  /**
   * Receives the complete list, which replaces the former values.
   */
  onChange: (values: FieldValue[]) => void;
}

/** Chooses options of a company's own field, or a comparison with its value. */
export function FieldChoice({ field, selection, isEdited, isTried, onChange }: FieldChoiceProps) {
  const t = useTranslate();
  // `kind` decides everything below: the form of the choice, the operators offered, the labels and
  // the type of input.
  const { attributeId, kind, label, options } = field;
  if (kind === 'OPTIONS') {
    return (
      <OptionTable
        options={options}
        columns={{ name: { label } }}
        chosen={selection?.values.map(({ value }) => value ?? 0) ?? []}
        onChange={(_, chosen) =>
          onChange(
            chosen.map(({ id, name }) => ({ value: id, attribute_id: attributeId, label: name, name })),
          )
        }
      />
    );
  }
  // Kinds other than `OPTIONS` use just the first value. It is missing until an operator is
  // picked, and the inputs stay hidden until then.
  const condition = selection?.values[0];
  const operators = Object.entries(conditions[kind]);
  const operator = condition?.target_audience_criteria_type_id ?? '';
  // `in_between` needs two inputs, other operators one. For an `INTEGER` field that means
  // `LowestValue` and `HighestValue` instead of `Value`. A kind without an entry in `RANGES` would
  // get no inputs.
  const names = operator === 'in_between' ? (RANGES[kind] ?? []) : [VALUES[kind]];
  return (
    <>
      <Select
        id="filterBy"
        size="medium"
        label={t('vyx.all.input.filter')}
        InitialLabel={`${t('vyx.all.select.select')}...`}
        options={operators.map(([value, text]) => ({ value, label: t(text) }))}
        value={operator}
        disabled={isEdited}
        onChange={({ target }) => onChange([conditionBy(attributeId, target.value)])}
      />
      {condition && operator !== 'is_empty' && (
        <div className="AnalyticsFilterModal__values">
          {names.map((text, place) => {
            // The place in `names` decides the property: the first input fills `start_value`, the
            // second `end_value`.
            const name = place ? 'end_value' : 'start_value';
            const value = condition[name] ?? '';
            // Date inputs never show a placeholder, so its text is also the error below an empty field.
            const placeholder = t(`vyx.admin.AnalyticsFilterModal.${text}Placeholder`);
            // Spaces alone count as missing. The error is present from the start, but `touched`
            // stays false until people have tried to confirm.
            const input = {
              id: name,
              label: t(`vyx.admin.AnalyticsFilterModal.${text}`),
              placeholder,
              value,
              required: true,
              meta: { touched: isTried, error: value.trim() ? undefined : placeholder },
            };
            // Copies the condition and replaces one bound, so the operator and the other bound
            // survive.
            const enter = (entered: string) => onChange([{ ...condition, [name]: entered }]);
            return (
              <Fragment key={name}>
                {place > 0 && t('vyx.admin.AnalyticsFilterModal.And')}
                {kind === 'INTEGER' && (
                  <InputNumber {...input} isWhole onChange={({ target }) => enter(target.value)} />
                )}
                {kind === 'DATE' && <InputDate {...input} onChange={enter} />}
                {kind === 'TEXT' && <InputText {...input} onChange={({ target }) => enter(target.value)} />}
              </Fragment>
            );
          })}
        </div>
      )}
    </>
  );
}

/** The last parts of the translation keys that label a field's value, by the type of field. */
const VALUES = { TEXT: 'Text', INTEGER: 'Value', DATE: 'Date' };
/**
 * The lower bound must come first in each pair, because the position decides between `start_value`
 * and `end_value`.
 */
const RANGES: Record<string, string[]> = {
  INTEGER: ['LowestValue', 'HighestValue'],
  DATE: ['FirstDate', 'LastDate'],
};
