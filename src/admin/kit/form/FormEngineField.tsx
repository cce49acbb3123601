import { type ComponentType, memo, Suspense, useEffect, useMemo, useState } from 'react';
import { type FieldValues, get, useController, useFormContext } from 'react-hook-form';
import { useStore } from 'react-redux';
import type { StoreState } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { textOf, useTranslatedProps } from '../texts';
import type { AnyField } from './elements';
import { fieldKinds } from './fieldKinds';
import { useFormActions } from './formActions';
import { cellProps } from './formCells';
import { requiredValidator } from './requiredValidator';

const useNothing = () => undefined;

interface FormEngineFieldProps {
  element: AnyField & { customClass?: string };
  /** path of the field in the form's values, such as "links.2.url"; only needed for fields in lists */
  name?: string;
}

/** A field of the form, drawn anew only when its own value or state changes. */
export const FormEngineField = memo(function FormEngineField(props: FormEngineFieldProps) {
  const {
    type,
    name,
    required,
    gridSize,
    customClass,
    useProps = useNothing,
    onChange,
    check,
    ...own
  } = props.element;
  const t = useTranslate();
  const store = useStore<StoreState>();
  const form = useFormContext<FieldValues>();
  const { stored } = useFormActions();
  const place = props.name ?? name;
  const { control, bind, rules } = fieldKinds[type];
  const more: { customClass?: string; disabled?: boolean } | undefined = useProps();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the rest of a row that never changes
  const inputs = useTranslatedProps(useMemo(() => ({ ...own, ...more }), [props.element, more]));

  const isLocked = inputs.disabled === true;
  /**
   * Limits such as a maximum length must not block a save because of a stored value that nobody has changed.
   */
  const isLeftAlone = (value: unknown) => value === get(form.formState.defaultValues, place);
  const { field, fieldState } = useController({
    name: place,
    rules: {
      validate(value, values) {
        // People can't correct a locked field, so it must not block a save.
        if (isLocked) return undefined;
        const record: FieldValues = place === name ? values : get(values, place.slice(0, -name.length - 1));
        const missing = required && requiredValidator(String(value) === String(rules.none) ? null : value);
        return (
          (missing && (required === true ? missing : required)) ||
          check?.(record, store.getState()) ||
          (isLeftAlone(value) ? undefined : rules.faultOf?.(value, inputs as never))
        );
      },
    },
  });
  const isWrong = fieldState.error !== undefined;
  useEffect(() => {
    if (!isWrong) return;
    // A change to another field may make this one valid, so check it again.
    return form.subscribe({
      formState: { values: true },
      callback: (change) => void (change.name !== place && form.trigger(place)),
    });
  }, [form, place, isWrong]);
  const [startValue] = useState<unknown>(field.value);
  const error =
    fieldState.error && fillPlaceholders(textOf(t, String(fieldState.error.message)), { ...inputs });

  const bound = {
    value: field.value as never,
    startValue,
    change(value: unknown) {
      const before: unknown = form.getValues(place);
      field.onChange(value);
      const within = place.slice(0, -name.length);
      onChange?.(value, form, { within, before, stored: stored(), state: store.getState() });
    },
  };
  const Control = control as ComponentType<Record<string, unknown>>;
  const { className, style } = cellProps(gridSize);
  return (
    // While the control of a newly shown field loads, a spinner replaces only this field, not the whole form.
    <Suspense
      fallback={
        <div className={className} style={style}>
          <Spinner />
        </div>
      }
    >
      <Control
        name={field.name}
        required={Boolean(required) && !isLocked}
        onBlur={field.onBlur}
        style={style}
        meta={{ touched: true, error }}
        {...inputs}
        customClass={classNames(className, customClass, more?.customClass)}
        {...(bind as (...args: unknown[]) => object)(bound, inputs)}
      />
    </Suspense>
  );
});
