import { useEffect } from 'react';
import { HashRouter } from 'react-router';
import { loadStoredEditorMode } from '~/core/editorMode';
import { loadInstanceColors, loadInstanceCustomJs, loadLabels } from '~/core/instance/loads';
import { nativeShell } from '~/core/nativeShell';
import { selectAuth } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { AdminArea } from './AdminArea';
import { AppRoutes } from './AppRoutes';
import { Notification } from './notices/Notification';
import { keepApplicationForOffline } from './offline';
import { SpyAlert } from './SpyAlert';
import { ColorVariables } from './theme/ColorVariables';
import { FaviconProvider } from './theme/FaviconProvider';
import { Theme } from './theme/Theme';
import { WindowSizeProvider } from './theme/WindowSizeProvider';
import { useSideMenuScrollRule } from './useSideMenuScrollRule';

/** Loads what every signed-in page shows, whenever somebody signs in. */
function useInstanceOfSession() {
  const dispatch = useAppDispatch();
  const { session } = useAppSelector(selectAuth);
  useEffect(() => {
    if (!session?.customerId) return;
    const { customerId, userId } = session;
    dispatch(loadLabels(customerId, userId));
    dispatch(loadInstanceColors(customerId));
    dispatch(loadInstanceCustomJs(customerId));
    keepApplicationForOffline();
  }, [dispatch, session]);
}

/** The one root screen; it stays for the whole life of the page. */
export function App() {
  const dispatch = useAppDispatch();
  useInstanceOfSession();
  useSideMenuScrollRule();
  useEffect(() => {
    dispatch(loadStoredEditorMode());
    nativeShell()?.hideStatusBar();
  }, [dispatch]);

  return (
    <div className="App">
      <FaviconProvider>
        <WindowSizeProvider>
          <HashRouter>
            <ColorVariables />
            <Theme>
              <Notification />
              <SpyAlert />
              <AdminArea />
              <AppRoutes />
            </Theme>
          </HashRouter>
        </WindowSizeProvider>
      </FaviconProvider>
    </div>
  );
}
