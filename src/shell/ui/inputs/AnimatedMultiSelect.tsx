import { type ReactNode, Suspense, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { lazyScreen } from '../../loading/lazyScreen';
import { Spinner } from '../display/Spinner';
import { FieldFrame } from './FieldFrame';
import { type FieldProps, useField } from './useField';

const MultiSelectBox = lazyScreen(() => import('./MultiSelectBox'), 'default', { isOptional: true });

export interface MultiSelectOption {
  value: string | number;
  label: string;
}

const SELECT_ALL = 'select_all';
const UNSELECT_ALL = 'unselect_all';

type SharedProps = Pick<
  FieldProps,
  'id' | 'name' | 'help' | 'helperTitle' | 'required' | 'disabled' | 'customClass' | 'style' | 'meta'
>;

export interface AnimatedMultiSelectProps extends SharedProps {
  options: MultiSelectOption[];
  /** initial choice; later changes of `value` are ignored */
  value?: MultiSelectOption[] | '' | null;
  /** initial choice if there is no `value` */
  defaultValue?: MultiSelectOption[];
  changeHandler: (chosen: MultiSelectOption[]) => void;
  title?: ReactNode;
  placeHolder?: string;
  isFetching?: boolean;
  /** always offers both "select all" and "unselect all" */
  useBuiltInComponents?: boolean;
}

/** A field to choose any number of options, with a search. */
export function AnimatedMultiSelect(props: AnimatedMultiSelectProps) {
  const { options, value, defaultValue = [], changeHandler, isFetching, useBuiltInComponents } = props;
  const t = useTranslate();
  const { id, name, required, disabled, meta } = props;
  // Leaves out `onChange`, because the text in the field is only a search, which forms must not take as the
  // value.
  const field = useField({ id, name, required, disabled, meta });
  const [chosen, setChosen] = useState<MultiSelectOption[]>();
  const [isAllChosen, setIsAllChosen] = useState(false);

  if (isFetching) return <Spinner />;
  // Options may still be loading at first, so the initial choice is set afterwards.
  if (!chosen) setChosen(value || defaultValue);

  function change(next: MultiSelectOption[], isAll = false) {
    setChosen(next);
    setIsAllChosen(isAll);
    changeHandler(next);
  }

  function toggle(option: MultiSelectOption) {
    if (option.value === SELECT_ALL) return change(options, true);
    if (option.value === UNSELECT_ALL) return change([]);
    const others = (chosen ?? []).filter((other) => other.value !== option.value);
    change(others.length === chosen?.length ? [...others, option] : others);
  }

  const selectAll = { value: SELECT_ALL, label: t('vyx.ui.selectall') };
  const unselectAll = { value: UNSELECT_ALL, label: t('vyx.ui.unselectall') };
  const shortcuts = useBuiltInComponents ? [selectAll, unselectAll] : [isAllChosen ? unselectAll : selectAll];

  return (
    <FieldFrame
      {...props}
      block="AnimatedMultiSelect"
      captionClass="AnimatedMultiSelect__Top"
      label={props.title}
      field={field}
    >
      <Suspense fallback={<div className="FieldFrame__box" />}>
        <MultiSelectBox
          control={field.control}
          shortcuts={shortcuts}
          options={options}
          chosen={chosen ?? []}
          placeholder={props.placeHolder}
          isNamed={Boolean(props.title)}
          onToggle={toggle}
        />
      </Suspense>
    </FieldFrame>
  );
}
