import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '~/core/requests/defineLoad';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';

/** A ready-made track with a map. */
export interface TrackLibrary {
  library_track_id: number;
  name: string;
  /** address of a preview picture */
  icon: string;
  /** only ready-made tracks with a category can be templates */
  category?: string | null;
  /** address of the ready-made track's page */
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

/** Ready-made tracks as options of a picture picker. */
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
