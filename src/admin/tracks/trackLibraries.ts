import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '~/core/loads/defineLoad';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

/** A ready-made track that draws a map. */
export interface TrackLibrary {
  library_track_id: number;
  name: string;
  /** address of its picture */
  icon: string;
  /** only those in one can be a beginning for others */
  category?: string | null;
  /** address of its page */
  file: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    trackLibraries: ListBody<TrackLibrary>;
  }
}

export const loadTrackLibraries = defineLoad({
  entity: 'trackLibraries',
  request: (customerId: string) => ({ url: `/${customerId}/tracks/libraries`, shouldCamelizeKeys: false }),
});

/** As pictures to choose from. */
export const selectTrackLibraries = createSelector(
  [(state: StoreState) => selectResults(state, 'trackLibraries')],
  (libraries) =>
    libraries.map((library) => ({
      ...library,
      label: library.name,
      value: String(library.library_track_id),
      url: library.icon,
      active: Boolean(library.category),
    })),
);
