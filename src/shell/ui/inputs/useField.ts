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

/** What every input of a form takes. */
export interface FieldProps<Control = HTMLInputElement> {
  /** id and name of the control; `name` counts where there is no `id` */
  id?: string;
  name?: string;
  /** caption */
  label?: ReactNode;
  /** the name of a control without a caption, for those who do not see what stands in it */
  ariaLabel?: string;
  /** explains the caption */
  help?: ReactNode | { label: ReactNode; customClass?: string };
  helperTitle?: ReactNode;
  required?: boolean;
  disabled?: boolean;
  customClass?: string;
  style?: CSSProperties;
  /** what the form knows of the field */
  meta?: FieldMeta;
  testId?: string;
  /** called in place of `onChange` when both are given */
  changeHandler?: (event: ChangeEvent<Control>) => void;
  onChange?: (event: ChangeEvent<Control>) => void;
  onBlur?: (event: FocusEvent<Control>) => void;
}

type ValuedProps<Control, Value> = FieldProps<Control> & {
  /** without it the input keeps what people enter itself */
  value?: Value;
};

const enteredInto = (control: Partial<HTMLInputElement>) =>
  String(control.type === 'checkbox' ? control.checked : control.value);

/**
 * The wanted id, unless another part of the page has a field by that name, as a list in a form may have: a caption would
 * act on that one.
 */
function useFreeId(wanted?: string): string {
  const ownId = useId();
  const [takenId, setTakenId] = useState<string>();
  useLayoutEffect(() => {
    if (wanted && document.querySelectorAll(`[id=${JSON.stringify(wanted)}]`).length > 1) setTakenId(wanted);
  }, [wanted]);
  return wanted && wanted !== takenId ? wanted : ownId;
}

/** What every input does: names its control, ties it to its error, knows its value and hands on its changes. */
export function useField<Control, Value = unknown>(props: ValuedProps<Control, Value>) {
  const { value, meta, changeHandler, onChange } = props;
  const id = useFreeId(props.id || props.name);
  const [isEdited, setIsEdited] = useState(false);
  const [own, setOwn] = useState<string>();
  if (own !== undefined && value !== undefined) setOwn(undefined);

  const ariaLabel = useWholeName(props.ariaLabel);
  const errorId = `${id}-error`;
  const hasError = Boolean(meta?.touched && meta.error);

  /** Takes in what people enter; for changes that are no events of the control, too. */
  function enter(entered: string) {
    setIsEdited(true);
    if (value === undefined) setOwn(entered);
  }

  return {
    value: value === undefined ? own : value,
    /** from the first edit on, the initial value has had its turn */
    isEdited,
    enter,
    captionId: `${id}-caption`,
    errorId,
    /** for the control's own element */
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
