/*
 * Runs the star animation in its own element for as long as the component is mounted.
 */
import { useEffect, useRef } from 'react';
import { appConfig } from '~/core/config';
import { logFailure } from '~/core/log';
import './celebration.css';
import { startParticles } from './particles';

/** A background of drifting stars; empty for people who prefer reduced motion. */
export function ParticlesBackground() {
  const ref = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (!ref.current || window.matchMedia('(prefers-reduced-motion: reduce)').matches) return;
    const mascot = `${appConfig().s3.BASE_BUCKET_URL}/pelvano/custom/mascot.png`;
    // Starting is asynchronous, so the component may unmount first. The cleanup therefore waits
    // for the promise before it ends the animation; after a logged failure there is no function to
    // call.
    const started = startParticles(ref.current, mascot).catch(logFailure);
    return () => {
      started.then((end) => end?.());
    };
  }, []);
  return <div ref={ref} id="tsparticles" className="ParticlesBackground" aria-hidden />;
}
