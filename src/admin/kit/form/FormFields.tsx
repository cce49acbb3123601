import { type ReactNode, useState } from 'react';
import { get, useFormContext } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { classNames } from '~/shell/ui/display/classNames';
import { textOf } from '../texts';
import type { AnyElement, FormTab } from './elements';
import { FormEngineElement } from './FormEngineElement';
import { useFormActions } from './formActions';
import type { useFormTabs } from './useFormTabs';

interface PlacedElement {
  element: AnyElement;
  place: number;
}

/**
 * React's key for a form element. Its index is part of the key, because two elements may show the same field,
 * each while the other is hidden.
 */
const keyOf = ({ element, place }: PlacedElement) => ('name' in element ? element.name : '') + place;

/**
 * Draws form elements, and puts neighbours with the same box into a common `div`. Boxes can contain further
 * boxes: `depth` counts them.
 */
function drawBoxes(elements: PlacedElement[], depth = 0): ReactNode[] {
  const groups: { box?: string; elements: PlacedElement[] }[] = [];
  for (const placed of elements) {
    const box = placed.element.boxes?.[depth];
    const last = groups.at(-1);
    if (last && last.box === box) last.elements.push(placed);
    else groups.push({ box, elements: [placed] });
  }
  return groups.flatMap(({ box, elements }) =>
    box ? (
      <div key={elements[0]?.place} className={classNames('FormEngine__Box', box)}>
        {drawBoxes(elements, depth + 1)}
      </div>
    ) : (
      elements.map((placed) => <FormEngineElement key={keyOf(placed)} element={placed.element} />)
    ),
  );
}

function fieldsOf(element: AnyElement): string[] {
  if ('name' in element) return [element.name];
  if (!('component' in element)) return [];
  return [...(element.checks ? [element.checks] : []), ...Object.keys(element.names ?? {})];
}

interface FormFieldsProps extends Pick<ReturnType<typeof useFormTabs>, 'shown' | 'activeTab' | 'openTab'> {
  elements: AnyElement[];
  tabs: Record<string, FormTab>;
  isNew?: boolean;
}

export function FormFields({ elements, tabs, isNew, shown, activeTab, openTab }: FormFieldsProps) {
  const t = useTranslate();
  const { setValue, unregister } = useFormContext();
  const { stored } = useFormActions();
  const [opened, setOpened] = useState<string[]>([]);
  const current = shown[activeTab - 1];
  if (current && !opened.includes(current)) setOpened([...opened, current]);

  /**
   * Components, such as lists, are drawn only once their tab was opened, so that they load nothing earlier.
   */
  const isDrawn = (element: AnyElement) =>
    !('component' in element && element.tab) || element.checksUnseen || opened.includes(element.tab);
  const draw = (tab?: string | null) => (
    <div className={classNames('FormEngine__fields', tab === null && 'FormEngine__fields--below')}>
      {drawBoxes(
        elements
          .map((element, place) => ({ element, place }))
          .filter(({ element }) => element.tab === tab && isDrawn(element)),
      )}
    </div>
  );
  /**
   * Restores the stored values of a tab that can't be drawn. A save doesn't check them, because people could
   * not correct them. A new record needs them, so its checks go on.
   */
  function leaveAsStored(tab: string) {
    const names = elements.filter((element) => element.tab === tab).flatMap(fieldsOf);
    if (names.length > 0 && !isNew) unregister(names, { keepValue: true, keepDefaultValue: true });
    for (const name of names) setValue(name, get(stored(), name));
  }
  if (shown.length === 0) return draw();
  return (
    <>
      <NavTabs activeTab={activeTab} onTabChange={openTab}>
        {shown.map((name) => (
          <NavTab
            key={name}
            {...tabs[name]}
            label={textOf(t, tabs[name]?.label ?? '')}
            onFailure={() => leaveAsStored(name)}
          >
            {draw(name)}
          </NavTab>
        ))}
      </NavTabs>
      {elements.some(({ tab }) => tab === null) && draw(null)}
    </>
  );
}
