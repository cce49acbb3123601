import type { MouseEvent, ReactNode } from 'react';
import { classNames } from '../display/classNames';
import './FieldFrame.css';
import { NamedPart, OfPart } from '../display/PartName';
import { FieldHelp } from './FieldHelp';
import type { Field, FieldProps } from './useField';
import { ValidationError } from './ValidationError';

type Caption = Pick<FieldProps, 'label' | 'help' | 'helperTitle' | 'required'>;

/** Position and size of an input in its form. */
export interface FieldLayout {
  /** "small" or "medium"; by default as wide as the form */
  size?: string;
  /** "left" puts the caption beside the control */
  orientation?: string;
  /**
   * for fields in tables, where the column's title is visible instead; screen readers still read the caption
   */
  isCaptionHidden?: boolean;
  /** style class of the caption, which customers' style sheets rely on */
  captionClass?: string;
}

const SIZES: Record<string, string> = { small: 'sm', medium: 'md' };

interface FieldFrameProps extends Caption, FieldLayout, Pick<FieldProps, 'customClass' | 'style' | 'meta'> {
  field: Field;
  /** first part of the style classes, such as "InputText" */
  block: string;
  className?: string;
  'data-name'?: string;
  /** shown after the caption's text */
  captionMark?: ReactNode;
  /** the caption names a group of controls, which refers to it by `field.captionId` */
  isGroup?: boolean;
  onClick?: (event: MouseEvent) => void;
  children: ReactNode;
}

/** Caption, help, control and error of an input. Controls with a caption of their own leave out `label`. */
export function FieldFrame(props: FieldFrameProps) {
  const { field, block, label, help, required, style, onClick } = props;
  const size = SIZES[props.size ?? ''];
  return (
    <div
      className={classNames(
        block,
        props.customClass,
        props.orientation === 'left' && `${block}--left`,
        size && `${block}--${size}`,
        props.className,
      )}
      style={style}
      data-name={props['data-name']}
      {...{ onClick }}
    >
      {(label || help) && (
        <div
          className={classNames(
            props.isCaptionHidden ? 'visually-hidden' : 'FieldFrame__caption',
            props.captionClass,
          )}
        >
          <label
            id={field.captionId}
            htmlFor={props.isGroup ? undefined : field.control.id}
            className={classNames('text-md', required && 'required--field')}
          >
            {label}
            {props.captionMark}
            <OfPart />
          </label>
          <FieldHelp {...props} />
        </div>
      )}
      {/* A group already has the caption as its accessible name, so the controls inside don't repeat it. */}
      <NamedPart name={props.isGroup ? undefined : label}>{props.children}</NamedPart>
      <NamedPart name={label || field.control['aria-label']}>
        <ValidationError meta={props.meta} id={field.errorId} />
      </NamedPart>
    </div>
  );
}
