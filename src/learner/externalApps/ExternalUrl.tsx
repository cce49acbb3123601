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
  /** Offers to open the page in a new window. */
  openNewWindow?: boolean;
  /** By default, closing leads back to the previous page. */
  onClose?: () => void;
}

/** Shows an outside page below a bar with its title. */
export function ExternalUrl({ title, url, openNewWindow, onClose }: ExternalUrlProps) {
  const goBack = useBack();
  const address = webAddress(url);
  const frame = useRef<HTMLIFrameElement>(null);
  // Outside pages have always received this language, whatever the reader's own.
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
