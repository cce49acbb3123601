import { type ChoiceName, choices } from '../choices/choices';
import { RecordSelect } from '../choices/RecordSelect';
import type { ListFilters, useListFilters } from './useListFilters';

/** Filters to clear when another one changes: a new environment, for example, has other tracks. */
const WITHIN: Partial<Record<ChoiceName, ChoiceName[]>> = {
  competitionId: ['trackId', 'roundId', 'acknowledgementRoundId', 'moderation', 'activityId'],
  trackId: ['roundId', 'acknowledgementRoundId', 'activityId'],
  roundId: ['activityId'],
};

interface ListFilterBarProps extends ReturnType<typeof useListFilters> {
  names: ChoiceName[];
  testId: string;
}

export const ListFilterBar = ({ names, filters, changeFilters, testId }: ListFilterBarProps) =>
  names.map((name) => {
    const { param = name, start } = choices[name];
    return (
      <RecordSelect
        key={name}
        of={name}
        within={filters}
        size="medium"
        testId={name === 'competitionId' ? `${testId}__FilterCompetition` : undefined}
        value={filters[param] ?? start}
        // A link to the list can choose the environment and, with `filterDisabled`, keep people from choosing
        // another one.
        disabled={name === 'competitionId' && Boolean(filters.filterDisabled)}
        onChange={(value) => {
          const cleared: ListFilters = Object.fromEntries((WITHIN[name] ?? []).map((inner) => [inner, '']));
          changeFilters({ ...cleared, [param]: value === null ? '' : String(value) });
        }}
      />
    );
  });
