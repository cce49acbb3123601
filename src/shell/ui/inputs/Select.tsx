import { type ReactNode, Suspense } from 'react';
import { lazyScreen } from '../../lazyScreen';
import { Icon } from '../display/Icon';
import { FieldFrame, type FieldLayout } from './FieldFrame';
import './Select.css';
import { type FieldProps, useField } from './useField';

const MediaLibraryFile = lazyScreen(() => import('../media/MediaLibraryFile'), 'MediaLibraryFile', {
  isOptional: true,
});

export interface SelectOption {
  value: string | number;
  label: string;
}

type Choice = string | number | boolean | null;

export interface SelectProps extends FieldProps<HTMLSelectElement>, FieldLayout {
  options: SelectOption[];
  value?: Choice;
  /** this and `initialValue` are chosen until the first edit, while there is no value */
  defaultValue?: Choice;
  initialValue?: Choice;
  inline?: boolean;
  /** begins with an empty entry, so that a choice can be taken back */
  initClear?: boolean;
  /** prompt while nothing is chosen */
  InitialLabel?: string;
  /** address of a picture shown beside the choice */
  previewImage?: string;
  previewWidth?: number;
  previewHeight?: number;
  /** stands beside it */
  children?: ReactNode;
}

type Choices = Pick<SelectProps, 'value' | 'defaultValue' | 'initialValue' | 'options'>;

/**
 * The value of the entry to show; empty when none has it. Lists often begin with a row of value 0 that stands for
 * "nothing yet".
 */
function chosenValue({ value, defaultValue, initialValue, options }: Choices, isEdited: boolean): string {
  const chosen = isEdited ? value : value || defaultValue || initialValue;
  if (chosen === null || chosen === undefined) {
    return String(options.find((option) => Number(option.value) === 0)?.value ?? '');
  }
  return options.some((option) => String(option.value) === String(chosen)) ? String(chosen) : '';
}

export function Select(props: SelectProps) {
  const { options, initClear, InitialLabel, previewImage } = props;
  const field = useField(props);
  const chosen = chosenValue({ ...props, value: field.value }, field.isEdited);
  // Without it the browser would show the first option as if it were chosen.
  const needsPrompt = chosen === '' && !initClear && options.every((option) => option.value !== '');

  return (
    <FieldFrame
      {...props}
      field={field}
      block="Select"
      className={props.inline ? 'Select--inline' : undefined}
    >
      <div className="Select__select">
        <div className="Select__box">
          <select
            className="FieldFrame__box"
            value={chosen}
            onClick={(event) => event.stopPropagation()}
            {...field.control}
          >
            {initClear && <option value="" />}
            {(InitialLabel || needsPrompt) && (
              <option value="" hidden disabled>
                {InitialLabel}
              </option>
            )}
            {options.map(({ value, label }) => (
              <option key={value} value={value}>
                {label}
              </option>
            ))}
          </select>
          <Icon name="chevron-down" />
        </div>
        {previewImage && (
          <Suspense>
            <MediaLibraryFile
              filename={previewImage}
              width={props.previewWidth}
              height={props.previewHeight}
            />
          </Suspense>
        )}
        {props.children}
      </div>
    </FieldFrame>
  );
}
