import { createSelector, type PayloadAction } from '@reduxjs/toolkit';
import { createSlice } from './slice';

/** The signed-in person, from the service's reply to a sign-in key. */
export interface Session {
  accessToken: string;
  customerId: string;
  userId: string | number;
  clientId?: string;
  [field: string]: unknown;
}

/** A session and the sign-in key that opened it. */
export interface KeyedSession {
  key: string;
  session: Session;
}

interface AuthState {
  isLoggedIn: boolean;
  key: string | null;
  session: Session | null;
}

const SIGNED_OUT: AuthState = { isLoggedIn: false, key: null, session: null };

const authSlice = createSlice('auth', SIGNED_OUT, {
  loggedIn: (_: AuthState, { payload }: PayloadAction<KeyedSession>) => ({ isLoggedIn: true, ...payload }),
  loggedOut: () => SIGNED_OUT,
});

export const { loggedIn, loggedOut } = authSlice.actions;
export const authReducer = authSlice.reducer;

type WithAuth = { auth: AuthState };

export const selectAuth = (state: WithAuth) => state.auth;
export const selectIsLoggedIn = (state: WithAuth) => state.auth.isLoggedIn;

const NO_SESSION: Partial<Session> = {};

export const selectSession = (state: WithAuth): Partial<Session> => state.auth.session ?? NO_SESSION;

type Person = Pick<Session, 'customerId' | 'userId'>;

export const isSamePerson = (one: Person, other: Person) =>
  one.userId === other.userId && one.customerId === other.customerId;

/**
 * The ids that nearly every request needs. Only for screens behind the sign-in guard: visitors have empty
 * ids.
 */
export const selectIdentity = createSelector([selectSession], ({ customerId = '', userId = '' }) => ({
  customerId,
  userId,
}));
