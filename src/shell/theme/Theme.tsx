/*
 * Puts the look of the company and the environment on the page around its children. `Theme`
 * collects facts from the address and the store into one object, from which the title, the `html`
 * classes and the style sheet addresses are derived. What lies outside React's tree, such as
 * classes, language, header offset and company markup, is changed in effects.
 */
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { pageOf } from '~/core/addresses/pages';
import { appConfig } from '~/core/config';
import { selectCompetitionCustomBackground } from '~/core/environment/customBackground';
import { useKeptLook } from '~/core/files/useKeptLook';
import { appendMarkupToHead } from '~/core/instance/appendMarkup';
import { selectInstanceCustomJs } from '~/core/instance/selectors';
import { logFailure } from '~/core/log';
import { isCustomDomain } from '~/core/session/instanceHost';
import { selectInstanceSetting } from '~/core/settings';
import { reportPageView } from '~/core/statistics/pageViews';
import { selectSession } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { loginLanguage } from '~/core/translation/loginText';
import { selectUser } from '~/core/user/user';
import { adjustHeaderForEditorMode } from './adjustHeaderForEditorMode';
import { documentClassesOf, styleSheetsOf, titleOf } from './documentHead';
import { GlobalAlert } from './GlobalAlert';
import './Theme.css';
import { useEditorBarPosition } from './useEditorBarPosition';
import { useThemeInForce } from './useThemeInForce';

/** The helper functions for companies' scripts only load if there is a script. */
async function runCompanyScript(script: string) {
  // The helpers must be on `window` before the company's markup is added, since its scripts may
  // call them. If loading them fails, the failure is logged and the markup is added all the same.
  await import('./scriptHelpers').catch(logFailure);
  appendMarkupToHead(script);
}

/** Runs the company's script once per page load. */
function useCustomScript() {
  const script = useAppSelector(selectInstanceCustomJs);
  const hasRun = useRef(false);
  useEffect(() => {
    // Undefined leaves the run open for a later value. An empty string uses it up, although
    // nothing is loaded or added.
    if (script === undefined || hasRun.current) return;
    hasRun.current = true;
    if (script) runCompanyScript(script);
  }, [script]);
}

/** Adds classes to the `html` element and leaves all other classes there. */
function useDocumentClasses(names: string[]) {
  // The caller passes a new array on each render. As a string, equal names compare as equal, so
  // the effect runs only when a name changes.
  const key = names.join(' ');
  useEffect(() => {
    // Without names the key is empty and splits into one empty string, which `classList.add` would
    // reject with an exception.
    const classes = key.split(' ').filter(Boolean);
    document.documentElement.classList.add(...classes);
    // Removes the names that this run added: on the way from environment 12 to 13, `custom-12`
    // goes before `custom-13` comes.
    return () => document.documentElement.classList.remove(...classes);
  }, [key]);
}

function useEditorBar() {
  const editorBar = useEditorBarPosition();
  useEffect(() => adjustHeaderForEditorMode(editorBar), [editorBar]);
  return editorBar === 'side';
}

/** Applies the company's and the environment's look, and the page's title and language. */
export function Theme({ children }: { children: ReactNode }) {
  const location = useLocation();
  const { pathname } = location;
  const page = pageOf(location);
  // `Date.now` is passed uncalled, so React calls it for the first render only. A new time on each
  // render would change the address of the company's sheet and load it again.
  const [openedAt] = useState(Date.now);
  const styleTimestamp = useAppSelector((state) => state.ui.styleTimestamp);
  const themeName = useThemeInForce(pathname);
  const isBarAtSide = useEditorBar();
  useEffect(() => reportPageView(page), [page]);
  useCustomScript();

  // Some of these values come from hooks, so the object must be built on each render, before any
  // early return or condition.
  const dress = {
    pathname,
    themeName,
    openedAt,
    styleTimestamp,
    customerId: useAppSelector((state) => selectSession(state).customerId),
    languageId: useAppSelector((state) => selectUser(state).languageId),
    titleSetting: useAppSelector((state) => selectInstanceSetting(state, 'url_title')?.value),
    isCustomDomain: useMemo(isCustomDomain, []),
  };
  useDocumentClasses(documentClassesOf(dress));
  useEffect(() => {
    // Without a signed-in person, the page uses the browser's language.
    document.documentElement.lang = dress.languageId ?? loginLanguage();
  }, [dress.languageId]);

  // Shown only while a theme is in force, so it also disappears on pages without one, such as the
  // home.
  const background = useAppSelector(selectCompetitionCustomBackground);

  return (
    <div className={isBarAtSide ? 'Theme Theme--side' : 'Theme'}>
      <title>{titleOf(dress)}</title>
      {styleSheetsOf(dress, appConfig()).map((address) => (
        <StyleSheet key={address} address={address} />
      ))}
      {background && themeName && <PageBackground address={background} />}
      <GlobalAlert />
      {children}
    </div>
  );
}

/**
 * Draws no link while `useKeptLook` gives no address; its other results go onto the link as props.
 */
function StyleSheet({ address }: { address: string }) {
  const { address: href, ...handlers } = useKeptLook(address);
  return href && <link rel="stylesheet" href={href} {...handlers} />;
}

function PageBackground({ address }: { address: string }) {
  // `JSON.stringify` adds the quotes and escapes those inside, so that a quote or bracket in the
  // address doesn't end `url()` early.
  const picture = `url(${JSON.stringify(address)})`;
  return <style>{`body { background: ${picture} no-repeat top center / cover fixed !important; }`}</style>;
}
