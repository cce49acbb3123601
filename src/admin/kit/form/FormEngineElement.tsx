import { memo } from 'react';
import { useWatch } from 'react-hook-form';
import type { AnyElement } from './elements';
import { FieldArrayRenderer } from './FieldArrayRenderer';
import { FormEngineField } from './FormEngineField';
import { cellProps } from './formCells';
import { InstanceFormGroupTitle } from './InstanceFormGroupTitle';

interface FormEngineElementProps {
  element: AnyElement;
  /** path of the list record that contains the element, such as "links.2"; missing outside lists */
  within?: string;
}

const placeOf = (name: string, within?: string) => (within ? `${within}.${name}` : name);

function Content({ element, within }: FormEngineElementProps) {
  if ('component' in element) return <element.component within={within} />;
  if ('heading' in element) return <InstanceFormGroupTitle {...element} />;
  const place = placeOf(element.name, within);
  if ('fieldArray' in element) return <FieldArrayRenderer element={element} name={place} />;
  return <FormEngineField element={element} name={place} />;
}

type Conditions = NonNullable<AnyElement['prerequisites']>;

function checkFormPrerequisites(prerequisites: Conditions, values: unknown[]) {
  return prerequisites.every((prerequisite, index) => {
    if ('value' in prerequisite) return values[index] === prerequisite.value;
    const { multipleValues } = prerequisite;
    return multipleValues ? multipleValues.includes(values[index]) : Boolean(values[index]);
  });
}

function ConditionalElement(props: FormEngineElementProps & { conditions: Conditions }) {
  const { element, within, conditions } = props;
  const values = useWatch({ name: conditions.map(({ field }) => placeOf(field, within)), exact: true });
  if (checkFormPrerequisites(conditions, values)) return <Content {...{ element, within }} />;
  if (element.gridSize === undefined) return null;
  // An empty cell keeps the place of a hidden form element in its row.
  return <div {...cellProps(element.gridSize)} />;
}

/** Draws an element of a form, such as a field, while its `prerequisites` hold. */
export const FormEngineElement = memo(function FormEngineElement(props: FormEngineElementProps) {
  const { prerequisites } = props.element;
  if (!prerequisites?.length) return <Content {...props} />;
  return <ConditionalElement {...props} conditions={prerequisites} />;
});
