import { createSelector, type PayloadAction } from '@reduxjs/toolkit';
import { createSlice } from './slice';

/** The signed-in person, as the service describes them in exchange for a sign-in key. */
export interface Session {
  accessToken: string;
  customerId: string;
  userId: string | number;
  clientId?: string;
  [field: string]: unknown;
}

/** A session with the sign-in key that it came for. */
export interface KeyedSession {
  key: string;
  session: Session;
}

export interface AuthState {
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

/** The session, or an empty record for a visitor. */
export const selectSession = (state: WithAuth): Partial<Session> => state.auth.session ?? NO_SESSION;

type Person = Pick<Session, 'customerId' | 'userId'>;

export const isSamePerson = (one: Person, other: Person) =>
  one.userId === other.userId && one.customerId === other.customerId;

/** The ids that nearly every request carries. Only screens behind the sign-in guard may ask. */
export const selectIdentity = createSelector([selectSession], ({ customerId = '', userId = '' }) => ({
  customerId,
  userId,
}));
