/*
 * Draws one form element by the keys it carries, once its prerequisites hold. An element without
 * prerequisites goes straight to its content; the others watch the fields they name through the
 * surrounding form context. When a condition stops holding, the content is unmounted.
 */
import { memo } from 'react';
import { useWatch } from 'react-hook-form';
import type { AnyElement } from './elements';
import { FieldArrayRenderer } from './FieldArrayRenderer';
import { FormEngineField } from './FormEngineField';
import { cellProps } from './formCells';
import { InstanceFormGroupTitle } from './InstanceFormGroupTitle';

function Content({ element }: { element: AnyElement }) {
  if ('component' in element) return <element.component />;
  if ('heading' in element) return <InstanceFormGroupTitle {...element} />;
  if ('fieldArray' in element) return <FieldArrayRenderer element={element} />;
  return <FormEngineField element={element} />;
}

type Conditions = NonNullable<AnyElement['prerequisites']>;

function checkFormPrerequisites(prerequisites: Conditions, values: unknown[]) {
  return prerequisites.every((prerequisite, index) => {
    // The key's presence decides, so `value: undefined` asks for an undefined field; strict
    // equality means "1" does not match 1.
    if ('value' in prerequisite) return values[index] === prerequisite.value;
    const { multipleValues } = prerequisite;
    // An empty list never holds; without a list, 0, "" and false fail as well.
    return multipleValues ? multipleValues.includes(values[index]) : Boolean(values[index]);
  });
}

function ConditionalElement({ element, conditions }: { element: AnyElement; conditions: Conditions }) {
  // Values come back in the order of the names, so the check can pair them by index.
  const values = useWatch({ name: conditions.map(({ field }) => field), exact: true });
  if (checkFormPrerequisites(conditions, values)) return <Content element={element} />;
  if (element.gridSize === undefined) return null;
  // Keeps its place in the row.
  return <div {...cellProps(element.gridSize)} />;
}

/** One element of a form, while what it depends on holds. */
export const FormEngineElement = memo(function FormEngineElement({ element }: { element: AnyElement }) {
  const { prerequisites } = element;
  if (!prerequisites?.length) return <Content element={element} />;
  return <ConditionalElement element={element} conditions={prerequisites} />;
});
