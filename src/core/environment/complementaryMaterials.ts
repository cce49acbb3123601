/*
 * Loads the extra files of one environment into the store's `complementaryMaterials` entity, from
 * which the selector reads them. The selector takes no environment id, so it returns whichever
 * list was loaded last.
 */
import { defineLoad } from '../requests/defineLoad';
import { selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** A file that an environment offers in addition to its tracks. */
export interface ComplementaryMaterial {
  complementaryMaterialId: number;
  name: string;
  file: string;
  fileNameWithWaterMark?: string;
  categoryId?: number;
  /** whether people may download the file */
  flPermitirDownload?: boolean;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    complementaryMaterials: ListBody<ComplementaryMaterial>;
  }
}

/**
 * The old list is cleared first, so that another environment's files do not show while the request
 * runs.
 */
export const loadComplementaryMaterials = defineLoad({
  clearFirst: true,
  entity: 'complementaryMaterials',
  request: (customerId: Id, competitionId: Id) => ({
    url: `/${customerId}/complementarymaterials/competitions/${competitionId}`,
    disableErrorMessage: true,
  }),
});

export const selectComplementaryMaterials = (state: StoreState) =>
  selectResults(state, 'complementaryMaterials');
