import {
  type ChangeEvent,
  type CSSProperties,
  type FocusEvent,
  type ReactNode,
  useId,
  useState,
} from 'react';
import type { FieldMeta } from './ValidationError';

/** What every input of a form takes. */
export interface FieldProps<Control = HTMLInputElement> {
  /** id and name of the control; `name` counts where there is no `id` */
  id?: string;
  name?: string;
  /** caption */
  label?: ReactNode;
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

/** What every input does: names its control, ties it to its error and hands on its changes. */
export function useField<Control>(props: FieldProps<Control>) {
  const { meta, changeHandler, onChange } = props;
  const ownId = useId();
  /** from the first edit on, the initial value has had its turn */
  const [isEdited, setIsEdited] = useState(false);
  const id = props.id || props.name || ownId;
  const errorId = `${id}-error`;
  const hasError = Boolean(meta?.touched && meta.error);

  return {
    isEdited,
    /** for changes that are no events of the control */
    markEdited: () => setIsEdited(true),
    errorId,
    /** for the control's own element */
    control: {
      id,
      name: props.id || props.name,
      'data-testid': props.testId,
      disabled: props.disabled,
      onBlur: props.onBlur,
      onChange(event: ChangeEvent<Control>) {
        setIsEdited(true);
        (changeHandler ?? onChange)?.(event);
      },
      'aria-required': props.required || undefined,
      'aria-invalid': hasError || undefined,
      'aria-describedby': hasError ? errorId : undefined,
    },
  };
}

export type Field = Pick<ReturnType<typeof useField>, 'errorId'> & { control: { id: string } };
