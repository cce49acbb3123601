import { type UseFormReturn, useWatch } from 'react-hook-form';
import { type Around, type FormPrerequisite, SMALL_SWITCH } from '../kit/form/elements';
import type { EnvironmentTab, PlacedRow } from './arrangement';
import type { EnvironmentValues } from './environments';

type SwitchName = Extract<
  keyof EnvironmentValues,
  `${string}__enabled` | `${string}__checked` | 'available' | 'is_visible' | 'initial_competition'
>;

interface SwitchRow {
  name: SwitchName;
  /** translation keys of the label and the help text */
  label: string;
  help?: string;
  customClass?: string;
  /** switches that must be on for this switch to be shown */
  within?: SwitchName[];
  onChange?: (value: unknown, form: UseFormReturn<EnvironmentValues>, around: Around) => void;
  useProps?: () => { disabled: boolean };
}

/** Disables a switch for a game feature while gamification is off. */
export const usePartOfGame = () => ({
  disabled: useWatch<EnvironmentValues>({ name: 'enable_gamification_itens__enabled' }) !== true,
});

export const within = (...names: SwitchName[]): FormPrerequisite<EnvironmentValues>[] =>
  names.map((field) => ({ field, value: true })) as FormPrerequisite<EnvironmentValues>[];

/** Makes a switch of an environment. */
export const switchRow = (
  tab: EnvironmentTab,
  at: PlacedRow['at'],
  { within: needed = [], ...own }: SwitchRow,
): PlacedRow => ({
  at,
  element: {
    tab,
    ...SMALL_SWITCH,
    prerequisites: within(...needed),
    ...own,
  },
});

export const headingRow = (
  tab: EnvironmentTab,
  at: PlacedRow['at'],
  heading: string,
  ...needed: SwitchName[]
): PlacedRow => ({ at, element: { tab, heading, prerequisites: within(...needed) } });

/** Makes a main heading in the tab for learners' resources. */
export const sectionRow = (at: PlacedRow['at'], heading: string): PlacedRow => ({
  at,
  element: { tab: 'resources', heading, customClass: 'CompetitionFormV2__MainSection' },
});

/** Makes a subheading below a heading. */
export const partRow = (
  tab: EnvironmentTab,
  at: PlacedRow['at'],
  heading: string,
  ...needed: SwitchName[]
): PlacedRow => ({ at, element: { tab, heading, isPart: true, prerequisites: within(...needed) } });
