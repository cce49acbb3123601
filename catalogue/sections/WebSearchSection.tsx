/*
 * Shows the web search twice, with its full set of tabs and with one tab in a narrow case. Both
 * share one list of chosen results. The search needs a session, so the component signs in when it
 * is mounted without one.
 */
import { useEffect, useState } from 'react';
import { RobotMain } from '~/admin/webSearch/RobotMain';
import { loadAppConfig } from '~/core/config';
import { fetchSessionByKey } from '~/core/session/acquireSession';
import { postAuth } from '~/core/session/postAuth';
import { loggedIn, selectIsLoggedIn } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { Case } from '../Case';

export const title = "The assistant's search of the web";

// Holds up whatever imports this module until the configuration is there, so the component can't
// render or sign in before. If loading fails, the import fails too.
await loadAppConfig('/config.json');

/**
 * Signs in an administrator, because only people who may edit activities can search the web here. The session
 * isn't stored on the device.
 */
const signIn = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const proof = { grant_type: 'password', username: 'marina', password: 'Aprender#1' } as const;
  const answer = await dispatch(postAuth('aurora', proof));
  // The session is fetched only after a successful answer. If either step yields nothing, the
  // store stays signed out.
  const keyed = answer.success && (await fetchSessionByKey(answer.key, getState));
  if (keyed) dispatch(loggedIn(keyed));
};

export default function WebSearchSection() {
  const dispatch = useAppDispatch();
  const isSignedIn = useAppSelector(selectIsLoggedIn);
  const [chosen, setChosen] = useState<string[]>([]);
  // Runs again once the state changes to signed in, and then does nothing. A failed sign-in leaves
  // the dependencies unchanged, so it isn't repeated in a loop.
  useEffect(() => {
    if (!isSignedIn) dispatch(signIn());
  }, [dispatch, isSignedIn]);
  const choose = (_: string, value: string) => setChosen([...chosen, value]);
  return (
    <>
      <Case title="All tabs">
        <RobotMain chosen={chosen} onChoose={choose} />
      </Case>
      <Case title="One tab" isNarrow>
        <RobotMain tabs={['reading']} chosen={chosen} onChoose={choose} />
      </Case>
    </>
  );
}
