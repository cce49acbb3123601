/*
 * Shows a module's details before it starts and meanwhile fetches the code that will play its
 * activities. The footer depends on the module: with a challenge step, ActivityIntroChallenge gets
 * all the props and draws its own back and start buttons, otherwise the two buttons stand here.
 * Nothing in the dialog closes it by itself; dismissing and confirming are both left to the
 * caller's callbacks.
 */
import { useEffect } from 'react';
import { isTrue } from '~/core/legacy';
import type { Round } from '~/core/round/payload';
import { announcedTime } from '~/core/round/timeLimit';
import { secondsToClock } from '~/core/time/clocks';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Icon } from '~/shell/ui/display/Icon';
import './ActivityIntro.css';
import { ActivityIntroChallenge } from './ActivityIntroChallenge';
import { ActivityIntroHighScore } from './ActivityIntroHighScore';
import { hasChallengeStep, type RoundIntro } from './roundIntro';
import { StartButton } from './StartButton';

/**
 * Takes in the fields of RoundIntro, so that the same props can be tested for a challenge step and
 * handed on whole.
 */
interface ActivityIntroProps extends RoundIntro {
  /** tells the learner that the attempt before this one has ended */
  isAfterAnother?: boolean;
  /**
   * Runs on a press outside the dialog as well as on the back button.
   */
  onDismiss: () => void;
  /** Opens the module. */
  onConfirm: () => void;
}

/** Dialog before a module, with the best players, the time limit and a challenge. */
export function ActivityIntro(props: ActivityIntroProps) {
  const { round, topRoundRanking, onDismiss, onConfirm } = props;
  const t = useTranslate();
  // Loads the code that shows the module's activities before the module starts. On a slow connection,
  // learners would otherwise lose time from the module's time limit.
  useEffect(() => {
    // A failed download is only logged, since the dialog works without it and the learner can
    // still read and start.
    import('~/player/activityPlayers')
      .then(({ preloadPlayers }) => preloadPlayers(round.ACTIVITY))
      .catch((error) => console.warn(error));
  }, [round]);
  return (
    <Modal title={round.name} small customClass="ActivityIntro" onClickOutside={onDismiss}>
      {round.description && <p className="ActivityIntro__description">{round.description}</p>}
      {props.isAfterAnother && <p>{t('vyx.ui.lasttryover')}</p>}
      {isTrue(round.showAttempts) && Number(round.attemptNumber) > 1 && (
        <p>{t('vyx.activ.attem.number', { cur: round.attemptNumber, max: round.maxAttempts })}</p>
      )}
      <TimeLimit round={round} />
      {topRoundRanking.length > 0 && <ActivityIntroHighScore topRoundRanking={topRoundRanking} />}
      {hasChallengeStep(props) ? (
        <ActivityIntroChallenge {...props} />
      ) : (
        <div className="ActivityIntro__footer">
          <Button look="outlined" clickHandler={onDismiss}>
            {t('vyx.all.back')}
          </Button>
          <StartButton round={round} onConfirm={onConfirm} />
        </div>
      )}
    </Modal>
  );
}

/**
 * In seconds. From this value on, the time is written as a clock.
 */
const ONE_MINUTE = 60;

/**
 * Writes the announced time as a clock from one minute on and as a bare count below: 59 gives "59"
 * with the word for seconds, while 60 goes through secondsToClock and gets the word for minutes.
 */
function TimeLimit({ round }: { round: Partial<Round> }) {
  const t = useTranslate();
  const { hasStarted, limit, seconds } = announcedTime(round);
  // A limit of 0 or less means that there is no time to announce, so the whole line is left out.
  if (limit <= 0) return null;
  const amount =
    seconds >= ONE_MINUTE
      ? `${secondsToClock(seconds)} ${t('vyx.activ.challenge.timeLeftMinutes')}`
      : `${seconds} ${t('vyx.activ.challenge.timeLeftSeconds')}`;
  // The wording differs once the time is already running, because the amount is then what remains
  // of it.
  return (
    <p className="ActivityIntro__time">
      <Icon name="stopwatch" />{' '}
      {t(hasStarted ? 'vyx.activ.challenge.timeLeftHasStarted' : 'vyx.activ.challenge.timeLeft')}{' '}
      <strong>{amount}</strong>
    </p>
  );
}
