import { Fragment } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { InputNumber } from '~/shell/ui/InputNumber';
import { InputText } from '~/shell/ui/InputText';
import { Select } from '~/shell/ui/Select';
import type { FieldSelection, FieldValue } from './criteria';
import { conditionBy, conditions, type FieldDimension } from './fieldDimensions';
import { OptionTable } from './OptionTable';

interface FieldChoiceProps {
  field: FieldDimension;
  selection?: FieldSelection;
  isEdited: boolean;
  /** people have tried to go on: missing values are marked */
  isTried: boolean;
  onChange: (values: FieldValue[]) => void;
}

/** Chooses among the options of a field, or compares what people have in it. */
export function FieldChoice({ field, selection, isEdited, isTried, onChange }: FieldChoiceProps) {
  const t = useTranslate();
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
  const condition = selection?.values[0];
  const operators = Object.entries(conditions[kind]);
  const operator = condition?.target_audience_criteria_type_id ?? '';
  const inputs = operator === 'in_between' ? (RANGES[kind] ?? []) : [VALUES[kind]];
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
          {inputs.map(({ label, placeholder }, place) => {
            const name = place ? 'end_value' : 'start_value';
            const value = condition[name] ?? '';
            const input = {
              id: name,
              label: t(label),
              placeholder: placeholder && t(placeholder),
              value,
              required: true,
              meta: {
                touched: isTried,
                error: value.trim() ? undefined : t('vyx.admin.FormEngine.MessageAlertRequired'),
              },
              onChange: ({ target }: { target: { value: string } }) =>
                onChange([{ ...condition, [name]: target.value }]),
            };
            return (
              <Fragment key={name}>
                {place > 0 && t('vyx.admin.AnalyticsFilterModal.And')}
                {kind === 'INTEGER' ? (
                  <InputNumber {...input} isWhole />
                ) : (
                  <InputText {...input} type={kind === 'DATE' ? 'date' : 'text'} />
                )}
              </Fragment>
            );
          })}
        </div>
      )}
    </>
  );
}

interface ValueTexts {
  // Keys.
  label: string;
  /** dates have a prompt of the browser's */
  placeholder?: string;
}

const VALUES: Record<keyof typeof conditions, ValueTexts> = {
  TEXT: {
    label: 'vyx.admin.AnalyticsFilterModal.Text',
    placeholder: 'vyx.admin.AnalyticsFilterModal.TextPlaceholder',
  },
  INTEGER: {
    label: 'vyx.admin.AnalyticsFilterModal.Value',
    placeholder: 'vyx.admin.AnalyticsFilterModal.ValuePlaceholder',
  },
  DATE: { label: 'vyx.admin.AnalyticsFilterModal.Date' },
};
/** The lowest and the highest one. */
const RANGES: Record<string, ValueTexts[]> = {
  INTEGER: [
    {
      label: 'vyx.admin.AnalyticsFilterModal.LowestValue',
      placeholder: 'vyx.admin.AnalyticsFilterModal.LowestValuePlaceholder',
    },
    {
      label: 'vyx.admin.AnalyticsFilterModal.HighestValue',
      placeholder: 'vyx.admin.AnalyticsFilterModal.HighestValuePlaceholder',
    },
  ],
  DATE: [
    { label: 'vyx.admin.AnalyticsFilterModal.FirstDate' },
    { label: 'vyx.admin.AnalyticsFilterModal.LastDate' },
  ],
};
