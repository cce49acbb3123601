/*
 * Builds the Redux store from four reducers and derives the types and typed hooks for the rest of
 * the application from it. Importing `./shapes` matters for its side effect: it registers the
 * shapes of entities when it loads.
 */
import {
  combineReducers,
  configureStore,
  type Store,
  type ThunkAction,
  type UnknownAction,
} from '@reduxjs/toolkit';
import { useDispatch, useSelector } from 'react-redux';
import { authReducer } from './auth';
import { entitiesReducer } from './entities';
import { keepResponses } from './keptResponses';
import { rememberNotifications } from './newNotifications';
import { servicesReducer } from './services';
import { uiReducer } from './ui';
import './shapes';

const rootReducer = combineReducers({
  entities: entitiesReducer,
  services: servicesReducer,
  auth: authReducer,
  ui: uiReducer,
});

/** Third argument of thunks, after `dispatch` and `getState`. */
type StoreTools = Pick<Store, 'subscribe'> & {
  isNewNotification: ReturnType<typeof rememberNotifications>;
};

/**
 * Each store gets its own memory of recent notices, so stores in tests don't suppress each
 * other's.
 */
export function createAppStore() {
  const tools: StoreTools = {
    // Reads `store` only when called. Passing `store.subscribe` directly would throw, because
    // `store` is not yet initialized here, while `configureStore` needs `tools` first.
    subscribe: (listener) => store.subscribe(listener),
    isNewNotification: rememberNotifications(),
  };
  // `keepResponses` comes after the default middleware, so the thunk middleware has already taken
  // out functions and it receives plain actions.
  const store = configureStore({
    reducer: rootReducer,
    // Switches off two development checks of Redux. They are slow here, because the state holds callbacks and
    // whole responses.
    middleware: (defaults) =>
      defaults({
        serializableCheck: false,
        immutableCheck: false,
        thunk: { extraArgument: tools },
      }).concat(keepResponses),
  });
  return store;
}

export type StoreState = ReturnType<typeof rootReducer>;
export type AppStore = ReturnType<typeof createAppStore>;
export type AppDispatch = AppStore['dispatch'];
export type GetState = () => StoreState;
export type AppThunk<Result = void> = ThunkAction<Result, StoreState, StoreTools, UnknownAction>;

export const useAppDispatch = useDispatch.withTypes<AppDispatch>();
export const useAppSelector = useSelector.withTypes<StoreState>();
