import { defineLoad } from '~/core/requests/defineLoad';
import { findAdded } from '~/core/requests/findAdded';
import { save, tellSaved } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { saveAll } from '../kit/saveAll';

type Id = string | number;

/** A material as its editor loads and saves it. */
export interface EditedMaterial {
  complementary_material_id?: number;
  name: string;
  /** file name within the environment's folder */
  file: string;
  category_id?: number | null;
  /** whether learners may download the file */
  fl_permitir_download: boolean;
  competition_id: number;
}

/** A material in the list of its environment. */
export interface ListedMaterial {
  complementaryMaterialId: number;
  name: string;
  sendDate?: string;
}

/** A material in the list of all environments. */
export interface AnyMaterial {
  complementary_material_id: number;
  name: string;
  competition_id: number;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    complementaryMaterial: ResultBody<EditedMaterial>;
    complementaryMaterials__inEditor: ListBody<ListedMaterial>;
    complementaryMaterialsAll: ListBody<AnyMaterial>;
  }
}

/**
 * Loads the materials for an administration screen. The learners' page under that screen has a copy of its
 * own in `complementaryMaterials`.
 */
export const loadEditedMaterials = defineLoad({
  entity: 'complementaryMaterials__inEditor',
  request: (customerId: Id, competitionId: Id) => ({
    url: `/${customerId}/complementarymaterials/competitions/${competitionId}`,
  }),
});

export const loadComplementaryMaterialsAll = defineLoad({
  entity: 'complementaryMaterialsAll',
  request: (customerId: Id) => ({
    url: `/${customerId}/complementarymaterials`,
    shouldCamelizeKeys: false,
  }),
});

/**
 * Copies materials of other environments into this one, each with its file. `onCopied` is called for every
 * copy.
 */
export const cloneMaterials =
  (
    materials: AnyMaterial[],
    competitionId: string,
    onCopied: (material: AnyMaterial) => void,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const clones = materials.map((material): AppThunk<Promise<void>> => {
      const { complementary_material_id: complementaryMaterialId, name } = material;
      const url = `/${customerId}/complementaryMaterials/${complementaryMaterialId}/clone/competitions/${competitionId}`;
      const data = { customerId, complementaryMaterialId, competitionId };
      const trace = {
        name: `copy of material ${complementaryMaterialId} in ${competitionId}`,
        what: '',
        ...findAdded({
          list: loadEditedMaterials(customerId, competitionId).options(),
          id: 'complementary_material_id',
          isIt: (row) => row.name === name,
        }),
      };
      return async (dispatch) => {
        await dispatch(save({ url, method: 'post', data }, { silent: true, trace }));
        onCopied(material);
      };
    });
    await dispatch(saveAll(clones));
    await dispatch(tellSaved());
  };
