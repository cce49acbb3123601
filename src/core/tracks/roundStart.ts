import type { CompetitionSettingId } from '~/data/settingIds';
import { isTrue } from '../legacy';
import { selectCompetitionSettingEnabled, selectInstanceSettingEnabled } from '../settings';
import type { StoreState } from '../store/store';
import { selectIsEditorModeEnabled } from '../user/editorMode';
import type { TrackRoundEntry } from './competitionTracks';

type Id = string | number;

/** What choosing a module in a track leads to. The page carries it out. */
export type RoundStart =
  | { do: 'nothing' }
  /** the player, or what a link leads to */
  | { do: 'open'; address: string }
  /** why it cannot be opened, as the key of a text */
  | { do: 'tell'; reason: string }
  /** an administrator may put a module where none is */
  | { do: 'offerNewRound' }
  /**
   * The module may have something to say before it is played, which the service knows: of a finished one, only that
   * there is another try. What follows when it has not. A silent one only finds out whether another module must come
   * first.
   */
  | { do: 'introduce'; isFinished: boolean; isSilent?: boolean; otherwise: RoundStart };

export interface StartFacts {
  competitionId: Id;
  isEditing: boolean;
  isNewGeneration: boolean;
  /** modules show their best players first */
  showsTopRanking: boolean;
}

/** As far as the rules depend on a module. */
type StartedRound = Partial<Omit<TrackRoundEntry, 'roundstatus' | 'score'>>;

/** Closed for this learner, for whatever reason. */
export const isRoundClosed = ({ allowclick }: StartedRound) => allowclick === 'false';

/** Where a module is played; without an attempt of the learner's the service hands one out. */
export const playerAddress = (competitionId?: Id, roundId?: Id, attemptId?: Id) =>
  `/competition/${competitionId}/round/${roundId}/${attemptId || 0}`;

/** What a module that leads elsewhere opens. */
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
 * The rules by which every view starts a module; the first that applies decides. Being late, failed or exempted
 * closes nothing by itself: the service says so through `allowclick`. The player tells of a module that must come
 * first.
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
  // The address names the try, which begins it, and a clock runs at the service whether or not it is shown.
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
