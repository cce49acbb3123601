import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '~/core/requests/defineLoad';
import { save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk, StoreState } from '~/core/store/store';
import { fetchNewest } from '../kit/changeStored';

/** A request from a person who has lost their authenticator app. */
interface AuthorizedUserTotpRequest {
  authorizedUserTotpId: number;
  userId: number;
  registrationDate: string;
  /** null while no administrator has decided */
  approved: boolean | null;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    authorizedUsersTotp: ListBody<AuthorizedUserTotpRequest>;
  }
}

export const loadAuthorizedUserTotp = defineLoad({
  entity: 'authorizedUsersTotp',
  request: (customerId: string) => ({
    url: `/${customerId}/authorizedUserTotp`,
    shouldUseOfflineData: false,
  }),
});

const isOpen = ({ approved }: AuthorizedUserTotpRequest) => (approved ?? null) === null;

/**
 * Requests that no administrator has decided yet, with the person's name. People with several requests appear
 * once.
 */
export const selectOpenRequests = createSelector(
  [
    (state: StoreState) => selectResults(state, 'authorizedUsersTotp'),
    (state: StoreState) => selectResults(state, 'users'),
  ],
  (requests, users) =>
    users.flatMap(({ userId, name, login, email }) => {
      const request = requests.find((one) => one.userId === userId && isOpen(one));
      return request ? { ...request, name, login, email } : [];
    }),
);

/**
 * Allows people to register another authenticator app, or refuses. Requests that others have decided
 * meanwhile stay unchanged.
 */
export const approveOrDenyUsersTotp =
  (ids: number[], approved: boolean): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const open = await dispatch(
      fetchNewest(
        loadAuthorizedUserTotp(customerId),
        ({ results = [] }: ListBody<AuthorizedUserTotpRequest>) => {
          const found = results.filter((one) => ids.includes(one.authorizedUserTotpId) && isOpen(one));
          return found.length > 0 ? found : undefined;
        },
      ),
    );
    const data = open.map((request) => ({
      approved,
      user_id: request.userId,
      authorized_user_totp_id: request.authorizedUserTotpId,
    }));
    const url = `/${customerId}/authorizedUserTotp/approveOrDenyUsers`;
    return dispatch(save({ url, method: 'put', params: { adminId: userId }, data }));
  };
