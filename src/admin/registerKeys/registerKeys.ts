import { logFailure } from '~/core/log';
import { defineLoad } from '~/core/requests/defineLoad';
import { reloadData } from '~/core/requests/reload';
import { save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import { defineEntityAction } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { deleteEach, type TraceOf } from '../kit/list/actions';

interface Named {
  name: string;
}

/** A key for signing up from other websites. New users get its groups and tracks. */
export interface RegisterKey {
  register_key_id: string;
  /** whether people can sign up with the key */
  status: boolean;
  competitions: (Named & { groups: Named[]; tracks: Named[] })[] | null;
}

/** Groups and tracks that a new key gives in one environment. */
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

/** Switches a key on or off. The list shows the change at once, and takes it back after a failure. */
export const changeRegisterKeyStatus =
  (register_key_id: string, status: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const url = `/${customerId}/registerKeys/changeStatus/${status}`;
    dispatch(setKeyStatus({ register_key_id, status }));
    try {
      await dispatch(save({ url, method: 'patch', params: { registerKeyId: register_key_id } }));
    } catch (error) {
      logFailure(error);
      dispatch(setKeyStatus({ register_key_id, status: !status }));
      // The service may have stored the change although the request failed.
      await dispatch(reloadData('registerKeys'));
    }
  };

/** Deletes keys one by one, with a single notice for all that succeed and one for each failure. */
export const deleteRegisterKeys =
  <Row extends Pick<RegisterKey, 'register_key_id'>>(
    rows: Row[],
    traceOf?: TraceOf<Row>,
  ): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const url = `/${selectIdentity(getState()).customerId}/registerKeys`;
    const requestFor = ({ register_key_id }: Row) => ({ url, params: { registerKeyId: register_key_id } });
    return dispatch(deleteEach(rows, requestFor, traceOf));
  };
