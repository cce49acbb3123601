import { useEffect } from 'react';
import { HashRouter } from 'react-router';
import { loadStoredEditorMode } from '~/core/editorMode';
import { loadCompanyScript, loadInstanceColors, loadLabels } from '~/core/instance/loads';
import { usePageFor } from '~/core/instance/pageCompany';
import { nativeShell } from '~/core/nativeShell';
import { selectAuth } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { AchievementListener } from './AchievementListener';
import { AdminArea } from './AdminArea';
import { AppRoutes } from './AppRoutes';
import { HelpTour } from './HelpTour';
import { Notification } from './notices/Notification';
import { OutsideHelpers } from './OutsideHelpers';
import { keepApplicationForOffline } from './offline';
import { SpyAlert } from './SpyAlert';
import { ColorVariables } from './theme/ColorVariables';
import { FaviconProvider } from './theme/FaviconProvider';
import { Theme } from './theme/Theme';
import { WindowSizeProvider } from './theme/WindowSizeProvider';
import { addLiveRegion } from './ui/announce';
import { keepFieldInSight } from './ui/fieldInSight';
import { ignoreHeldKeys } from './ui/heldKeys';
import { keepFocus } from './ui/keepFocus';
import { bringLostPictures } from './ui/lostPictures';
import { topDialog } from './ui/openDialogs';
import { ignoreSecondClicks } from './ui/secondClicks';
import { useSideMenuScrollRule } from './useSideMenuScrollRule';

/** Loads what every signed-in page shows, whenever somebody signs in. */
function useInstanceOfSession() {
  const dispatch = useAppDispatch();
  const { session } = useAppSelector(selectAuth);
  const isOwnPage = usePageFor(session?.customerId);
  useEffect(() => {
    if (!session?.customerId || !isOwnPage) return;
    const { customerId, userId } = session;
    dispatch(loadLabels(customerId, userId));
    // Brings the built-in texts beside the first page, which would stand there without its titles.
    dispatch(translateAsync('vyx.ui.loadfailed'));
    dispatch(loadInstanceColors(customerId));
    dispatch(loadCompanyScript(customerId));
  }, [dispatch, session, isOwnPage]);
}

/** The one root screen; it stays for the whole life of the page. */
export function App() {
  const dispatch = useAppDispatch();
  useInstanceOfSession();
  useSideMenuScrollRule();
  useEffect(ignoreHeldKeys, []);
  useEffect(keepFieldInSight, []);
  useEffect(bringLostPictures, []);
  useEffect(ignoreSecondClicks, []);
  useEffect(() => void addLiveRegion(document.body), []);
  useEffect(() => keepFocus(document.body, { isInForce: () => !topDialog() }), []);
  useEffect(() => {
    dispatch(loadStoredEditorMode());
    nativeShell()?.hideStatusBar();
    keepApplicationForOffline();
  }, [dispatch]);

  return (
    <div className="App">
      <FaviconProvider>
        <WindowSizeProvider>
          {/* What somebody has left never stays while the next page is on its way. */}
          <HashRouter useTransitions={false}>
            <ColorVariables />
            <Theme>
              <Notification />
              <SpyAlert />
              <AdminArea />
              <AppRoutes />
              <AchievementListener />
              <OutsideHelpers />
              <HelpTour />
            </Theme>
          </HashRouter>
        </WindowSizeProvider>
      </FaviconProvider>
    </div>
  );
}
