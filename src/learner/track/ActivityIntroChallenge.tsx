/*
 * Leads the learner from choosing a colleague to sending the challenge, and then shows how it
 * stands. The status of the challenge decides the step, and the step decides the texts and
 * buttons. A search sets the chosen colleague, sending replaces the local challenge with the
 * service's answer, and the step follows from that. Whether the module can start is worked out
 * anew on each render from the step, the module's rule and the colleagues who are still free.
 */
import { Suspense, useRef, useState } from 'react';
import { useParams } from 'react-router';
import { selectUserRelated } from '~/core/environment/userRelated';
import { asList, isTrue } from '~/core/legacy';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { tellFailure } from '~/core/requests/failureMessages';
import { useRequest } from '~/core/requests/useRequest';
import { challengeColleague, hasFreeColleague } from '~/core/round/challenges';
import type { Challenge, ChallengeUser, Round } from '~/core/round/payload';
import { challengeChallenged, challengeChallenger } from '~/core/round/selectors';
import { selectSession } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Button } from '~/shell/ui/buttons/Button';
import { ActivityIntroChallengeVersus } from './ActivityIntroChallengeVersus';
import { ChallengeTutorial } from './ChallengeTutorial';
import { StartButton } from './StartButton';

/**
 * Loaded through its own import when a search is shown. The Suspense around it keeps the rest of
 * the panel in place meanwhile.
 */
const OpponentSearch = lazyScreen(() => import('./OpponentSearch'), 'OpponentSearch');

type Step = 'available' | 'sent' | 'received' | 'result';

/**
 * Keys are the statuses of a challenge. A status without an entry, such as the empty one, falls
 * back to 'available' below.
 */
const STEPS: Record<string, Step> = {
  challenger: 'sent',
  challenged: 'received',
  winner: 'result',
  draw: 'result',
  loser: 'result',
};

const TITLES: Record<Step, string> = {
  available: 'vyx.activ.challenge.available',
  sent: 'vyx.activ.challenge.confirmed',
  received: 'vyx.activ.challenge.youhavebeenchallenged',
  result: 'vyx.activ.challenge.result',
};

/**
 * Keyed by step, except that a result is looked up by its status, because winning, drawing and
 * losing have different texts.
 */
const DESCRIPTIONS: Record<string, string> = {
  available: 'vyx.activ.challenge.descchallengeavailable',
  sent: 'vyx.activ.challenge.descchallengereceived',
  received: 'vyx.activ.challenge.descchallengereceived',
  winner: 'vyx.activ.challenge.descchallengewin',
  draw: 'vyx.activ.challenge.deschallengedraw',
  loser: 'vyx.activ.challenge.deschallengelost',
};

interface ActivityIntroChallengeProps {
  round: Partial<Round>;
  /**
   * Only the first value counts: it is copied into state, and later changes of this prop are not
   * taken over.
   */
  challenge: Challenge;
  onDismiss: () => void;
  onConfirm: () => void;
}

