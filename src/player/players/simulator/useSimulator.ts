import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { selectRound } from '~/core/round/selectors';
import { useAppSelector } from '~/core/store/store';
import { selectUi } from '~/core/store/ui';
import { useInterval } from '~/core/time/useInterval';
import type { SimulatorParameters, SimulatorUserLocation } from './script';
import {
  locationOf,
  performanceOf,
  type Simulation,
  startSimulation,
  tick,
  timeLeft as timeLeftOf,
} from './simulation';

const SAVE_MS = 5000;

interface SimulatorOptions {
  /** Saved state to resume from; without one, the story starts at the beginning. */
  saved?: Partial<SimulatorUserLocation>;
  /** Called after every step, every few seconds while the clock runs, and when the learner leaves. */
  onProgress?: (location: SimulatorUserLocation) => void;
  /** Gets the earned share of the points, in percent. */
  onCompleted: (percent: number) => void;
}

/** Plays a run through a story, limited by the story's clock and by the module's. */
export function useSimulator(
  story: Partial<SimulatorParameters>,
  { saved, onProgress, onCompleted }: SimulatorOptions,
) {
  const { scenes = [], config = {} } = story;
  const [run, setRun] = useState(() => startSimulation({ scenes, config }, saved));
  const moduleTimeLeft = useAppSelector((state) => selectUi(state).roundTimeLeft);
  const isModuleTimed = useAppSelector((state) => Number(selectRound(state).timeLeft) > 0);
  const isTicking = run.remainingTime !== undefined && !run.isOver;
  // Browsers call timers less often while the page is in the background, so the elapsed time is measured.
  const countedUntil = useRef(performance.now());
  useInterval(
    () => {
      const seconds = Math.max(1, Math.round((performance.now() - countedUntil.current) / 1000));
      countedUntil.current = performance.now();
      step(tick(run, seconds, moduleTimeLeft));
    },
    isTicking ? 1000 : null,
  );

  function step(next: Simulation) {
    setRun(next);
    if (next.visits !== run.visits || next.isOver) onProgress?.(locationOf(next));
    // The module's own time limit is about to end, so the result is reported at once.
    if (next.isOver && next.remainingTime === 0 && isModuleTimed) onCompleted(performanceOf(next));
  }

  // Saves the remaining time on every way out, because reopening the player would otherwise restart the
  // clock.
  const save = useEffectEvent(() => onProgress?.(locationOf(run)));
  useInterval(save, isTicking ? SAVE_MS : null);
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
