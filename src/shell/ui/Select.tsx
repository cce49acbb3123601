/*
 * Draws a native select in a FieldFrame, with an optional picture beside it. chosenValue settles
 * on each render which row is shown, and no choice is stored here, so a caller must pass a change
 * back through the props. The entries for clearing and for the prompt both have the value '',
 * which chosenValue returns when it finds neither a choice nor a row of value 0.
 */
import type { ChangeEvent, FocusEvent } from 'react';
import { classNames } from './classNames';
import { FieldFrame, type FieldProps, useFieldIds } from './FieldFrame';
import { MediaLibraryFile } from './media/MediaLibraryFile';
import './Select.css';

export interface SelectOption {
  /**
   * Also the React key, so no two options may share it.
   */
  value: string | number;
  label: string;
}

type Choice = string | number | boolean | null;

export interface SelectProps extends FieldProps {
  options: SelectOption[];
  value?: Choice;
  defaultValue?: Choice;
  initialValue?: Choice;
  size?: string;
  orientation?: string;
  inline?: boolean;
  /** begins with an empty entry, so that a choice can be taken back */
  initClear?: boolean;
  /** prompt while nothing is chosen */
  InitialLabel?: string;
  /** address of a picture shown beside the choice */
  previewImage?: string;
  previewWidth?: number;
  previewHeight?: number;
  /**
   * Takes precedence over onChange. The value in its event is text, even where the option's value
   * is a number.
   */
  changeHandler?: (event: ChangeEvent<HTMLSelectElement>) => void;
  onChange?: (event: ChangeEvent<HTMLSelectElement>) => void;
  onBlur?: (event: FocusEvent<HTMLSelectElement>) => void;
}

const SIZES: Record<string, string> = { small: 'Select--sm', medium: 'Select--md' };

/** The first of the three that is not empty; while nothing is chosen, the row of value 0 where there is one. */
export function chosenValue({ value, defaultValue, initialValue, options }: SelectProps): string | number {
  // Zero, false and the empty text give way here just as null does, so value '' with initialValue
  // 'b' yields 'b'.
  const chosen = value || defaultValue || initialValue;
  // Booleans become text to match options such as "true".
  if (chosen !== null && chosen !== undefined) return typeof chosen === 'number' ? chosen : String(chosen);
  // With options 0 and 1 and no choice this gives 0; with 1 and 2 it gives '', which selects an
  // empty entry or the prompt where there is one.
  return options.some((option) => Number(option.value) === 0) ? 0 : '';
}

/**
 * Clicks on the select are kept from click handlers further up.
 */
export function Select(props: SelectProps) {
  const { options, initClear, InitialLabel, previewImage, changeHandler, onChange } = props;
  const { controlId, errorId, described } = useFieldIds(props);
  return (
    <FieldFrame
      {...props}
      className={classNames(
        'Select',
        props.orientation === 'left' && 'Select--left',
        SIZES[props.size ?? ''],
        props.inline && 'Select--inline',
      )}
      controlId={controlId}
      errorId={errorId}
    >
      <div className="Select__select">
        <select
          id={controlId}
          name={props.id ?? props.name}
          className="FieldFrame__box"
          data-testid={props.testId}
          disabled={props.disabled}
          required={props.required}
          value={chosenValue(props)}
          onClick={(event) => event.stopPropagation()}
          onChange={changeHandler ?? onChange ?? (() => {})}
          onBlur={props.onBlur}
          {...described}
        >
          {initClear && <option value="" aria-label="–" />}
          {InitialLabel && (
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
        {previewImage && (
          <MediaLibraryFile
            filename={previewImage}
            width={props.previewWidth}
            height={props.previewHeight}
            doesNotUseTimestamp
          />
        )}
      </div>
    </FieldFrame>
  );
}
