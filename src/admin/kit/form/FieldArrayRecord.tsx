/*
 * Draws one record of a list: its fields, a Remove button if the list may shrink, and an accordion
 * around them if the list is titled. The parent keeps whether the record is open; this code asks
 * for changes through `onToggle`, also when an error turns up inside.
 */
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { get, useFormState, useWatch } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Accordion } from '~/shell/ui/display/Accordion';
import { textOf } from '../texts';
import type { AnyElement, AnyList } from './elements';
import { FormEngineElement } from './FormEngineElement';

interface FieldArrayRecordProps {
  element: AnyList;
  /** path of the record in the form's values, such as "links.2" */
  place: string;
  /** number shown to people, such as "2.1" */
  number: string;
  isOpen: boolean;
  onToggle: (isOpen: boolean) => void;
  /** missing while the list has no more records than it needs */
  onRemove?: () => void;
}

/**
 * The place keeps keys apart for elements without a name; `title` in place 0 gives `title0`.
 */
const keyOf = (element: AnyElement, place: number) => ('name' in element ? element.name : '') + place;

export function FieldArrayRecord(props: FieldArrayRecordProps) {
  const { element, place, onRemove } = props;
  const t = useTranslate();
  const record = (
    <div className="FormEngine__FieldArray__item">
      <div className="FormEngine__FieldArray__item__data">
        {element.fieldArray.map((field, index) => (
          <FormEngineElement key={keyOf(field, index)} element={field} within={place} />
        ))}
      </div>
      {onRemove && (
        <div className="FormEngine__FieldArray__item__remove">
          <Button
            size="tiny"
            look="danger"
            icon="trash-alt"
            customClass={element.removeClass}
            label={t('vyx.admin.FormEngine.Remove')}
            clickHandler={onRemove}
          />
        </div>
      )}
    </div>
  );
  return element.titled ? <FoldedRecord {...props}>{record}</FoldedRecord> : record;
}

/** A record that folds away; it opens when a field in it is invalid. */
function FoldedRecord(props: FieldArrayRecordProps & { children: ReactNode }) {
  const { element, place, number, isOpen, onToggle, children } = props;
  const t = useTranslate();
  // Subscribes to the title's field, so that the header follows the typing.
  const title = useWatch({ name: `${place}.${element.titled}` });
  const named = element.fieldArray.find((field) => 'name' in field && field.name === element.titled);
  // `titled` must name one of the list's own fields, or this line throws.
  const { label = '' } = named as { label?: string };
  const { errors } = useFormState({ name: place });
  // An error anywhere below the path counts: one at `links.2.title` marks the record `links.2`.
  const isWrong = get(errors, place) !== undefined;
  // An effect event, so that a new `onToggle` in a later render doesn't run the effect again.
  const open = useEffectEvent(() => onToggle(true));
  // Stores the record as open. With `isWrong` alone, it would fold as soon as the last error is
  // corrected.
  useEffect(() => {
    if (isWrong) open();
  }, [isWrong]);
  return (
    <Accordion
      title={title || `${textOf(t, label)} ${number}`}
      isOpen={isOpen || isWrong}
      onToggle={() => onToggle(!isOpen)}
    >
      {children}
    </Accordion>
  );
}
