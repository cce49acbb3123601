import type { MouseEvent, ReactNode } from 'react';
import { classNames } from '../display/classNames';
import './FieldFrame.css';
import { NamedPart, OfPart } from '../display/PartName';
import { FieldHelp } from './FieldHelp';
import type { Field, FieldProps } from './useField';
import { ValidationError } from './ValidationError';

type Caption = Pick<FieldProps, 'label' | 'help' | 'helperTitle' | 'required'>;

/** How an input may lie in its form. */
export interface FieldLayout {
  /** "small" or "medium"; as wide as the form without it */
  size?: string;
  /** "left" puts the caption beside the control */
  orientation?: string;
  /** for fields in a table, whose column says to everybody else what they are */
  isCaptionHidden?: boolean;
  /** for customers' style sheets */
  captionClass?: string;
}

const SIZES: Record<string, string> = { small: 'sm', medium: 'md' };

interface FieldFrameProps extends Caption, FieldLayout, Pick<FieldProps, 'customClass' | 'style' | 'meta'> {
  field: Field;
  /** the style block of the input, which names the classes of its layout too */
  block: string;
  className?: string;
  'data-name'?: string;
  /** stands after the caption's text */
  captionMark?: ReactNode;
  /** the caption names a group of controls, which refers to it by `field.captionId` */
  isGroup?: boolean;
  onClick?: (event: MouseEvent) => void;
  children: ReactNode;
}

/** Caption, control, error: the same for every input. Controls with a caption of their own leave out `label`. */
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
      {/* A group tells its name itself. */}
      <NamedPart name={props.isGroup ? undefined : label}>{props.children}</NamedPart>
      <NamedPart name={label || field.control['aria-label']}>
        <ValidationError meta={props.meta} id={field.errorId} />
      </NamedPart>
    </div>
  );
}
