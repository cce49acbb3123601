/*
 * Surrounds every page with the providers, the hash router and the theme, and starts the aids for
 * the whole document when it mounts. Notices and pages sit inside the router and the theme, while
 * the favicon and window size providers stand outside the router and can't use its hooks.
 */
import { type ReactNode, useEffect } from 'react';
import { HashRouter } from 'react-router';
import { keepApplicationForOffline } from './loading/offline';
import { Notification } from './notices/Notification';
import { ColorVariables } from './theme/ColorVariables';
import { FaviconProvider } from './theme/FaviconProvider';
import { Theme } from './theme/Theme';
import { WindowSizeProvider } from './theme/WindowSizeProvider';
import { addLiveRegion } from './ui/behaviour/announce';
import { keepFieldInSight } from './ui/behaviour/fieldInSight';
import { ignoreHeldKeys } from './ui/behaviour/heldKeys';
import { keepFocus } from './ui/behaviour/keepFocus';
import { ignoreSecondClicks } from './ui/behaviour/secondClicks';
import './ui/behaviour/missingGlobals';
import './ui/behaviour/typedText';
import { topDialog } from './ui/dialogs/openDialogs';
import { bringLostPictures } from './ui/display/lostPictures';

/** Frame of every page: the company's look, notices, and aids for focus, keyboard and touch. */
export function PageFrame({ children }: { children: ReactNode }) {
  // These functions are the effects themselves, so React takes what they return as the cleanup;
  // they may return only a function or nothing.
  useEffect(ignoreHeldKeys, []);
  useEffect(keepFieldInSight, []);
  useEffect(bringLostPictures, []);
  useEffect(ignoreSecondClicks, []);
  // `void` discards the result, which React would otherwise take for a cleanup function.
  useEffect(() => void addLiveRegion(document.body), []);
  useEffect(() => void keepApplicationForOffline(), []);
  // The effect runs once, so the dialog is looked up through a function at the time of asking; a
  // plain value would stay as it was at mounting.
  useEffect(() => keepFocus(document.body, { isInForce: () => !topDialog() }), []);

  return (
    <div className="App">
      <FaviconProvider>
        <WindowSizeProvider>
          {/* With transitions, the router would show the old page until the next one has loaded. */}
          <HashRouter useTransitions={false}>
            <ColorVariables />
            <Theme>
              <Notification />
              {children}
            </Theme>
          </HashRouter>
        </WindowSizeProvider>
      </FaviconProvider>
    </div>
  );
}
