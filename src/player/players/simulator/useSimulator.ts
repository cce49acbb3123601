import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { selectRound } from '~/core/round/selectors';
import { useAppSelector } from '~/core/store/store';
import { selectUi } from '~/core/store/ui';
import { useInterval } from '~/core/time/useInterval';
import type { SimulatorParameters, SimulatorUserLocation } from './script';
import { locationOf, type Simulation, startSimulation, tick, timeLeft as timeLeftOf } from './simulation';

interface SimulatorOptions {
  /** Saved state from which the simulation resumes; without one, it starts at the beginning. */
  saved?: Partial<SimulatorUserLocation>;
  /** Called after every step of the learner, and when they leave. */
  onProgress?: (location: SimulatorUserLocation) => void;
  /** Called when the simulation's time has run out in a module with a time limit. */
  onCompleted: (over: Simulation) => void;
}

/** Runs a simulation until its own time limit or the module's time limit ends. */
export function useSimulator(
  story: Partial<SimulatorParameters>,
  { saved, onProgress, onCompleted }: SimulatorOptions,
) {
  const { scenes = [], config = {} } = story;
  const [run, setRun] = useState(() => startSimulation({ scenes, config }, saved));
  /** The newest state, which React may not have drawn yet. */
  const newest = useRef(run);
  const moduleTimeLeft = useAppSelector((state) => selectUi(state).roundTimeLeft);
  const isModuleTimed = useAppSelector((state) => Number(selectRound(state).timeLeft) > 0);
  const isTicking = run.remainingTime !== undefined && !run.isOver;
  // Browsers call timers less often while the page is in the background, so the elapsed time is measured.
  const countedUntil = useRef(performance.now());
  useInterval(
    () => {
      const seconds = Math.max(1, Math.round((performance.now() - countedUntil.current) / 1000));
      countedUntil.current = performance.now();
      const next = advance((now) => tick(now, seconds, moduleTimeLeft));
      // The module's own time limit is about to end, so the result is reported at once.
      if (next.isOver && next.remainingTime === 0 && isModuleTimed) onCompleted(next);
    },
    isTicking ? 1000 : null,
  );

  function advance(change: (now: Simulation) => Simulation): Simulation {
    newest.current = change(newest.current);
    setRun(newest.current);
    return newest.current;
  }

  function step(change: (now: Simulation) => Simulation) {
    // A scene's film and its sound may end at the same moment. Only the first one leads on.
    if (newest.current.visits !== run.visits) return;
    const next = advance(change);
    onProgress?.(locationOf(next));
  }

  // Saves the remaining time when the learner leaves the simulation. Otherwise, opening the simulation again
  // would restart the clock.
  const save = useEffectEvent(() => onProgress?.(locationOf(newest.current)));
  useEffect(() => {
    const leave = () => save();
    window.addEventListener('pagehide', leave);
    return () => {
      window.removeEventListener('pagehide', leave);
      leave();
    };
  }, []);

  return { run, step, timeLeft: timeLeftOf(run, moduleTimeLeft) };
}
