import type { CompetitionSettingId } from '~/data/settingIds';
import { isTrue } from '../legacy';
import { selectCompetitionSettingEnabled, selectInstanceSettingEnabled } from '../settings';
import type { StoreState } from '../store/store';
import { selectIsEditorModeEnabled } from '../user/editorMode';
import type { TrackRoundEntry } from './competitionTracks';

type Id = string | number;

/** Result of choosing a module in a track, such as opening the player or showing a message. */
export type RoundStart =
  | { do: 'nothing' }
  /** opens the player or the target of a link */
  | { do: 'open'; address: string }
  /** shows why the module cannot be opened; `reason` is the key of a text */
  | { do: 'tell'; reason: string }
  /** lets an administrator add a module to an empty place */
  | { do: 'offerNewRound' }
  /**
   * asks the service for the module's introduction and shows it; the last field tells what happens if there
   * is none
   */
  | {
      do: 'introduce';
      /** true for a completed module, whose introduction is shown only if another attempt is possible */
      isFinished: boolean;
      /** true to show no introduction, and only check whether another module must be done first */
      isSilent?: boolean;
      otherwise: RoundStart;
    };

export interface StartFacts {
  competitionId: Id;
  isEditing: boolean;
  isNewGeneration: boolean;
  /** true if an introduction shows the module's best players */
  showsTopRanking: boolean;
}

/** The fields of a module that decide how it starts. */
type StartedRound = Partial<Omit<TrackRoundEntry, 'roundstatus' | 'score'>>;

/** Whether the learner cannot open the module, for whatever reason. */
export const isRoundClosed = ({ allowclick }: StartedRound) => allowclick === 'false';

/** The address of a module in the player. Without `attemptId`, the service starts or finds the attempt. */
export const playerAddress = (competitionId?: Id, roundId?: Id, attemptId?: Id) =>
  `/competition/${competitionId}/round/${roundId}/${attemptId || 0}`;

/** Result of choosing an entry of a track that is only a link to a module, a track or an environment. */
export function followLink(round: StartedRound): RoundStart {
  const { idcompetitionurl, idtrackurl, idroundurl, attemptid } = round;
  switch (round.targettypelink) {
    case 'round':
      return { do: 'open', address: playerAddress(idcompetitionurl, idroundurl, attemptid) };
    case 'track':
      return { do: 'open', address: `/menu/${idcompetitionurl}/${idtrackurl}` };
    case 'competition':
      return { do: 'open', address: `/menu/${idcompetitionurl}` };
    default:
      return { do: 'nothing' };
  }
}

const isTimed = ({ limittime, status }: StartedRound) => Number(limittime) > 0 && status !== 'done';

function hasIntro(round: StartedRound, { isNewGeneration, showsTopRanking }: StartFacts): boolean {
  const tellsTime = isTimed(round) && (!isNewGeneration || isTrue(round.showstopwatch));
  return showsTopRanking || isTrue(round.haschallenge) || isTrue(round.showchallengescreen) || tellsTime;
}

/**
 * Decides how to start a module; the first matching rule wins. Late, failed or exempted modules stay open
 * unless the service forbids it.
 */
export function decideRoundStart(round: StartedRound, facts: StartFacts): RoundStart {
  if (isRoundClosed(round)) return { do: 'nothing' };
  if (round.typeround === 'link') return followLink(round);
  if (!round.roundid) {
    return facts.isEditing ? { do: 'offerNewRound' } : { do: 'tell', reason: 'vyx.track.thereisnomission' };
  }
  const isDone = round.status === 'done';
  if (isDone && round.allowreview === 'false') {
    const tell: RoundStart = { do: 'tell', reason: 'vyx.track.cantseemissioncompleted' };
    return { do: 'introduce', isFinished: true, otherwise: tell };
  }
  const address = playerAddress(facts.competitionId, round.roundid, round.attemptid);
  const open: RoundStart = { do: 'open', address };
  if (hasIntro(round, facts)) return { do: 'introduce', isFinished: false, otherwise: open };
  // Opening the player starts the attempt and its time limit, even if no clock shows. So check first whether
  // another module must be done.
  if (isTimed(round)) return { do: 'introduce', isFinished: false, isSilent: true, otherwise: open };
  const mayTryAgain = isDone && round.lastattemptstatus === 'reprovado';
  return mayTryAgain ? { do: 'introduce', isFinished: true, otherwise: open } : open;
}

const RANKING_SETTINGS: CompetitionSettingId[] = ['enable_gamification_itens', 'show_top_round_ranking'];

export const selectStartFacts = (state: StoreState): Omit<StartFacts, 'competitionId'> => ({
  isEditing: selectIsEditorModeEnabled(state),
  isNewGeneration: selectInstanceSettingEnabled(state, 'enable_new_environment_screen') === true,
  showsTopRanking: RANKING_SETTINGS.every((id) => selectCompetitionSettingEnabled(state, id)),
});
