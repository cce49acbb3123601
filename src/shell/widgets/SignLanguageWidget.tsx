import { useEffect } from 'react';
import { appConfig } from '~/core/config';
import { logFailure } from '~/core/log';
import { addScript } from './addScript';

declare global {
  interface Window {
    /** defined by the widget's script; starts in the elements with `vw` attributes */
    signLanguageWidget?: (applicationAddress: string) => void;
  }
}

/** Translates the page's texts into sign language. */
export function SignLanguageWidget() {
  const { pluginAddress, applicationAddress = '' } = appConfig().signLanguage ?? {};
  useEffect(() => {
    if (!pluginAddress) return;
    addScript(pluginAddress).then(() => {
      window.signLanguageWidget?.(applicationAddress);
      // The widget starts on the window's `load` event, which has already happened.
      window.onload?.(new Event('load'));
    }, logFailure);
  }, [pluginAddress, applicationAddress]);

  if (!pluginAddress) return null;
  return (
    <div {...{ vw: 'true' }} className="enabled">
      <div {...{ 'vw-access-button': 'true' }} className="active" />
      <div {...{ 'vw-plugin-wrapper': 'true' }}>
        <div className="vw-plugin-top-wrapper" />
      </div>
    </div>
  );
}
