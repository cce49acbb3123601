import { useRef } from 'react';
import { openUrl, webAddress } from '~/core/addresses/addresses';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { OnceOnline } from '~/shell/ui/media/OnceOnline';
import { useBack } from '../layout/useBack';
import './ExternalUrl.css';
import { UnavailablePage } from './UnavailablePage';
import { useTokenRequests } from './useTokenRequests';

interface ExternalUrlProps {
  title: string;
  url: string | undefined;
  /** offers to open the page outside */
  openNewWindow?: boolean;
  /** without it, closing leads back */
  onClose?: () => void;
}

/** One outside page under a bar with its title. */
export function ExternalUrl({ title, url, openNewWindow, onClose }: ExternalUrlProps) {
  const goBack = useBack();
  const address = webAddress(url);
  const frame = useRef<HTMLIFrameElement>(null);
  // These pages have always been told this language.
  useTokenRequests(frame, address, { languageId: 'pt-BR' });

  function openOutside() {
    if (address) openUrl(address);
    goBack();
  }
  return (
    <div className="ExternalUrl">
      <div className="ExternalUrl__navbar">
        <IconClickable icon="times" onClick={onClose ?? goBack} />
        <h1>{title}</h1>
        {openNewWindow ? <IconClickable icon="external-link-alt" onClick={openOutside} /> : <span />}
      </div>
      {address ? (
        <OnceOnline>
          <iframe ref={frame} className="ExternalUrl__iframe" title="blog" aria-label={title} src={address} />
        </OnceOnline>
      ) : (
        <UnavailablePage />
      )}
    </div>
  );
}
