import confetti from 'canvas-confetti';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { selectCurrentRound } from '~/core/round/currentRound';
import { useAppSelector } from '~/core/store/store';
import { useInterval } from '~/core/time/useInterval';
import { useTopLayer } from '~/shell/ui/dialogs/useTopLayer';
import './celebration.css';

interface ConfettiProps {
  /**
   * Milliseconds during which new confetti starts to fall. After the same time again, it has all disappeared.
   */
  hideAfter?: number;
  onHideComplete?: () => void;
}

/**
 * Drops confetti over the page for a while. It ends early when the learner continues in a module or opens the
 * next one.
 */
export function Confetti({ hideAfter = 5000, onHideComplete }: ConfettiProps) {
  const layer = useRef<HTMLDivElement>(null);
  const canvas = useRef<HTMLCanvasElement>(null);
  const rain = useRef<confetti.CreateTypes>(undefined);
  const [isFalling, setIsFalling] = useState(true);
  // Uses the top layer, because an achievement may open a dialog, which the confetti must cover.
  useTopLayer(layer, { isLasting: true });
  const end = useEffectEvent(() => onHideComplete?.());
  const { pathname } = useLocation();
  const [firstPath] = useState(pathname);
  const isInModule = pathname.includes('/round/');
  const isInTheWay = isInModule && pathname !== firstPath;
  // A click ends the confetti while the learner is working on a module, but not once the module is done.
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
