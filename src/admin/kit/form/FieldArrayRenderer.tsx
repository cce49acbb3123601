import { type MouseEvent, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import {
  type FieldError,
  type FieldValues,
  get,
  useFieldArray,
  useFormContext,
  useFormState,
} from 'react-hook-form';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { focusableIn } from '~/shell/ui/behaviour/focusable';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { NamedPart } from '~/shell/ui/display/PartName';
import { ValidationError } from '~/shell/ui/inputs/ValidationError';
import { textOf } from '../texts';
import type { AnyList } from './elements';
import './FieldArrayRenderer.css';
import { FieldArrayRecord } from './FieldArrayRecord';
import { isSame } from './isSame';
import { listFault } from './limits';
import { blanksOf, newRecord } from './newValues';

interface FieldArrayRendererProps {
  element: AnyList;
  /** path of the list in the form's values */
  name: string;
}

/** The number that people see for a record: "2.1" is the first record in the second record's list. */
const numberOf = (place: string) =>
  (place.match(/(?<=\.)\d+(?=\.|$)/g) ?? []).map((index) => Number(index) + 1).join('.');

const BUTTONS =
  '.AccordionHeader, .FormEngine__FieldArray__footer .Button, .FormEngine__FieldArray__item__remove .Button';

/**
 * Keeps the focus in the current field until the click: on blur, a validation message could appear and move
 * the button away from the mouse.
 */
function holdStill(event: MouseEvent<HTMLElement>) {
  if ((event.target as HTMLElement).closest(BUTTONS)) event.preventDefault();
}

/** A list of records that people can add to and remove from. */
export function FieldArrayRenderer({ element, name }: FieldArrayRendererProps) {
  const { label, fieldArray, titled, min = 0, max = Infinity } = element;
  const t = useTranslate();
  const items = useRef<HTMLDivElement>(null);
  const form = useFormContext();
  const { fields, append, remove } = useFieldArray({
    name,
    rules: {
      validate(records) {
        // A stored list with too many or too few records doesn't block a save while nobody changes it, unless
        // it is empty but required.
        const isUntouched = isSame(records, get(form.formState.defaultValues, name));
        return listFault(records, isUntouched ? { required: element.required } : element);
      },
    },
  });
  const { errors } = useFormState({ name, exact: true });
  const error = (get(errors, name) as { root?: FieldError } | undefined)?.root;
  /** Whether each record is unfolded, by its id. Several stored records start folded, added ones unfolded. */
  const [openings, setOpenings] = useState<Record<string, boolean>>(() =>
    fields.length > 1 ? Object.fromEntries(fields.map(({ id }) => [id, false])) : {},
  );

  /**
   * Removes a record from the list. First gives the records below it an empty value for each missing field:
   * otherwise, the form library would show the removed record's initial values there.
   */
  function removeAt(index: number) {
    const records: FieldValues[] = form.getValues(name);
    for (const [place, record] of records.entries()) {
      if (place <= index) continue;
      for (const [field, blank] of Object.entries(blanksOf(fieldArray, record))) {
        form.setValue(`${name}.${place}.${field}`, blank);
      }
    }
    remove(index);
  }

  /** Adds a record and gives it the focus. */
  function add() {
    flushSync(() => {
      setOpenings(Object.fromEntries(fields.map(({ id }) => [id, false])));
      append(newRecord(element, form.getValues(name) ?? []));
    });
    const added = items.current?.lastElementChild as HTMLElement | null | undefined;
    if (!added) return;
    // Skip the help button and the header that folds the record.
    focusableIn(added)
      .find((control) => !control.closest('.Help, .AccordionHeader'))
      ?.focus();
  }

  return (
    <fieldset className={classNames('FormEngine__FieldArray', element.customClass)} onMouseDown={holdStill}>
      {label && <legend className="text-md">{textOf(t, label)}</legend>}
      <div ref={items} className="FormEngine__FieldArray__items">
        {fields.map((item, index) => {
          const place = `${name}.${index}`;
          return (
            <NamedPart key={item.id} name={numberOf(place)}>
              <FieldArrayRecord
                element={element}
                place={place}
                number={numberOf(place)}
                isOpen={!titled || (openings[item.id] ?? true)}
                onToggle={(opened) => setOpenings((others) => ({ ...others, [item.id]: opened }))}
                onRemove={fields.length > min ? () => removeAt(index) : undefined}
              />
            </NamedPart>
          );
        })}
      </div>
      <ValidationError
        meta={{
          touched: true,
          error: error && fillPlaceholders(textOf(t, String(error.message)), { min, max }),
        }}
      />
      <div className={classNames('FormEngine__FieldArray__footer', element.footerClass)}>
        <Button size="small" look="outlined" icon="plus" clickHandler={add} disabled={fields.length >= max}>
          {textOf(t, element.addLabel ?? 'vyx.admin.FormEngine.Add')}
        </Button>
        {fields.length === max && (
          <span className="text-sm">{fillPlaceholders(t('vyx.admin.FormEngine.MostRecords'), { max })}</span>
        )}
      </div>
    </fieldset>
  );
}
