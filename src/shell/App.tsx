/*
 * Root of the application: it sets up the frame, the routes and the parts that accompany them on
 * every page. The stored editor mode loads once at the start, while the texts, colours and script
 * of the company wait for a session. `PageFrame` brings the router, so its children can use router
 * hooks, but `App` and the hooks it calls stand outside and can't.
 */
import { useEffect } from 'react';
import { nativeShell } from '~/core/device/nativeShell';
import { loadCompanyScript, loadInstanceColors, loadLabels } from '~/core/instance/loads';
import { usePageFor } from '~/core/instance/pageCompany';
import { selectAuth } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { loadStoredEditorMode } from '~/core/user/editorMode';
import { AchievementListener } from './AchievementListener';
import { AdminArea } from './AdminArea';
import { HelpTour } from './HelpTour';
import { OutsideHelpers } from './OutsideHelpers';
import { PageFrame } from './PageFrame';
import { AppRoutes } from './routes/AppRoutes';
import { SpyAlert } from './SpyAlert';
import { useSideMenuScrollRule } from './useSideMenuScrollRule';

/** Loads the company's texts, colours and script after each sign-in. */
function useInstanceOfSession() {
  const dispatch = useAppDispatch();
  const { session } = useAppSelector(selectAuth);
  const isOwnPage = usePageFor(session?.customerId);
  useEffect(() => {
    // Nothing loads without a customer id or while `usePageFor` says no; the effect runs again as
    // soon as either changes. A replaced session object loads everything anew, even for the same
    // customer.
    if (!session?.customerId || !isOwnPage) return;
    const { customerId, userId } = session;
    dispatch(loadLabels(customerId, userId));
    // Loads the file with the built-in texts, because titles of the first page need some of them.
    dispatch(translateAsync('vyx.ui.loadfailed'));
    dispatch(loadInstanceColors(customerId));
    dispatch(loadCompanyScript(customerId));
  }, [dispatch, session, isOwnPage]);
}

export function App() {
  const dispatch = useAppDispatch();
  useInstanceOfSession();
  useSideMenuScrollRule();
  useEffect(() => {
    dispatch(loadStoredEditorMode());
    nativeShell()?.hideStatusBar();
  }, [dispatch]);

  return (
    <PageFrame>
      <SpyAlert />
      <AdminArea />
      <AppRoutes />
      <AchievementListener />
      <OutsideHelpers />
      <HelpTour />
    </PageFrame>
  );
}
