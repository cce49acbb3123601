import confetti from 'canvas-confetti';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { selectCurrentRound } from '~/core/round/currentRound';
import { useAppSelector } from '~/core/store/store';
import { useInterval } from '~/core/time/useInterval';
import { useTopLayer } from '~/shell/ui/dialogs/useTopLayer';
import './celebration.css';

interface ConfettiProps {
  /** after so many milliseconds no more falls; after as many again the last piece has gone */
  hideAfter?: number;
  onHideComplete?: () => void;
}

/** Rains confetti over the page for a while, at most until the learner goes on in a module or opens the next one. */
export function Confetti({ hideAfter = 5000, onHideComplete }: ConfettiProps) {
  const layer = useRef<HTMLDivElement>(null);
  const canvas = useRef<HTMLCanvasElement>(null);
  const rain = useRef<confetti.CreateTypes>(undefined);
  const [isFalling, setIsFalling] = useState(true);
  // What was earned may open a dialog, over which it falls as well.
  useTopLayer(layer, { isLasting: true });
  const end = useEffectEvent(() => onHideComplete?.());
  const { pathname } = useLocation();
  const [firstPath] = useState(pathname);
  const isInModule = pathname.includes('/round/');
  const isInTheWay = isInModule && pathname !== firstPath;
  // The last step leads from the result to the track, and the confetti goes along.
  const isPlaying = useAppSelector((state) => selectCurrentRound(state).status !== 'done') && isInModule;

  useEffect(() => {
    if (isInTheWay) end();
  }, [isInTheWay]);

  useEffect(() => {
    if (!isPlaying) return;
    const goOn = () => end();
    document.addEventListener('click', goOn, true);
    return () => document.removeEventListener('click', goOn, true);
  }, [isPlaying]);

  useEffect(() => {
    rain.current = confetti.create(canvas.current!, { resize: true, disableForReducedMotion: true });
    const timers = [setTimeout(() => setIsFalling(false), hideAfter), setTimeout(() => end(), 2 * hideAfter)];
    return () => {
      for (const timer of timers) clearTimeout(timer);
      rain.current?.reset();
    };
  }, [hideAfter]);

  useInterval(
    () => {
      rain.current?.({
        particleCount: 4,
        startVelocity: 0,
        ticks: 400,
        gravity: 0.6,
        origin: { x: Math.random(), y: -0.05 },
      });
    },
    isFalling ? 80 : null,
  );

  return (
    <div ref={layer} popover="manual" className="Confetti" aria-hidden>
      <canvas ref={canvas} />
    </div>
  );
}
