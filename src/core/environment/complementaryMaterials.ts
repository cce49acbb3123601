import { defineLoad } from '../loads/defineLoad';
import { ReloadKey } from '../loads/reloadKeys';
import { clearEntity, copyOf, selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** A file that an environment offers beside its tracks. */
export interface ComplementaryMaterial {
  complementaryMaterialId: number;
  name: string;
  file: string;
  fileNameWithWaterMark?: string;
  categoryId?: number;
  /** may be downloaded */
  flPermitirDownload?: boolean;
  sendDate?: string;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    complementaryMaterials: ListBody<ComplementaryMaterial>;
    complementaryMaterials__inEditor: ListBody<ComplementaryMaterial>;
  }
}

export const loadComplementaryMaterials = defineLoad({
  clearFirst: true,
  request: (customerId: Id, competitionId: Id, inEditor?: boolean) => ({
    name: copyOf('complementaryMaterials', inEditor),
    url: `/${customerId}/complementarymaterials/competitions/${competitionId}`,
    disableErrorMessage: !inEditor,
  }),
  reload: ([customerId, competitionId, inEditor]) =>
    inEditor ? undefined : [ReloadKey.complementaryMaterials, customerId, competitionId],
});

export const clearComplementaryMaterials = (inEditor = false) =>
  clearEntity(copyOf('complementaryMaterials', inEditor));

export const selectComplementaryMaterials = (state: StoreState, inEditor = false): ComplementaryMaterial[] =>
  selectResults(state, copyOf('complementaryMaterials', inEditor));
