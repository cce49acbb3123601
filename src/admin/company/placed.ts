import { sortBy } from 'es-toolkit';
import type { FieldValues } from 'react-hook-form';
import type { FormElement } from '../kit/form/elements';

export type CompanyTab = 'general' | 'logo' | 'appearance' | 'plugins' | 'security';
export type CompanyElement = FormElement<FieldValues, CompanyTab>;

/**
 * An element of a settings editor, such as a field. `at` holds its group's position in the tab, and its
 * position within the group.
 */
export interface PlacedElement {
  at: [group?: number, own?: number];
  /** translation key of the group's heading */
  group?: string;
  element: CompanyElement;
}

export type Place = Omit<PlacedElement, 'element'> & { tab: CompanyTab };

const LAST = Number.POSITIVE_INFINITY;

/** Sorts the elements by tab, group and position, and adds the headings. */
export function arrange(placed: PlacedElement[], tabs: CompanyTab[]): CompanyElement[] {
  const ordered = sortBy(placed, [
    ({ element }) => tabs.indexOf(element.tab as CompanyTab),
    ({ at }) => at[0] ?? LAST,
    ({ at }) => at[1] ?? LAST,
  ]);
  return ordered.flatMap(({ group, element }, place) => {
    const before = ordered[place - 1];
    const isBegun = before?.group === group && before?.element.tab === element.tab;
    return group && !isBegun ? [{ tab: element.tab, heading: group }, element] : element;
  });
}
