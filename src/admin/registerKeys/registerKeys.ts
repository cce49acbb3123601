import { getGeneralCatchError } from '~/core/http/errors';
import { save, tellSaved } from '~/core/http/saves';
import { defineLoad } from '~/core/loads/defineLoad';
import { reloadData } from '~/core/loads/reload';
import { selectIdentity } from '~/core/store/auth';
import { defineEntityAction } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { saveAll } from '../kit/saveAll';

interface Named {
  name: string;
}

/** With it people sign up from other sites: it gives them groups, and tracks in some environments. */
export interface RegisterKey {
  register_key_id: string;
  /** people can sign up with it */
  status: boolean;
  competitions: (Named & { groups: Named[]; tracks: Named[] })[];
}

/** What a new key gives in one environment. */
export interface KeyEnvironment {
  competition_id: number;
  groups: { group_id: number }[];
  tracks: { track_id: number }[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    registerKeys: ListBody<RegisterKey>;
  }
}

export const loadRegisterKeys = defineLoad({
  entity: 'registerKeys',
  request: (customerId: string) => ({ url: `/${customerId}/registerKeys`, shouldCamelizeKeys: false }),
});

const setKeyStatus = defineEntityAction(
  'registerKeys',
  'status',
  (body, { register_key_id, status }: Pick<RegisterKey, 'register_key_id' | 'status'>) => ({
    ...body,
    results: body.results?.map((key) => (key.register_key_id === register_key_id ? { ...key, status } : key)),
  }),
);

/** Switches a key on or off; the list shows it at once, and as it was when that fails. */
export const changeRegisterKeyStatus =
  (register_key_id: string, status: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const url = `/${customerId}/registerKeys/changeStatus/${status}`;
    dispatch(setKeyStatus({ register_key_id, status }));
    try {
      await dispatch(save({ url, method: 'patch', params: { registerKeyId: register_key_id } }));
    } catch (error) {
      getGeneralCatchError(error);
      dispatch(setKeyStatus({ register_key_id, status: !status }));
      // It may be through all the same.
      await dispatch(reloadData('registerKeys'));
    }
  };

/** One notice tells of all that are gone, and one of each that isn't. */
export const deleteRegisterKeys =
  (ids: string[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const url = `/${selectIdentity(getState()).customerId}/registerKeys`;
    const deletions = ids.map((registerKeyId) =>
      save({ url, method: 'delete', params: { registerKeyId } }, { silent: true, isRemoval: true }),
    );
    await dispatch(saveAll(deletions));
    await dispatch(tellSaved());
  };
