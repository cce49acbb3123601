import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { selectRound } from '~/core/round/selectors';
import { useAppSelector } from '~/core/store/store';
import { selectUi } from '~/core/store/ui';
import { useInterval } from '~/core/useInterval';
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
  /** where to go on; the beginning without it */
  saved?: Partial<SimulatorUserLocation>;
  /** told after every step, now and then while the clock runs, and on the way out */
  onProgress?: (location: SimulatorUserLocation) => void;
  /** told the share of the points that was earned, in percent */
  onCompleted: (percent: number) => void;
}

/** Plays one run through a story against its clock, and that of the module around it. */
export function useSimulator(
  story: Partial<SimulatorParameters>,
  { saved, onProgress, onCompleted }: SimulatorOptions,
) {
  const { scenes = [], config = {} } = story;
  const [run, setRun] = useState(() => startSimulation({ scenes, config }, saved));
  const moduleTimeLeft = useAppSelector((state) => selectUi(state).roundTimeLeft);
  const isModuleTimed = useAppSelector((state) => Number(selectRound(state).timeLeft) > 0);
  const isTicking = run.remainingTime !== undefined && !run.isOver;
  // A page in the background is called less often.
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
    // The module's own time is about to run out, too.
    if (next.isOver && next.remainingTime === 0 && isModuleTimed) onCompleted(performanceOf(next));
  }

  // Saved on every way out, so that the clock doesn't begin anew.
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
