import { type RefObject, useRef, useState } from 'react';
import type { FieldErrors, FieldValues, Path, UseFormReturn } from 'react-hook-form';
import { getGeneralCatchError } from '~/core/errors';
import { failedResponseOf } from '~/core/http/apiError';
import { toldByService } from '~/core/http/failureMessages';
import { isSame } from './isSame';
import { useFailureNotices } from './useFailureNotices';
import { writeInto } from './writeInto';

/** Writes what a save has found out into the form, such as the id of a new record. */
export type KeepValues<Values> = (known: Partial<Values>) => void;

/** Saves everything, or rejects after it has told why not. */
export type SaveForm<Values> = (values: Values, keep: KeepValues<Values>) => Promise<unknown>;

/** Leads on from a saved form; true when that is where it stands, so that it stays open. */
export type GoOn<Values> = (values: Values) => unknown;

/** What is stored by now, and the form's values with all that it has not changed itself taken from there. */
export interface CaughtUp<Values> {
  stored: Partial<Values>;
  values: Values;
}

/**
 * Finds out what others have stored since. Nothing when that can't be known, or leaves a question open: people are told
 * or asked, unless it happens `quietly`.
 */
export type CatchUp<Values> = (
  values: Values,
  stored: Partial<Values>,
  quietly?: boolean,
) => Promise<CaughtUp<Values> | undefined>;

/** A text with markup reaches the form when the focus leaves it. */
function takeInText(root: HTMLElement | null) {
  const active = document.activeElement as HTMLElement | null;
  if (!active?.isContentEditable || !root?.contains(active)) return;
  active.blur();
  active.focus();
}

/**
 * Whether a save may begin; `asked` when people were asked, which takes time. A function that answers no shows the
 * reason.
 */
export type MayBegin<Values> = (values: Values) => Promise<boolean | 'asked'>;

interface FormSaveOptions<Values extends FieldValues> {
  form: UseFormReturn<Values>;
  root: RefObject<HTMLElement | null>;
  /** what the form was opened with */
  opened: Partial<Values>;
  /** runs before each save, and after one that leaves the form open */
  catchUp?: CatchUp<Values>;
  mayBegin?: MayBegin<Values>;
  onSubmit: SaveForm<Values>;
  /** told when a save has to wait for what others have to do first */
  onHeld: () => void;
  onInvalid: (errors: FieldErrors<Values>) => void;
}

/** Checks and saves a form, one time at a time, and knows whether there is anything to save. */
export function useFormSave<Values extends FieldValues>(options: FormSaveOptions<Values>) {
  const { form, root, opened, catchUp, mayBegin, onSubmit, onHeld, onInvalid } = options;
  const [isSaving, setIsSaving] = useState(false);
  /** what the service found wrong with the last values; a notice has told it, too, and goes */
  const [refusal, setRefusal] = useState('');
  const running = useRef<Promise<boolean>>(undefined);
  const stored = useRef(opened);
  const turn = useRef(0);
  const held = useRef<Promise<boolean>>(undefined);
  const withNotices = useFailureNotices();

  function hasChanges() {
    takeInText(root.current);
    return held.current !== undefined || !isSame(form.getValues(), stored.current);
  }

  const write: KeepValues<Values> = (known) => {
    for (const [name, value] of Object.entries(known)) writeInto(form, name as Path<Values>, value);
  };

  /** The values to go on with, which the form shows by then; nothing when they can't be saved. */
  async function takeOver(values: Values, quietly?: boolean) {
    const thisTurn = turn.current;
    const next = await catchUp?.(values, stored.current, quietly);
    // A save that has begun meanwhile asks for itself.
    if (!next || turn.current !== thisTurn) return catchUp ? undefined : values;
    stored.current = next.stored;
    const taken = Object.entries(next.values).filter(
      ([name, value]) =>
        !isSame(value, values[name]) && isSame(form.getValues(name as Path<Values>), values[name]),
    );
    write(Object.fromEntries(taken) as Partial<Values>);
    return next.values;
  }

  /** The same, once nothing speaks against a save. While people are asked, others go on. */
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
          // What is typed from now on is not in it.
          let sent = values;
          await onSubmit(values, (known) => {
            sent = { ...sent, ...known };
            outcome.partly = sent;
            write(known);
          });
          stored.current = sent;
          outcome.isSaved = true;
        } catch (error) {
          getGeneralCatchError(error);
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
    // By now the fields show what is wrong with them.
    if (outcome.errors) onInvalid(outcome.errors);
    // A form that was left, or typed in meanwhile, is not closed or led on.
    const staysOpen = outcome.isSaved && root.current && (hasChanges() || goOn?.(form.getValues()) === true);
    // The service may have settled some of it in another way.
    if (staysOpen) void takeOver(stored.current as Values, true);
    // The part that is stored is no other administrator's change.
    if (!outcome.isSaved && outcome.partly) void takeOver(outcome.partly, true);
    return outcome.isSaved === true;
  }

  return {
    isSaving,
    refusal,
    hasChanges,
    saving: () => running.current,
    /**
     * Notes values that the form has changed at the service beside a save: they are no other administrator's change.
     */
    noteStored(known: Partial<Values>) {
      stored.current = { ...stored.current, ...known };
      write(known);
    },
    /** Saves wait for this work, and take place if it resolves to true. */
    async hold(work: Promise<boolean>) {
      held.current = work;
      const isDone = await work;
      // Something newer may hold them by now.
      if (held.current === work) held.current = undefined;
      return isDone;
    },
    /** Resolves to whether everything is saved; goes on only then. A second call waits for the first. */
    async save(goOn?: GoOn<Values>): Promise<boolean> {
      takeInText(root.current);
      if (held.current) {
        onHeld();
        if (!(await held.current)) return false;
      }
      running.current ??= withNotices(() => saveOnce(goOn)).finally(() => {
        running.current = undefined;
      });
      return running.current;
    },
  };
}
