import { type RefObject, useRef, useState } from 'react';
import type { FieldErrors, FieldValues, Path, PathValue, UseFormReturn } from 'react-hook-form';
import { getGeneralCatchError } from '~/core/errors';

/** Writes what a save has found out into the form, such as the id of a new record. */
export type KeepValues<Values> = (known: Partial<Values>) => void;

/** Saves everything, or rejects after it has told why not. */
export type SaveForm<Values> = (values: Values, keep: KeepValues<Values>) => Promise<unknown>;

/** Leads on from a saved form. */
export type GoOn<Values> = (values: Values) => void;

/** Fields without a value, unticked boxes, and what holds nothing else: the form adds them to a record that lacks them. */
const isBlank = (value: unknown): boolean =>
  [undefined, null, '', false].includes(value as undefined) ||
  (typeof value === 'object' && !(value instanceof File) && Object.values(value ?? {}).every(isBlank));

const contentOf = (values: unknown) =>
  JSON.stringify(values, (_, value: unknown) => {
    if (value instanceof File) return [value.name, value.size, value.lastModified];
    return isBlank(value) ? undefined : value;
  });

/** A text with markup reaches the form when the focus leaves it. */
function takeInText(root: HTMLElement | null) {
  const active = document.activeElement as HTMLElement | null;
  if (!active?.isContentEditable || !root?.contains(active)) return;
  active.blur();
  active.focus();
}

interface FormSaveOptions<Values extends FieldValues> {
  form: UseFormReturn<Values>;
  root: RefObject<HTMLElement | null>;
  /** whether a save may begin; whoever says no tells why */
  mayBegin?: (values: Values) => Promise<boolean>;
  onSubmit: SaveForm<Values>;
  onInvalid: (errors: FieldErrors<Values>) => void;
}

/** Checks and saves a form, one time at a time, and knows whether there is anything to save. */
export function useFormSave<Values extends FieldValues>(options: FormSaveOptions<Values>) {
  const { form, root, mayBegin, onSubmit, onInvalid } = options;
  const [isSaving, setIsSaving] = useState(false);
  const running = useRef<Promise<boolean>>(undefined);
  const saved = useRef<string>(undefined);
  saved.current ??= contentOf(form.getValues());

  function hasChanges() {
    takeInText(root.current);
    return contentOf(form.getValues()) !== saved.current;
  }

  async function saveOnce(goOn?: GoOn<Values>) {
    const outcome: { isSaved?: boolean; errors?: FieldErrors<Values> } = {};
    const check = form.handleSubmit(
      async (values) => {
        if (mayBegin && !(await mayBegin(values))) return;
        // What is typed from now on is not in it.
        let sent = values;
        const keep: KeepValues<Values> = (known) => {
          sent = { ...sent, ...known };
          for (const [name, value] of Object.entries(known)) {
            form.setValue(name as Path<Values>, value as PathValue<Values, Path<Values>>);
          }
        };
        setIsSaving(true);
        try {
          await onSubmit(values, keep);
          saved.current = contentOf(sent);
          outcome.isSaved = true;
        } catch (error) {
          getGeneralCatchError(error);
        } finally {
          setIsSaving(false);
        }
      },
      (errors) => {
        outcome.errors = errors;
      },
    );
    await check();
    // By now the fields show what is wrong with them.
    if (outcome.errors) onInvalid(outcome.errors);
    // Whoever has left meanwhile is where they want to be, and whoever has typed on is not done yet.
    if (outcome.isSaved && root.current && !hasChanges()) goOn?.(form.getValues());
    return outcome.isSaved === true;
  }

  return {
    isSaving,
    hasChanges,
    /** Resolves to whether everything is saved; goes on only then. A second call waits for the first. */
    save(goOn?: GoOn<Values>) {
      takeInText(root.current);
      running.current ??= saveOnce(goOn).finally(() => {
        running.current = undefined;
      });
      return running.current;
    },
  };
}
