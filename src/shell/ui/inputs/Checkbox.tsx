/*
 * Draws a tick box whose state and control attributes come from `useField`. `FieldFrame` gets no
 * `label` here, so it adds no caption above the box. Instead, the caption and its help follow the
 * box, and a click on the caption reaches the box through the control's id.
 */
import { Placeholder } from '~/core/translation/Placeholder';
import './Checkbox.css';
import { classNames } from '../display/classNames';
import { OfPart } from '../display/PartName';
import { FieldFrame } from './FieldFrame';
import { FieldHelp } from './FieldHelp';
import { type FieldProps, useField } from './useField';

type Ticked = boolean | 'true' | 'false' | null;

interface CheckboxProps extends FieldProps {
  /** the box shows `checked`, or else `value`, or else `initialValue` */
  checked?: Ticked;
  value?: Ticked;
  initialValue?: Ticked;
}

export function Checkbox(props: CheckboxProps) {
  const { label, checked, value, initialValue, required, customClass, style, meta } = props;
  // `??` passes over null and undefined but not false, so `checked` false wins over `value` true.
  // `initialValue` stays out of the field and counts only while `field.value` is null or
  // undefined.
  const field = useField({ ...props, value: checked ?? value ?? undefined });
  return (
    <FieldFrame block="Checkbox" field={field} customClass={customClass} style={style} meta={meta}>
      <label className="Checkbox--container">
        <input
          type="checkbox"
          className="text-md"
          checked={String(field.value ?? initialValue) === 'true'}
          value={value?.toString()}
          {...field.control}
        />
        <span className="Checkbox--checkmark" />
      </label>
      <label
        htmlFor={field.control.id}
        className={classNames('text-md text-noselect', required && 'required--field')}
      >
        <Placeholder>{label}</Placeholder>
        <OfPart />
      </label>
      <FieldHelp {...props} />
    </FieldFrame>
  );
}
