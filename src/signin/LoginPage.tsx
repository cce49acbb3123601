import { pick } from 'es-toolkit';
import { useEffect, useState } from 'react';
import { createPath, type Location, useLocation, useNavigate } from 'react-router';
import { addressParam, movePageQueryToRoute } from '~/core/addresses/navigation';
import { acquireSession } from '~/core/session/acquireSession';
import { isCustomDomain } from '~/core/session/instanceHost';
import { readStoredSession } from '~/core/session/storedSession';
import { keepWantedPage, takeWantedPage } from '~/core/session/wantedPage';
import { selectAuth } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { getLoginText, loginLanguage } from '~/core/translation/loginText';
import { Button } from '~/shell/ui/buttons/Button';
import { SteadySpinner } from '~/shell/ui/display/PageSpinner';
import { APP_VERSION } from '~/shell/version';
import './LoginPage.css';

/**
 * Finds out who had this page open before a reload or the browser's Back. Undefined if people came through a
 * link.
 */
function earlierViewer() {
  const [opening] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  const session = opening?.type === 'navigate' ? undefined : readStoredSession()?.session;
  return session && pick(session, ['customerId', 'userId']);
}

/**
 * Signs in with the key in the address or with the session stored on the device, then opens the page that the
 * person wanted.
 */
export function LoginPage() {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { session } = useAppSelector(selectAuth);
  const from = (useLocation().state as { from?: Location } | null)?.from;
  const [key] = useState(() => addressParam('key'));
  const [isDone, setIsDone] = useState(false);

  useEffect(() => {
    if (from) keepWantedPage({ address: createPath(from), state: from.state, viewer: earlierViewer() });
    else if (addressParam('isTrial')) keepWantedPage({ address: '/start' });
  }, [from]);

  useEffect(() => {
    // Moves the sign-in key from the page's query into the route's query, which disappears after the sign-in.
    // Otherwise, people might share an address that still contains the key.
    if (key) movePageQueryToRoute();
    dispatch(acquireSession(key)).finally(() => setIsDone(true));
  }, [dispatch, key]);

  // If the address contains a sign-in key, the page waits for that key's session, because the stored session
  // may belong to another person.
  const newcomer = isDone || !key ? session : null;
  useEffect(() => {
    if (!newcomer) return;
    const { address = '/signedin', state } = takeWantedPage(newcomer) ?? {};
    navigate(address, { state, replace: true });
  }, [newcomer, navigate]);

  return (
    <main className="LoginPage" lang={loginLanguage()}>
      {/* Companies' style sheets and scripts expect these elements on every page. */}
      {['Header__container', 'Main__container', 'Main__side-menu'].map((part) => (
        <div key={part} className={part} hidden />
      ))}
      <div className="Panel">
        {!isCustomDomain() && <img src="logo_orvane.svg" alt="Orvane" />}
        <SteadySpinner />
        {!key && (
          <Button
            look="plain"
            customClass="LoginPage__signIn"
            clickHandler={() => navigate('/loginform', { replace: true })}
          >
            {getLoginText('', 'Entrar')}
          </Button>
        )}
      </div>
      <div className="LoginPage__version">{APP_VERSION}</div>
    </main>
  );
}
