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
  const texts = operator === 'in_between' ? (RANGES[kind] ?? []) : [VALUES[kind]];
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
          {texts.map((text, place) => {
            const name = place ? 'end_value' : 'start_value';
            const value = condition[name] ?? '';
            const input = {
              id: name,
              label: t(text),
              value,
              required: true,
              meta: {
                touched: isTried,
                error: value.trim() ? undefined : t('vyx.admin.FormEngine.MessageAlertRequired'),
              },
              onChange: ({ target }: { target: { value: string } }) =>
                onChange([{ ...condition, [name]: target.value }]),
            };
            if (kind === 'INTEGER') return <InputNumber key={name} {...input} isWhole />;
            return <InputText key={name} {...input} type={kind === 'DATE' ? 'date' : 'text'} />;
          })}
        </div>
      )}
    </>
  );
}

/** Keys of what the fields are called. */
const VALUES = {
  TEXT: 'vyx.admin.AnalyticsFilterModal.Text',
  INTEGER: 'vyx.admin.AnalyticsFilterModal.Value',
  DATE: 'vyx.admin.AnalyticsFilterModal.Date',
};
const RANGES: Record<string, string[]> = {
  INTEGER: ['vyx.admin.AnalyticsFilterModal.LowestValue', 'vyx.admin.AnalyticsFilterModal.HighestValue'],
  DATE: ['vyx.admin.AnalyticsFilterModal.FirstDate', 'vyx.admin.AnalyticsFilterModal.LastDate'],
};
