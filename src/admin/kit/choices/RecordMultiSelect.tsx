import { isEqual } from 'es-toolkit';
import { useState } from 'react';
import { AnimatedMultiSelect, type AnimatedMultiSelectProps } from '~/shell/ui/inputs/AnimatedMultiSelect';
import { LoadFailed } from '../LoadFailed';
import type { ChoiceName } from './choices';
import { useChoiceOptions } from './RecordSelect';

type Ids = (string | number)[];

interface RecordMultiSelectProps
  extends Omit<AnimatedMultiSelectProps, 'options' | 'value' | 'title' | 'changeHandler'> {
  /** type of the records to offer, as a key of `choices`, such as "competitionId" */
  of: ChoiceName;
  label?: string;
  /** ids of the chosen records */
  value?: Ids | null;
  onChange?: (ids: Ids) => void;
}

/** A field to choose any number of the company's records. */
export function RecordMultiSelect({ of, label, value, onChange, ...field }: RecordMultiSelectProps) {
  const ids = value ?? [];
  const { options, error, loadAgain } = useChoiceOptions(of);
  // `AnimatedMultiSelect` keeps its own copy of the choice. A new key replaces the copy when the form has
  // changed the value.
  const [shown, setShown] = useState({ ids, key: 0 });
  if (!isEqual(shown.ids, ids)) setShown({ ids, key: shown.key + 1 });
  if (error) return <LoadFailed error={error} onRetry={loadAgain} />;

  const offered = options ?? [];
  // Administrators don't see all records. Those that were chosen but are not offered here stay chosen.
  const others = ids.filter((id) => !offered.some((option) => option.value === id));
  return (
    <AnimatedMultiSelect
      key={shown.key}
      useBuiltInComponents
      {...field}
      title={label}
      isFetching={!options}
      options={offered}
      value={offered.filter((option) => ids.includes(option.value))}
      changeHandler={(chosen) => {
        const next = [...chosen.map((option) => option.value), ...others];
        setShown({ ...shown, ids: next });
        onChange?.(next);
      }}
    />
  );
}
