/*
 * Draws the learner's page of one environment and picks the section that stands in it.
 * `Competition` reads the id from the address and passes it on to `Environment`, which loads the
 * data and shows a loading screen, a retry message or the page. A retry button further down
 * reaches the counter in `Competition` through the `RestartEnvironment` context, and the new count
 * mounts everything below afresh.
 */
import { Suspense, useState } from 'react';
import { useParams } from 'react-router';
import { isOnline, isViewportMobile } from '~/core/device/platform';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { EnvironmentComing } from '~/shell/loading/EnvironmentComing';
import type { RouteScreenProps } from '~/shell/routes/publicRoutes';
import { SECTIONS } from '~/shell/routes/sections';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { AcceptanceTerm } from './acceptanceTerm/AcceptanceTerm';
import { selectIsAvatarDemanded } from './avatar/avatarType';
import { Celebration } from './celebration/Celebration';
import './Competition.css';
import { Headers } from './header/Headers';
import { Footer } from './layout/Footer';
import { Main } from './layout/Main';
import { NavbarFooter } from './layout/NavbarFooter';
import { SectionComing } from './layout/SectionComing';
import { SkipLink } from './layout/SkipLink';
import { useFullScreenClasses } from './layout/useFullScreenClasses';
import { RestartEnvironment, RetryMessage } from './RetryMessage';
import { useEnvironment } from './useEnvironment';
import { useGreeting } from './useGreeting';

/** The learner's screen of an environment, with the section that the address names. */
export function Competition({ main = '' }: RouteScreenProps) {
  const { competitionId = '' } = useParams();
  // Part of the key below. A retry in environment 201 turns the key from "201 0" into "201 1", so
  // React discards the old `Environment` and its effects run again.
  const [restarts, setRestarts] = useState(0);
  return (
    <RestartEnvironment value={() => setRestarts(restarts + 1)}>
      {/* The key gives another environment a fresh state, so that nothing of the previous one shows. */}
      <Environment key={`${competitionId} ${restarts}`} competitionId={competitionId} main={main} />
    </RestartEnvironment>
  );
}

interface EnvironmentProps {
  competitionId: string;
  main: string;
}

function Environment({ competitionId, main }: EnvironmentProps) {
  const t = useTranslate();
  const isPlaying = main === 'activity';
  const { isLoading, hasFailed, error } = useEnvironment(competitionId, isPlaying);
  // Hooks must run on every render, so the condition goes in as an argument. The greeting waits
  // until loading has ended without a failure, and doesn't interrupt an activity.
  useGreeting(!isPlaying && !isLoading && !hasFailed);
  const fullScreenOf = useFullScreenClasses();
  const activityBackground = useAppSelector((state) => state.ui.activityBackground);
  const isAvatarDemanded = useAppSelector(selectIsAvatarDemanded);
  // A demanded avatar takes the place of the section, unless the section's entry allows it to open
  // without one. A name without an entry counts as not allowed.
  const isAvatarFirst = isAvatarDemanded && !SECTIONS[main]?.isOpenWithoutAvatar;
  // The empty object covers names without an entry: `Section` is then undefined and the main part
  // stays empty.
  const { Screen: Section, title, needsSettings } = SECTIONS[isAvatarFirst ? 'avatar' : main] ?? {};
  // `JSON.stringify` puts the address in quotes and escapes quotes within it, so brackets or
  // spaces in it can't end the `url()` early.
  const background =
    activityBackground && isViewportMobile() ? `url(${JSON.stringify(activityBackground)})` : undefined;
  // Sections with `needsSettings` mount only after loading. The others mount inside the hidden
  // page and can start their own requests meanwhile.
  return (
    <>
      {isLoading && <EnvironmentComing />}
      {hasFailed && (
        <main className="Competition__instead">
          <RetryMessage
            text={t(isOnline() ? 'vyx.ui.environmentloaderror' : 'vyx.ui.networkneeded')}
            error={error}
          />
        </main>
      )}
      {/* The page is drawn from the start, but hidden, so that the section's file and the settings load at
          the same time. */}
      <div
        className={classNames('Competition', fullScreenOf('Competition'))}
        style={{ backgroundImage: background }}
        hidden={isLoading || hasFailed}
      >
        <SkipLink />
        <AcceptanceTerm />
        <Celebration competitionId={competitionId} />
        <Headers hasNavigation isPlaying={isPlaying} />
        <Main sideMenuVisible={!isPlaying}>
          <Suspense fallback={<Spinner />}>
            {Section && !(needsSettings && isLoading) && (
              <Section meanwhile={<SectionComing title={title} />} />
            )}
          </Suspense>
        </Main>
        <Footer enabeGoTrack={isPlaying} />
        {!isPlaying && <NavbarFooter />}
      </div>
    </>
  );
}
