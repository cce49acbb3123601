import { Suspense } from 'react';
import { useNavigate, useParams } from 'react-router';
import { isViewportMobile } from '~/core/platform';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { RouteScreenProps } from '~/shell/routes';
import { SECTIONS } from '~/shell/sections';
import { Button } from '~/shell/ui/Button';
import { classNames } from '~/shell/ui/classNames';
import { Spinner } from '~/shell/ui/Spinner';
import './Competition.css';
import { Headers } from './header/Headers';
import { Footer } from './layout/Footer';
import { Main } from './layout/Main';
import { NavbarFooter } from './layout/NavbarFooter';
import { SkipLink } from './layout/SkipLink';
import { useFullScreenClasses } from './layout/useFullScreenClasses';
import { addressOf } from './places';
import { TrackMessage } from './track/TrackMessage';
import { useEnvironment } from './useEnvironment';

/** The learner's screen of one environment, with the section that the address names. */
export function Competition({ main = '' }: RouteScreenProps) {
  const { competitionId = '' } = useParams();
  // Another environment starts afresh, so nothing of the one before can show.
  return <Environment key={competitionId} competitionId={competitionId} main={main} />;
}

interface EnvironmentProps {
  competitionId: string;
  main: string;
}

function Environment({ competitionId, main }: EnvironmentProps) {
  const isPlaying = main === 'activity';
  const { isLoading, hasFailed, reload } = useEnvironment(competitionId, isPlaying);
  const fullScreenOf = useFullScreenClasses();
  const activityBackground = useAppSelector((state) => state.ui.activityBackground);
  const Section = SECTIONS[main]?.Screen;
  const background =
    activityBackground && isViewportMobile() ? `url(${JSON.stringify(activityBackground)})` : undefined;
  return (
    <>
      {isLoading && <Spinner />}
      {hasFailed && <EnvironmentFailed onRetry={reload} />}
      {/* It is there from the start, so that the section loads beside the settings and not after them. */}
      <div
        className={classNames('Competition', fullScreenOf('Competition'))}
        style={{ backgroundImage: background }}
        hidden={isLoading || hasFailed}
      >
        <SkipLink />
        <Headers hasNavigation isPlaying={isPlaying} />
        <Main sideMenuVisible={!isPlaying}>
          <Suspense fallback={<Spinner />}>{Section && <Section />}</Suspense>
        </Main>
        <Footer enabeGoTrack={isPlaying} />
        {!isPlaying && <NavbarFooter />}
      </div>
    </>
  );
}

function EnvironmentFailed({ onRetry }: { onRetry: () => void }) {
  const t = useTranslate();
  const navigate = useNavigate();
  return (
    <main className="Competition__failed">
      <TrackMessage icon="cloud" text={t('vyx.ui.environmentloaderror')}>
        <Button clickHandler={onRetry}>{t('vyx.all.tryagain')}</Button>
        <Button type="4" clickHandler={() => navigate(addressOf('environments'))}>
          {t('vyx.ui.changecompetition')}
        </Button>
      </TrackMessage>
    </main>
  );
}
