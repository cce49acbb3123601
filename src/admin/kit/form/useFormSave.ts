import { type RefObject, useRef, useState } from 'react';
import type { FieldErrors, FieldValues, Path, UseFormReturn } from 'react-hook-form';
import { failedResponseOf } from '~/core/http/apiError';
import { logFailure } from '~/core/log';
import { toldByService } from '~/core/requests/failureMessages';
import { isSame } from './isSame';
import { useFailureNotices } from './useFailureNotices';
import { writeInto } from './writeInto';

/** Writes into the form what a save has returned, such as the id of a new record. */
export type KeepValues<Values> = (known: Partial<Values>) => void;

/** Sends the form's values to the service. After a failure, shows an error notice and rejects. */
export type SaveForm<Values> = (values: Values, keep: KeepValues<Values>) => Promise<unknown>;

/**
 * Opens the next screen after a save. Returns true if that is the current screen, so that the form stays
 * open.
 */
export type GoOn<Values> = (values: Values) => unknown;

/** The stored values, and the form's own values with other administrators' changes merged in. */
export interface CaughtUp<Values> {
  stored: Partial<Values>;
  values: Values;
}

/**
 * Fetches changes by other administrators. Resolves to undefined if that fails, or if people don't decide
 * whose changes to keep. With `quietly`, people see neither notices nor questions.
 */
export type CatchUp<Values> = (
  values: Values,
  stored: Partial<Values>,
  quietly?: boolean,
) => Promise<CaughtUp<Values> | undefined>;

/** Makes a rich text editor pass its text to the form, which it only does on blur. */
function takeInText(root: HTMLElement | null) {
  const active = document.activeElement as HTMLElement | null;
  if (!active?.isContentEditable || !root?.contains(active)) return;
  active.blur();
  active.focus();
}

/**
 * Returns whether a save may begin, after showing people the reason if not. Returns "asked" if they had to
 * answer a question, since the record may have changed meanwhile.
 */
export type MayBegin<Values> = (values: Values) => Promise<boolean | 'asked'>;

interface FormSaveOptions<Values extends FieldValues> {
  form: UseFormReturn<Values>;
  root: RefObject<HTMLElement | null>;
  /** the form's values when it was opened */
  opened: Partial<Values>;
  /** called before each save, and after a save that leaves the form open */
  catchUp?: CatchUp<Values>;
  mayBegin?: MayBegin<Values>;
  onSubmit: SaveForm<Values>;
  /** called when a save has to wait for other work, such as an upload */
  onHeld: () => void;
  onInvalid: (errors: FieldErrors<Values>) => void;
}

/** Checks and saves a form, one save at a time, and knows whether there are unsaved changes. */
export function useFormSave<Values extends FieldValues>(options: FormSaveOptions<Values>) {
  const { form, root, opened, catchUp, mayBegin, onSubmit, onHeld, onInvalid } = options;
  const [isSaving, setIsSaving] = useState(false);
  /**
   * the service's reason for refusing the last save, shown in the form even after the error notice has
   * disappeared
   */
  const [refusal, setRefusal] = useState('');
  const running = useRef<Promise<boolean>>(undefined);
  const stored = useRef(opened);
  const turn = useRef(0);
  const held = useRef<{ work: Promise<boolean>; isQuiet: boolean }>(undefined);
  const withNotices = useFailureNotices();

  function hasChanges() {
    takeInText(root.current);
    return held.current?.isQuiet === false || !isSame(form.getValues(), stored.current);
  }

  const write: KeepValues<Values> = (known) => {
    for (const [name, value] of Object.entries(known)) writeInto(form, name as Path<Values>, value);
  };

  /**
   * Merges other administrators' changes into the form. Returns the merged values, or undefined if they can't
   * be saved.
   */
  async function takeOver(values: Values, quietly?: boolean) {
    const thisTurn = turn.current;
    const next = await catchUp?.(values, stored.current, quietly);
    // If a save has begun since `catchUp` was called, don't write the fetched changes into the form: the save
    // fetches and merges them itself.
    if (!next || turn.current !== thisTurn) return catchUp ? undefined : values;
    stored.current = next.stored;
    const taken = Object.entries(next.values).filter(
      ([name, value]) =>
        !isSame(value, values[name]) && isSame(form.getValues(name as Path<Values>), values[name]),
    );
    write(Object.fromEntries(taken) as Partial<Values>);
    return next.values;
  }

  /**
   * Returns the values to save, or undefined if the save may not begin. Another administrator may save while
   * `mayBegin` asks people a question, so changes are fetched again after their answer.
   */
  async function valuesToSave(filledIn: Values) {
    const values = await takeOver(filledIn);
    const may = values && mayBegin ? await mayBegin(values) : true;
    if (!values || !may) return;
    return may === 'asked' ? takeOver(values) : values;
  }

  async function saveOnce(goOn?: GoOn<Values>) {
    turn.current += 1;
    const outcome: { isSaved?: boolean; partly?: Values; errors?: FieldErrors<Values> } = {};
    const check = form.handleSubmit(
      async (filledIn) => {
        setIsSaving(true);
        setRefusal('');
        try {
          const values = await valuesToSave(filledIn);
          if (!values) return;
          // Remember the values that were sent, because people may change the form while the save runs.
          let sent = values;
          await onSubmit(values, (known) => {
            sent = { ...sent, ...known };
            outcome.partly = sent;
            write(known);
          });
          stored.current = sent;
          outcome.isSaved = true;
        } catch (error) {
          logFailure(error);
          if (failedResponseOf(error).status === 400) setRefusal(toldByService(error).join(' '));
        } finally {
          setIsSaving(false);
        }
      },
      (errors) => {
        outcome.errors = errors;
      },
    );
    await check();
    // Call `onInvalid` only now, because it looks for the fields that the check has marked as invalid.
    if (outcome.errors) onInvalid(outcome.errors);
    // If people have left the form, or changed it during the save, open no other screen.
    const staysOpen = outcome.isSaved && root.current && (hasChanges() || goOn?.(form.getValues()) === true);
    // Load the record again, since the service may have changed some values while storing them.
    if (staysOpen) void takeOver(stored.current as Values, true);
    // After a save that failed halfway, take over what was stored, so that it does not count as another
    // administrator's change.
    if (!outcome.isSaved && outcome.partly) void takeOver(outcome.partly, true);
    return outcome.isSaved === true;
  }

  return {
    isSaving,
    refusal,
    hasChanges,
    saving: () => running.current,
    /** The values that were saved last, or those with which the form was opened. */
    stored: () => stored.current,
    /**
     * Takes over values that the service has stored outside a save, so that they don't count as another
     * administrator's change.
     */
    noteStored(known: Partial<Values>) {
      stored.current = { ...stored.current, ...known };
      write(known);
    },
    /** Delays saves until `work` is done; they then run only if it resolves to true. */
    async hold(work: Promise<boolean>, isQuiet = false) {
      const own = { work, isQuiet };
      held.current = own;
      const isDone = await work;
      // A later call of `hold` may have stored other work in `held`, which must stay there.
      if (held.current === own) held.current = undefined;
      return isDone;
    },
    /** Saves the form, then calls `goOn` if that worked. A second call during a save waits for the first. */
    async save(goOn?: GoOn<Values>): Promise<boolean> {
      takeInText(root.current);
      if (held.current) {
        if (!held.current.isQuiet) onHeld();
        if (!(await held.current.work)) return false;
      }
      running.current ??= withNotices(() => saveOnce(goOn)).finally(() => {
        running.current = undefined;
      });
      return running.current;
    },
  };
}
