import type { MouseEvent, ReactNode } from 'react';
import { classNames } from './classNames';
import './FieldFrame.css';
import { FieldHelp } from './FieldHelp';
import type { Field, FieldProps } from './useField';
import { ValidationError } from './ValidationError';

type Caption = Pick<FieldProps, 'label' | 'help' | 'helperTitle' | 'required'>;

interface FieldFrameProps extends Caption, Pick<FieldProps, 'customClass' | 'style' | 'meta'> {
  field: Field;
  className: string;
  /** for customers' style sheets */
  captionClass?: string;
  /** stands after the caption's text */
  captionMark?: ReactNode;
  onClick?: (event: MouseEvent) => void;
  children: ReactNode;
}

/** Caption, control, error: the same for every input. Controls with a caption of their own leave out `label`. */
export function FieldFrame(props: FieldFrameProps) {
  const { field, className, label, help, required, captionMark, customClass, style, meta, onClick } = props;
  return (
    <div className={classNames(className, customClass)} style={style} {...{ onClick }}>
      {(label || help) && (
        <div className={classNames('FieldFrame__caption', props.captionClass)}>
          <label htmlFor={field.control.id} className={classNames('text-md', required && 'required--field')}>
            {label}
            {captionMark}
          </label>
          <FieldHelp {...props} />
        </div>
      )}
      {props.children}
      <ValidationError meta={meta} id={field.errorId} />
    </div>
  );
}
