/*
 * Shows the module's title with the way back to the track, the remaining time and the button for
 * the side menu. `useRoundTimer` supplies the time and is given `onTimesUp`; its `isRunning`
 * decides whether both the clock and the bar under the title appear. The menu's open state belongs
 * to the parent, and this header only picks the matching icon and reports clicks.
 */
import { Suspense } from 'react';
import { isNativeApp } from '~/core/device/nativeShell';
import { checkGoTrack } from '~/core/round/leaveRound';
import type { Round } from '~/core/round/payload';
import { useAppDispatch } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';
import { useTranslate } from '~/core/translation/translate';
import { useIsAppMode } from '~/learner/layout/useIsAppMode';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { classNames } from '~/shell/ui/display/classNames';
import { useRoundTimer } from '../time/useRoundTimer';
import './ActivityHeader.css';
import { Stopwatch } from './Stopwatch';

/**
 * Rendered only in the native app, and only once both the attempt and the module are known.
 * Nothing takes its place while it loads.
 */
const RoundDownloads = lazyScreen(() => import('../device/RoundDownloads'), 'RoundDownloads', {
  isOptional: true,
});

const TITLE_LENGTH = 60;

interface ActivityHeaderProps {
  round: Partial<Round>;
  competitionId: string;
  hasMenu: boolean;
  isMenuOpen: boolean;
  onToggleSideMenu: () => void;
  onTimesUp: () => Promise<void>;
}

export function ActivityHeader(props: ActivityHeaderProps) {
  const { round, competitionId, hasMenu, isMenuOpen, onToggleSideMenu, onTimesUp } = props;
  // The module is partial, so each of these can be undefined. `attemptID` also serves as the key
  // of `RoundDownloads`, so a new attempt starts with fresh state there.
  const { trackId, roundId, attemptID } = round;
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const isAppMode = useIsAppMode();
  const { isRunning, remaining, isEnding } = useRoundTimer(competitionId, onTimesUp);
  // The share of time used, in percent, as the width of the bar. With 30 of 120 seconds left, 30 /
  // 120 rounds to 25, so the bar is 75% wide. Both values must be in seconds. A missing limit
  // counts as 1, since dividing by it would otherwise give NaN.
  const used = 100 - Math.round((remaining / Number(round.limitTime || 1)) * 100);

  return (
    <header className="ActivityHeader">
      <div className="ActivityHeader__title">
        <div className="ActivityHeader__col1 color-dark">
          <IconClickable icon="arrow-left" onClick={() => dispatch(checkGoTrack(competitionId))} />
        </div>
        <div className="ActivityHeader__col2 text-truncate">
          <h1 className="ActivityHeader__col2__h1 color-dark">{shorten(round.name ?? '', TITLE_LENGTH)}</h1>
        </div>
        <EditorShortcut place="round" facts={{ competitionId, trackId, roundId, attemptId: attemptID }} />
        <div className="ActivityHeader__col3 color-dark">
          {isRunning && <Stopwatch seconds={remaining} isEnding={isEnding} />}
          {isNativeApp() && attemptID && roundId && (
            <Suspense fallback={null}>
              <RoundDownloads key={attemptID} attemptId={attemptID} roundId={roundId} />
            </Suspense>
          )}
        </div>
        <div className="ActivityHeader__col1 color-dark">
          {hasMenu && (
            <div
              className={classNames(
                'ActivityHeaderSideMenu__button',
                isAppMode && 'ActivityHeaderSideMenu__button--app-mode',
              )}
            >
              <IconClickable
                icon={isMenuOpen ? 'minus' : 'info-circle'}
                label={t('vyx.activ.seepoints')}
                onClick={onToggleSideMenu}
              />
            </div>
          )}
        </div>
      </div>
      {isRunning && <div className="ActivityHeader__timer" style={{ width: `${used}%` }} />}
    </header>
  );
}
