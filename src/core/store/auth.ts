import { createSelector, createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** The signed-in person, as the service describes them in exchange for a sign-in key. */
export interface Session {
  accessToken: string;
  customerId: string;
  userId: string | number;
  clientId?: string;
  [field: string]: unknown;
}

export interface AuthState {
  isLoggedIn: boolean;
  session: Session | null;
}

const authSlice = createSlice({
  name: 'auth',
  initialState: { isLoggedIn: false, session: null } as AuthState,
  reducers: {
    loggedIn: (_, action: PayloadAction<Session>): AuthState => ({
      isLoggedIn: true,
      session: action.payload,
    }),
    loggedOut: (): AuthState => ({ isLoggedIn: false, session: null }),
  },
});

export const { loggedIn, loggedOut } = authSlice.actions;
export const authReducer = authSlice.reducer;

type WithAuth = { auth: AuthState };

export const selectAuth = (state: WithAuth) => state.auth;
export const selectIsLoggedIn = (state: WithAuth) => state.auth.isLoggedIn;

const NO_SESSION: Partial<Session> = {};

/** The session, or an empty record for a visitor. */
export const selectSession = (state: WithAuth): Partial<Session> => state.auth.session ?? NO_SESSION;

/** The ids that nearly every request carries. Only screens behind the sign-in guard may ask. */
export const selectIdentity = createSelector([selectSession], ({ customerId = '', userId = '' }) => ({
  customerId,
  userId,
}));
