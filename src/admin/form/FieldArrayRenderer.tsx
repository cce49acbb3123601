/*
 * Draws a list of records on top of react-hook-form's field array, with every record showing the
 * same fields under names such as `list.0.title`. Since these names contain the position, removing
 * a record gives those behind it new names, which is why `removeAt` completes them beforehand.
 * Adding goes the other way: the record is appended with all its blanks, drawn at once and then
 * given the focus.
 */
import { useRef } from 'react';
import { flushSync } from 'react-dom';
import {
  type FieldError,
  type FieldValues,
  get,
  useFieldArray,
  useFormContext,
  useFormState,
} from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { focusableIn } from '~/shell/ui/focusable';
import { NamedPart } from '~/shell/ui/PartName';
import { ValidationError } from '~/shell/ui/ValidationError';
import { textOf } from '../texts';
import type { AnyElement } from './elements';
import './FieldArrayRenderer.css';
import { FormEngineField } from './FormEngineField';
import { blanksOf } from './newValues';
import { requiredValidator } from './requiredValidator';

/** Records in a list, each with the same fields; people add and remove them. */
export function FieldArrayRenderer({ element }: { element: Extract<AnyElement, { fieldArray: unknown }> }) {
  const { name, label, required, fieldArray, start } = element;
  const t = useTranslate();
  const items = useRef<HTMLDivElement>(null);
  const form = useFormContext();
  const { fields, append, remove } = useFieldArray({
    name,
    rules: required ? { validate: requiredValidator } : undefined,
  });
  // An error of the list as a whole, such as a required list without records, is kept under
  // `root`, apart from the errors of single fields. Only that one is shown below the list; each
  // field is left to show its own.
  const { errors } = useFormState({ name, exact: true });
  const error = (get(errors, name) as { root?: FieldError } | undefined)?.root;

  /**
   * What a record lacks, the form would take from the one that stood in its place at first: none of those that move up
   * may lack anything, and no new one.
   */
  function removeAt(index: number) {
    // Read before anything moves, so `place` is still the old position. With three records and
    // `index` 0, those at 1 and 2 are completed and the one at 0 is skipped, as it is about to go.
    const records: FieldValues[] = form.getValues(name);
    for (const [place, record] of records.entries()) {
      if (place <= index) continue;
      for (const [field, blank] of Object.entries(blanksOf(fieldArray, record))) {
        form.setValue(`${name}.${place}.${field}`, blank);
      }
    }
    // Has to come last: once the records have moved up, the places used in the loop would point at
    // their neighbours.
    remove(index);
  }

  /** Whoever adds a record fills it in next. */
  function add() {
    // `flushSync` makes React draw the new record before the next line looks for it; otherwise the
    // last child would still be the previous record, or missing in an empty list. Values in
    // `start` win over blanks of the same name.
    flushSync(() => append({ ...blanksOf(fieldArray), ...start }));
    const added = items.current?.lastElementChild as HTMLElement | null | undefined;
    if (!added) return;
    // Its field, not what explains it.
    focusableIn(added)
      .find((control) => !control.closest('.Help'))
      ?.focus();
  }

  // The key is the id that `useFieldArray` gives a record, not its position, so the remaining
  // records keep their elements when one before them is removed. The visible number is the
  // position plus one and does change.
  return (
    <fieldset className="FormEngine__FieldArray">
      {label && <legend className="text-md">{textOf(t, label)}</legend>}
      <div ref={items} className="FormEngine__FieldArray__items">
        {fields.map((item, index) => (
          <NamedPart key={item.id} name={index + 1}>
            <div className="FormEngine__FieldArray__item">
              <div className="FormEngine__FieldArray__item__data">
                {fieldArray.map((field) => (
                  <FormEngineField key={field.name} element={field} name={`${name}.${index}.${field.name}`} />
                ))}
              </div>
              <div className="FormEngine__FieldArray__item__remove">
                <Button
                  size="3"
                  type="danger"
                  icon="trash-alt"
                  label={t('vyx.admin.FormEngine.Remove')}
                  clickHandler={() => removeAt(index)}
                />
              </div>
            </div>
          </NamedPart>
        ))}
      </div>
      <ValidationError meta={{ touched: true, error: error && textOf(t, String(error.message)) }} />
      <div className="FormEngine__FieldArray__footer">
        <Button size="2" type="2" icon="plus" clickHandler={add}>
          {t('vyx.admin.FormEngine.Add')}
        </Button>
      </div>
    </fieldset>
  );
}
