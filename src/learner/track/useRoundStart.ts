import { useEffect, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { useLocation, useNavigate } from 'react-router';
import { tellFailure } from '~/core/requests/failureMessages';
import { loadCompetitionRoundAsync } from '~/core/round/loads';
import { selectIdentity } from '~/core/store/auth';
import type { AppStore, AppThunk } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { decideRoundStart, playerAddress, type RoundStart, selectStartFacts } from '~/core/tracks/roundStart';
import { translateAsync } from '~/core/translation/translate';
import { offerNewRound } from '~/shell/adminParts';
import { introOf, type RoundIntro } from './roundIntro';

/** Starts a module. Views that show several tracks pass the id of the module's track. */
export type StartRound = (round: TrackRoundEntry, trackId?: string) => void;

type Introduction = Extract<RoundStart, { do: 'introduce' }>;

const tell =
  (key: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(showAlert({ message: await dispatch(translateAsync(key)) }));
  };

/**
 * Returns `startRound`, which opens a module, first shows its introduction, or tells why the module can't be
 * opened.
 */
export function useRoundStart(competitionId: string, trackId: string | undefined) {
  const { dispatch, getState } = useStore() as AppStore;
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const [intro, setIntro] = useState<RoundIntro>();
  const [isStarting, setIsStarting] = useState(false);
  /**
   * Address of the shown track; empty after leaving. Intros and messages of one track must not appear on
   * another.
   */
  const place = useRef('');
  useEffect(() => {
    place.current = pathname;
    return () => {
      place.current = '';
      setIntro(undefined);
      setIsStarting(false);
    };
  }, [pathname]);

  /**
   * Opens another page, but only once: the track stays visible while that page loads, and people may click
   * again.
   */
  function leaveFor(address: string) {
    if (place.current !== pathname) return;
    place.current = '';
    navigate(address);
  }

  async function introduce(round: TrackRoundEntry, { isFinished, isSilent, otherwise }: Introduction) {
    const { customerId, userId } = selectIdentity(getState());
    const { roundid = '', attemptid, status } = round;
    // Sends only the id of a finished attempt, because the service starts an unfinished attempt when a
    // request contains the attempt's id.
    const named = status === 'done' ? attemptid : undefined;
    let failure: unknown;
    setIsStarting(true);
    const found = await dispatch(
      loadCompetitionRoundAsync(customerId, userId, competitionId, roundid, named),
    ).then(introOf, (error) => {
      failure = error;
    });
    // The learner may have left the track while the module was loading.
    if (place.current !== pathname) return;
    setIsStarting(false);
    if (found && !isSilent && !(isFinished && found.round.status === 'done')) setIntro(found);
    // Opens the module's page, which tells the learner which module must be done first.
    else if (!found && !failure && status !== 'done') leaveFor(playerAddress(competitionId, roundid));
    // If the module fails to load, nobody knows whether an attempt is left. The message then names the
    // failure instead of saying that there is none.
    else if (failure && otherwise.do === 'tell') dispatch(tellFailure(failure, 'vyx.ui.loadfailed'));
    else carryOut(otherwise, round);
  }

  function carryOut(start: RoundStart, round: TrackRoundEntry, ofTrack = trackId) {
    if (start.do === 'open') leaveFor(start.address);
    if (start.do === 'introduce') introduce(round, start);
    if (start.do === 'tell') dispatch(tell(start.reason));
    if (start.do === 'offerNewRound') dispatch(offerNewRound(pathname, { competitionId, trackId: ofTrack }));
  }

  const startRound: StartRound = (round, ofTrack) => {
    // Ignores another choice while a module is opening, because the keyboard can still reach the other
    // modules.
    if (isStarting) return;
    carryOut(decideRoundStart(round, { ...selectStartFacts(getState()), competitionId }), round, ofTrack);
  };

  return {
    startRound,
    isStarting,
    intro: intro && {
      ...intro,
      onDismiss: () => setIntro(undefined),
      onConfirm: () => leaveFor(playerAddress(competitionId, intro.round.roundId, intro.round.attemptID)),
    },
  };
}
