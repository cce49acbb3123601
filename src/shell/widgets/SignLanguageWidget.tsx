import { useEffect } from 'react';
import { appConfig } from '~/core/config';
import { getGeneralCatchError } from '~/core/http/errors';
import { addScript } from './addScript';

declare global {
  interface Window {
    /** the widget's own, once its script has run; it starts in the marked elements */
    signLanguageWidget?: (applicationAddress: string) => void;
  }
}

/** Shows the page's texts in sign language. */
export function SignLanguageWidget() {
  const { pluginAddress, applicationAddress = '' } = appConfig().signLanguage ?? {};
  useEffect(() => {
    if (!pluginAddress) return;
    addScript(pluginAddress).then(() => {
      window.signLanguageWidget?.(applicationAddress);
      // It waits for the page's load, which has passed.
      window.onload?.(new Event('load'));
    }, getGeneralCatchError);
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
