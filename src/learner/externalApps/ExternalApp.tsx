import { useRef, useState } from 'react';
import { useLocation, useParams } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { selectCompetitionSetting } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { OnceOnline } from '~/shell/ui/media/OnceOnline';
import { BackLink } from '../layout/BackLink';
import { EnvironmentTrackMenu } from '../track/EnvironmentTrackMenu';
import { selectAppAddress } from './appAddress';
import './ExternalApp.css';
import { UnavailablePage } from './UnavailablePage';
import { useTokenRequests } from './useTokenRequests';

/**
 * Shows, in a frame, the outside application that a company uses as its blog or as a channel for discussions.
 */
export function ExternalApp() {
  const t = useTranslate();
  const { externalAppId = '' } = useParams();
  const postId = getQuerystringByKey(useLocation(), 'postId');
  const address = useAppSelector((state) => selectAppAddress(state, externalAppId, postId));
  const enablePostsByCompetitionOnDirectChannel = useAppSelector((state) =>
    selectCompetitionSetting(state, 'enable_posts_by_competition_on_direct_channel'),
  );
  const frame = useRef<HTMLIFrameElement>(null);
  const [loaded, setLoaded] = useState<string>();
  // Outside applications have always received this language, whatever the reader's own.
  useTokenRequests(frame, address, { enablePostsByCompetitionOnDirectChannel, languageId: 'en-US' });

  return (
    <div className="ExternalApp">
      <BackLink>{t('vyx.admin.turnBack')}</BackLink>
      <div className="ExternalApp__page">
        {!address && <UnavailablePage />}
        <OnceOnline>
          {address && loaded !== address && <Spinner />}
          <iframe
            // The key creates a new frame for each address. A frame that only changes its hash would not
            // report `load`.
            key={address}
            ref={frame}
            className={classNames('ExternalApp__iframe', loaded === address && 'ExternalApp__iframe--loaded')}
            title="externalApp"
            src={address ?? 'about:blank'}
            hidden={!address}
            onLoad={() => setLoaded(address)}
          />
        </OnceOnline>
      </div>
      <EnvironmentTrackMenu />
    </div>
  );
}
