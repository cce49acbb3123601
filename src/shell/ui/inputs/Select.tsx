import { type ReactNode, Suspense } from 'react';
import { lazyScreen } from '../../loading/lazyScreen';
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
  /** `defaultValue`, or else `initialValue`, is chosen if there is no `value`, until the first edit */
  defaultValue?: Choice;
  initialValue?: Choice;
  inline?: boolean;
  /** adds an empty entry to undo the choice */
  initClear?: boolean;
  /** prompt while nothing is chosen */
  InitialLabel?: string;
  /** address of a picture beside the select box */
  previewImage?: string;
  previewWidth?: number;
  previewHeight?: number;
  /** shown beside the select box */
  children?: ReactNode;
}

type Choices = Pick<SelectProps, 'value' | 'defaultValue' | 'initialValue' | 'options'>;

/**
 * Value of the chosen option; empty if no option matches. Without a choice, the option with the value 0 is
 * shown, which many lists have for "none".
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
  // Without a prompt, browsers would show the first option as if people had chosen it.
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
