import { type CSSProperties, type ReactNode, useId } from 'react';
import { classNames } from './classNames';
import './FieldFrame.css';
import { Help } from './Help';
import { type FieldMeta, ValidationError } from './ValidationError';

export interface FieldProps {
  id?: string;
  name?: string;
  /** caption */
  label?: ReactNode;
  /** explains the caption */
  help?: ReactNode | { label: ReactNode; customClass?: string };
  helperTitle?: string;
  required?: boolean;
  disabled?: boolean;
  customClass?: string;
  style?: CSSProperties;
  /** what the form knows of the field */
  meta?: FieldMeta;
  testId?: string;
}

/** Ties a control to its caption and to its error. */
export function useFieldIds({ id, name, meta }: Pick<FieldProps, 'id' | 'name' | 'meta'>) {
  const ownId = useId();
  const controlId = id ?? name ?? ownId;
  const errorId = `${controlId}-error`;
  const hasError = Boolean(meta?.touched && meta.error);
  return {
    controlId,
    errorId,
    described: { 'aria-invalid': hasError || undefined, 'aria-describedby': hasError ? errorId : undefined },
  };
}

export function FieldHelp({ help, helperTitle }: Pick<FieldProps, 'help' | 'helperTitle'>) {
  if (!help) return null;
  const isRecord = typeof help === 'object' && 'label' in help;
  return (
    <Help title={helperTitle} customClass={isRecord ? help.customClass : undefined}>
      {isRecord ? help.label : help}
    </Help>
  );
}

interface FieldFrameProps extends FieldProps {
  className: string;
  controlId: string;
  errorId: string;
  /** stands after the caption's text */
  captionMark?: ReactNode;
  children: ReactNode;
}

/** Caption above, the control, its error below: the same for every input. */
export function FieldFrame(props: FieldFrameProps) {
  const { className, controlId, errorId, label, required, captionMark, customClass, style, meta, children } =
    props;
  return (
    <div className={classNames(className, customClass)} style={style}>
      {label && (
        <div className="FieldFrame__caption">
          <label htmlFor={controlId} className={classNames('text-md', required && 'required--field')}>
            {label}
            {captionMark}
          </label>
          <FieldHelp {...props} />
        </div>
      )}
      {children}
      <ValidationError meta={meta} id={errorId} />
    </div>
  );
}
