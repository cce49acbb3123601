import { isOfWeb, readAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { MediaFailure } from './MediaFailure';
import './MicrosoftStreamEmbed.css';
import { OnceOnline } from './OnceOnline';

interface MicrosoftStreamEmbedProps {
  /** address of the video's page, or of any other page that shows it */
  url: string;
  autoplay?: 'true' | 'false';
  showinfo?: 'true' | 'false';
}

function frameAddress({ url, autoplay = 'false', showinfo = 'false' }: MicrosoftStreamEmbedProps) {
  const address = readAddress(url);
  if (!address || !isOfWeb(address)) return;
  if (!url.includes('microsoftstream')) return url;
  const { microsoftStreamAddress } = appConfig();
  const videoId = address.pathname.split('/').pop();
  return (
    microsoftStreamAddress && `${microsoftStreamAddress}/${videoId}?autoplay=${autoplay}&showinfo=${showinfo}`
  );
}

export function MicrosoftStreamEmbed(props: MicrosoftStreamEmbedProps) {
  const address = frameAddress(props);
  if (!address) return <MediaFailure />;
  return (
    <OnceOnline>
      <iframe
        // Without a new frame, each new address would add an entry to the browser's history.
        key={address}
        className="MicrosoftStreamEmbed"
        title="Microsoft Stream Player"
        src={address}
        allowFullScreen
      />
    </OnceOnline>
  );
}