/** Lets learners challenge a colleague, and shows the state and result of a challenge. */
export function ActivityIntroChallenge(props: ActivityIntroChallengeProps) {
  const { round, onDismiss, onConfirm } = props;
  const [challenge, setChallenge] = useState(props.challenge);
  const { status = '', USER } = challenge;
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const { customerId = '', userId = '' } = useAppSelector(selectSession);
  const learner = useAppSelector(selectUserRelated);

  const step = STEPS[status] ?? 'available';
  // The first person whose typeID differs from the learner's own status. With the status
  // 'challenger', entries of that type are passed over and the other side is found.
  const rival = asList(USER).find(({ typeID }) => typeID !== status);
  const [chosen, setChosen] = useState<ChallengeUser>();
  // Someone named by the challenge takes precedence over the learner's choice, so the answer to a
  // sent challenge decides who is shown.
  const opponent = rival ?? chosen;
  const [isSearching, setIsSearching] = useState(false);
  const [isSending, setIsSending] = useState(false);
  const [isTutorialOpen, setIsTutorialOpen] = useState(false);
  // The section has a tabIndex of -1, so code can focus it although the Tab key skips it.
  const panelRef = useRef<HTMLElement>(null);
  /** Focuses the panel when the pressed control disappears. */
  const keepFocus = () => panelRef.current?.focus();

  // Sends the challenge to the opponent on show. After a failure the choice is kept, so the
  // learner can press the button again.
  async function send() {
    // Disables the send button until the answer is in, so that a second press does not send twice.
    setIsSending(true);
    try {
      const ids = { customerId, competitionId, roundId: round.roundId ?? '', userId };
      const standing = await dispatch(challengeColleague(ids, opponent?.id ?? ''));
      setChallenge(standing);
      keepFocus();
      // Confirms that the challenge was sent. If the colleague has challenged the learner first, nothing was
      // sent.
      if (standing.status === 'challenger')
        dispatch(addNotificationSuccess(t('vyx.activ.challenge.challengesuccess')));
    } catch (error) {
      await dispatch(tellFailure(error, 'vyx.activ.challenge.challengeerror'));
    }
    // Reached after success and failure alike, because the catch above does not rethrow.
    setIsSending(false);
  }

  const isOpen = step === 'available';
  const isRequired = isTrue(round.isChallengeRequired);
  // Asks only while a required challenge is still to be made; otherwise the answer would change
  // nothing. Only a definite false counts as being alone, so the start stays closed as long as no
  // answer has come.
  const freeColleague = useRequest(
    isOpen && isRequired
      ? hasFreeColleague(customerId, userId, competitionId, round.roundId ?? '')
      : undefined,
    String(round.roundId),
  );
  /** True if no colleague is left to challenge. The learner may then start the module without a challenge. */
  const isAlone = isOpen && freeColleague.data === false;
  // Covers the time from opening the search until the challenge is sent. With an optional
  // challenge, the start button is hidden for as long, so that a chosen colleague is not forgotten
  // by starting.
  const isChoosing = isOpen && (isSearching || chosen !== undefined);
  // A required challenge opens the start once it is sent, received or decided, or when nobody is
  // free. An optional one, marked by the exact text 'false', opens it unless the learner is in the
  // middle of choosing.
  const canStart = isRequired ? !isOpen || isAlone : round.isChallengeRequired === 'false' && !isChoosing;
  // Before anything is sent, these may have no name. The learner and the chosen colleague then
  // take their places below.
  const challenger = challengeChallenger(challenge);
  const challenged = challengeChallenged(challenge);

  // The tutorial hides the section instead of removing it, so an open search keeps its state and
  // is there again afterwards.
  return (
    <>
      {isTutorialOpen && <ChallengeTutorial onClose={() => setIsTutorialOpen(false)} />}
      <section ref={panelRef} className="ActivityIntroChallenge" tabIndex={-1} hidden={isTutorialOpen}>
        <h2 className="ActivityIntroChallenge__title">
          {t(isAlone ? 'vyx.activ.challenge.noonetochallenge' : TITLES[step])}
        </h2>
        <p role="status">
          {isAlone
            ? t('vyx.activ.challenge.startalone')
            : t(DESCRIPTIONS[step === 'result' ? status : step] ?? '', {
                bonusValue: Number(round.bonusValue) || 0,
              })}
        </p>
        {isSearching && (
          <Suspense>
            <OpponentSearch
              competitionId={competitionId}
              roundId={round.roundId ?? ''}
              onChoose={(candidate) => {
                // Choosing only remembers the colleague. The challenge goes out with the separate
                // confirm button.
                setChosen(candidate);
                setIsSearching(false);
                // The pressed candidate vanishes with the search, and the keyboard focus would be
                // lost with it.
                keepFocus();
              }}
            />
          </Suspense>
        )}
        {opponent && (
          <ActivityIntroChallengeVersus
            status={USER ? status : undefined}
            bonusValue={challenge.bonusValue}
            challenger={challenger.name ? challenger : learner}
            challenged={challenged.name ? challenged : opponent}
          />
        )}
        <div className="ActivityIntroChallenge__buttons">
          {isOpen && !isSearching && !opponent && !isAlone && (
            <Button look="outlined" size="small" icon="user-plus" clickHandler={() => setIsSearching(true)}>
              {t('vyx.activ.challenge.challenge')}
            </Button>
          )}
          {isOpen && !isSearching && opponent && (
            <Button size="small" disabled={isSending} clickHandler={send}>
              {t('vyx.activ.challenge.confirmchallenge')}
            </Button>
          )}
          <Button
            look="plain"
            size="small"
            icon="question-circle"
            clickHandler={() => setIsTutorialOpen(true)}
          >
            {t('vyx.activ.challenge.tutorialhelp')}
          </Button>
        </div>
        <div className="ActivityIntro__footer">
          <Button look="outlined" clickHandler={onDismiss}>
            {t('vyx.all.back')}
          </Button>
          {canStart && <StartButton round={round} onConfirm={onConfirm} />}
        </div>
      </section>
    </>
  );
}
