/*
 * Turns a module's raw fields into the icon, style class, translated texts and score visibility
 * that are shown to the learner. `deriveRoundStatus` hands the fields and the current time to
 * `judge`, which settles missing modules and onlookers first, then asks about the exemption, the
 * last attempt and the plain status. The first two of these return undefined to pass the decision
 * on, while `byStatus` has an answer for every value. The result depends on the clock, so the same
 * fields can give another status later.
 */
import { ActivityStatus, type RoundStatusEntry } from '~/data/activityStatuses';
import { isTrue } from '../legacy';
import { readDate } from '../time/dates';
import type { Translate } from '../translation/translate';
import type { DerivedRoundStatus, TrackRoundEntry } from './competitionTracks';

/** The fields that decide a module's status. */
export type RoundFacts = Partial<Omit<TrackRoundEntry, 'roundstatus' | 'score'>> & { userProfile?: string };

/** A module's status, and whether it hides the score. */
type Verdict = [entry: RoundStatusEntry, isScoreHidden?: boolean];

/**
 * Status of a module for a learner with an exemption: excused for good, or allowed to do the module in a
 * period of their own.
 */
function byExemption(round: RoundFacts, now: Date): Verdict | undefined {
  const { idroundexemption, startdateroundexemption: start, enddateroundexemption: end } = round;
  if (!idroundexemption) return;
  // An exemption without a start is for good and wins over any attempt or status.
  if (!start) return [ActivityStatus.DISPENSADA];
  if (now < readDate(start)) return [ActivityStatus.WAITING];
  const isRunning = now > readDate(start) && now < readDate(end ?? '');
  // A running exemption reopens only a module that is 'not_done'. In other cases, and once the
  // period is over, the last attempt and the status decide.
  return isRunning && round.status === 'not_done' ? [ActivityStatus.CURRENT] : undefined;
}

/**
 * Undefined, for a missing `lastattemptstatus`, leaves the decision to `byStatus`. An empty or
 * unknown text doesn't: it ends in the default case as CURRENT.
 */
function byLastAttempt({ lastattemptstatus, status, approved }: RoundFacts): Verdict | undefined {
  const isNotDone = status === 'not_done';
  switch (lastattemptstatus) {
    case undefined:
      return;
    case 'realizado_fora_prazo':
      // Only '0' and 'false' mean failed here, so a missing `approved` gives FORA_PRAZO_APROVADO.
      return [
        approved === '0' || approved === 'false'
          ? ActivityStatus.FORA_PRAZO
          : ActivityStatus.FORA_PRAZO_APROVADO,
      ];
    case 'aprovado':
      return [ActivityStatus.DONE];
    case 'nao_iniciado':
      return isNotDone ? [ActivityStatus.NOT_DONE] : [ActivityStatus.CURRENT, true];
    case 'reprovado':
      return [ActivityStatus.FAILED];
    case 'aguardando_correcao':
      return [ActivityStatus.WAITING_CORRECTION, true];
    case 'nao_realizado':
      return [ActivityStatus.NOT_DONE];
    case 'em_andamento':
      return [isNotDone ? ActivityStatus.NOT_DONE : ActivityStatus.CURRENT];
    default:
      return [ActivityStatus.CURRENT];
  }
}

function ofDone({ waiting, approved, typeround, isstudentlate }: RoundFacts): Verdict {
  // Must come before the check of `approved`: an attempt still waiting for correction may already
  // carry 'true' there.
  if (isTrue(waiting)) return [ActivityStatus.WAITING_CORRECTION, true];
  if (isTrue(approved)) return [typeround === 'link' ? ActivityStatus.CONCLUDED : ActivityStatus.DONE];
  return [isTrue(isstudentlate) ? ActivityStatus.FORA_PRAZO : ActivityStatus.FAILED];
}

function byStatus(round: RoundFacts): Verdict {
  switch (round.status) {
    case 'done':
      return ofDone(round);
    case 'not_done':
      return [ActivityStatus.NOT_DONE];
    case 'current':
      return [ActivityStatus.CURRENT, true];
    case 'not_started':
      return [ActivityStatus.NOT_STARTED, true];
    case 'null':
      return [ActivityStatus.DISPENSADA];
    default:
      return [ActivityStatus.WAITING];
  }
}

function judge(round: RoundFacts | undefined, now: Date): Verdict {
  if (!round) return [ActivityStatus.CURRENT, true];
  const isOnlooker = Boolean(round.userProfile) && round.userProfile !== 'player';
  if (isOnlooker || round.status === 'not_participate') return [ActivityStatus.NOT_PARTICIPATE, true];
  // Each verdict is an array and so never nullish, which lets `??` move on only when a rule has no
  // opinion.
  return byExemption(round, now) ?? byLastAttempt(round) ?? byStatus(round);
}

export function deriveRoundStatus(round: RoundFacts | undefined, t: Translate): DerivedRoundStatus {
  const [{ icon, status, textStatus, longTextStatus }, isScoreHidden] = judge(round, new Date());
  return {
    icon,
    status,
    textStatus: t(textStatus),
    longTextStatus: t(longTextStatus),
    showscore: isScoreHidden ? false : round?.showscore,
  };
}
