import { type FieldError, get, useFieldArray, useFormState } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { ValidationError } from '~/shell/ui/ValidationError';
import { textOf } from '../texts';
import type { AnyElement } from './elements';
import './FieldArrayRenderer.css';
import { FormEngineField } from './FormEngineField';
import { requiredValidator } from './requiredValidator';

/** Records in a list, each with the same fields; people add and remove them. */
export function FieldArrayRenderer({ element }: { element: Extract<AnyElement, { fieldArray: unknown }> }) {
  const { name, label, required, fieldArray } = element;
  const t = useTranslate();
  const { fields, append, remove } = useFieldArray({
    name,
    rules: required ? { validate: requiredValidator } : undefined,
  });
  const { errors } = useFormState({ name, exact: true });
  const error = (get(errors, name) as { root?: FieldError } | undefined)?.root;

  return (
    <fieldset className="FormEngine__FieldArray">
      {label && <legend className="text-md">{textOf(t, label)}</legend>}
      <div className="FormEngine__FieldArray__items">
        {fields.map((item, index) => (
          <div key={item.id} className="FormEngine__FieldArray__item">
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
                label={`${t('vyx.admin.FormEngine.Remove')} ${index + 1}`}
                clickHandler={() => remove(index)}
              />
            </div>
          </div>
        ))}
      </div>
      <ValidationError meta={{ touched: true, error: error && textOf(t, String(error.message)) }} />
      <div className="FormEngine__FieldArray__footer">
        <Button size="2" type="2" icon="plus" clickHandler={() => append({})}>
          {t('vyx.admin.FormEngine.Add')}
        </Button>
      </div>
    </fieldset>
  );
}
