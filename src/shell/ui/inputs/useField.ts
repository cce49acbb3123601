import {
  type ChangeEvent,
  type CSSProperties,
  type FocusEvent,
  type ReactNode,
  useId,
  useLayoutEffect,
  useState,
} from 'react';
import { useWholeName } from '../display/PartName';
import type { FieldMeta } from './ValidationError';

/** Props that all inputs share. */
export interface FieldProps<Control = HTMLInputElement> {
  /** id and name of the control; `name` is used if there is no `id` */
  id?: string;
  name?: string;
  label?: ReactNode;
  /** accessible name of a control without a caption */
  ariaLabel?: string;
  /** explanation beside the caption */
  help?: ReactNode | { label: ReactNode; customClass?: string };
  helperTitle?: ReactNode;
  required?: boolean;
  disabled?: boolean;
  customClass?: string;
  style?: CSSProperties;
  /** state of the field in its form */
  meta?: FieldMeta;
  testId?: string;
  /** called instead of `onChange` if both exist */
  changeHandler?: (event: ChangeEvent<Control>) => void;
  onChange?: (event: ChangeEvent<Control>) => void;
  onBlur?: (event: FocusEvent<Control>) => void;
}

type ValuedProps<Control, Value> = FieldProps<Control> & {
  /** without `value`, the input keeps its own state */
  value?: Value;
};

const enteredInto = (control: Partial<HTMLInputElement>) =>
  String(control.type === 'checkbox' ? control.checked : control.value);

/**
 * Returns `wanted`, or a new id if another element on the page has the id `wanted`: a click on the field's
 * caption would activate the other element.
 */
function useFreeId(wanted?: string): string {
  const ownId = useId();
  const [takenId, setTakenId] = useState<string>();
  useLayoutEffect(() => {
    if (wanted && document.querySelectorAll(`[id=${JSON.stringify(wanted)}]`).length > 1) setTakenId(wanted);
  }, [wanted]);
  return wanted && wanted !== takenId ? wanted : ownId;
}

/** State and attributes that all inputs need: ids, accessible name, value, error and change handler. */
export function useField<Control, Value = unknown>(props: ValuedProps<Control, Value>) {
  const { value, meta, changeHandler, onChange } = props;
  const id = useFreeId(props.id || props.name);
  const [isEdited, setIsEdited] = useState(false);
  const [own, setOwn] = useState<string>();
  if (own !== undefined && value !== undefined) setOwn(undefined);

  const ariaLabel = useWholeName(props.ariaLabel);
  const errorId = `${id}-error`;
  const hasError = Boolean(meta?.touched && meta.error);

  /** Call this directly for changes without an event, such as a picked colour. */
  function enter(entered: string) {
    setIsEdited(true);
    if (value === undefined) setOwn(entered);
  }

  return {
    value: value === undefined ? own : value,
    /** true after the first change, from which on `initialValue` is ignored */
    isEdited,
    enter,
    captionId: `${id}-caption`,
    errorId,
    /** attributes of the control's element */
    control: {
      id,
      name: props.id || props.name,
      'data-testid': props.testId,
      disabled: props.disabled,
      'aria-label': ariaLabel,
      onBlur: props.onBlur,
      onChange(event: ChangeEvent<Control>) {
        enter(enteredInto(event.target as Partial<HTMLInputElement>));
        (changeHandler ?? onChange)?.(event);
      },
      'aria-required': props.required || undefined,
      'aria-invalid': hasError || undefined,
      'aria-describedby': hasError ? errorId : undefined,
    },
  };
}

export type Field = Pick<ReturnType<typeof useField>, 'captionId' | 'errorId'> & {
  control: { id: string; 'aria-label'?: string };
};
