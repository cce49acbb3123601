/*
 * Shows the dialog at the end of a module: how it ended, the score or a note that correction is
 * pending, the outcome of the challenge, and the certificate if one is due. The figures come from
 * the `round` prop and the challenge from the store. Only the pass state is loaded again, by
 * `RoundState`, which is mounted just for an approved module that isn't waiting for correction.
 * "Continue" hands control back through `onContinue`.
 */
import { Suspense } from 'react';
import { isRoundCertificateDue } from '~/core/certificates/roundCertificates';
import { asList, isTrue, sameId } from '~/core/legacy';
import { selectCurrentChallenge } from '~/core/round/currentRound';
import type { Round } from '~/core/round/payload';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { ActivityStatus } from '~/data/activityStatuses';
import { ChallengeOutcome } from '~/learner/track/ChallengeOutcome';
import { useEnvironmentTracks } from '~/learner/track/useEnvironmentTracks';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { ProgressRing } from '~/shell/ui/display/ProgressRing';
import { RoundStatusIcon } from '~/shell/ui/display/RoundStatusIcon';
import { StarGroup } from '~/shell/ui/display/StarGroup';
import './ActivityResult.css';

const RoundCertificate = lazyScreen(() => import('./RoundCertificate'), 'RoundCertificate', {
  isOptional: true,
});

interface ActivityResultProps {
  competitionId: string;
  round: Partial<Round>;
  onContinue: () => void;
}

/**
 * Translation key of the text that tells how the module ended. Time may have run out before every activity
 * was answered.
 */
function endingOf({ limitTime }: Partial<Round>, isComplete: boolean) {
  // Completeness goes first, so a learner who answered everything in a timed module isn't told
  // that time ran out.
  if (isComplete) return 'vyx.activ.result.missionacomplished';
  // An unfinished module with a limit is taken to have run out of time. A missing limit becomes
  // NaN, which isn't greater than 0, and so counts as no limit.
  return Number(limitTime) > 0 ? 'vyx.ui.timeisup' : 'vyx.ui.tryover';
}

/**
 * Shows whether the learner has passed the module. The state comes from the newly loaded tracks, because the
 * module's end date may have passed while the learner played.
 */
function RoundState({ competitionId, round }: Pick<ActivityResultProps, 'competitionId' | 'round'>) {
  const { tracks, isSettled, hasFailed } = useEnvironmentTracks(competitionId);
  // Looks through the modules of every track, as the learner's module may be in any of them. An
  // entry with another status than "done" is ignored, so the line stays empty for it.
  const entry = tracks
    .flatMap((track) => track.round)
    .find(({ roundid, status }) => sameId(roundid, round.roundId) && status === 'done');
  // The element is there from the start, even while empty: screen readers announce changes inside
  // a live region, but may miss one that arrives together with its text. The entry waits until
  // loading has settled without failure, so an outdated state isn't read out.
  return (
    <div className="ActivityResult__state" aria-live="polite">
      {isSettled && !hasFailed && entry && (
        <>
          <RoundStatusIcon status={entry.roundstatus.status} /> {entry.roundstatus.textStatus}
        </>
      )}
    </div>
  );
}

/** Shows the points and prizes earned in the module just finished. */
export function ActivityResult({ competitionId, round, onContinue }: ActivityResultProps) {
  const t = useTranslate();
  const challenge = useAppSelector(selectCurrentChallenge);
  // With this setting on, the stars are left out and the ring alone shows the score.
  const isNewGeneration = useAppSelector((state) =>
    selectInstanceSettingEnabled(state, 'enable_new_environment_screen'),
  );
  // While correction is pending, the note replaces the score and the pass state, and the number of
  // attempts is hidden too, even if `showAttempts` is set.
  const isWaiting = isTrue(round.waiting);
  const activities = asList(round.ACTIVITY);
  const done = activities.filter(({ isDone }) => isTrue(isDone)).length;
  // With 3 of 5 activities done, the dialog adds a progress text with 3 and 5. A module without
  // activities counts as complete, because 0 equals 0.
  const isComplete = done === activities.length;

  // `Number(…) || 0` below turns a missing or unreadable figure into 0, so the stars and the ring
  // never receive NaN.
  return (
    <div className="ActivityResult">
      <Modal small disableClickOutside>
        <h1 className="ActivityResult__h1 color-dark">{t(endingOf(round, isComplete))}</h1>
        {!isComplete && <p>{t('vyx.activ.progress', { cur: done, max: activities.length })}</p>}
        {isWaiting ? (
          <div className="ActivityResult__body__waiting text-sm">
            <RoundStatusIcon status={ActivityStatus.WAITING_CORRECTION.status} />
            {t('vyx.activ.result.waitingcorrection')}
          </div>
        ) : (
          <>
            {round.approved && <RoundState competitionId={competitionId} round={round} />}
            <div className="ActivityResult__body__score color-3">
              {!isNewGeneration && (
                <StarGroup stars={Number(round.stars) || 0} size="xlarge" shadow={false} />
              )}
              <ProgressRing
                progress={Number(round.percentage) || 0}
                score={Number(round.totalScoreBonus) || 0}
                label={t('vyx.activ.result.points')}
              />
            </div>
          </>
        )}
        {isTrue(round.showAttempts) && !isWaiting && (
          <div className="ActivityResult__body__attempts text-sm">
            {t('vyx.activ.result.attempts', { attempts: round.attempts })}
          </div>
        )}
        <div className="ActivityResult__challenge">
          <ChallengeOutcome challenge={challenge} />
        </div>
        <div className="ActivityResult__body__button">
          {isRoundCertificateDue(round) && (
            <div className="ActivitySideMenu__Certificate">
              <Suspense
                // Keeps "Continuar" in its place while the file of `RoundCertificate` loads.
                fallback={
                  <Button isRectangle look="outlined" icon="certificate" disabled>
                    {t('vyx.admin.ActivityResult.ViewCertificate')}
                  </Button>
                }
              >
                <RoundCertificate
                  round={round}
                  label="vyx.admin.ActivityResult.ViewCertificate"
                  look="outlined"
                />
              </Suspense>
            </div>
          )}
          <Button testId="ActivityResult__Continue" clickHandler={onContinue}>
            {t('vyx.all.continue')}
          </Button>
        </div>
      </Modal>
    </div>
  );
}
