/*
 * Draws up to two independent decorations inside one Suspense boundary. The background depends on
 * the viewport and a list of customer and environment pairs, the confetti on a flag in the store.
 * When the confetti ends, it sets that flag to false and so leaves the page; a later true mounts a
 * new one with new timers.
 */
import { Suspense } from 'react';
import { appConfig } from '~/core/config';
import { isViewportMobile } from '~/core/device/platform';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { setRenderConfetti } from '~/core/store/ui';
import { lazyScreen } from '~/shell/loading/lazyScreen';

const Confetti = lazyScreen(() => import('./Confetti'), 'Confetti', { isOptional: true });
const ParticlesBackground = lazyScreen(() => import('./ParticlesBackground'), 'ParticlesBackground', {
  isOptional: true,
});

const TOAST_DURATION_ACHIEVEMENT = 8000;

const PARTICLES_BACKGROUND_ENVIRONMENTS: [customerId: string, competitionId: number][] = [
  ['pelvano', 11904],
  ['tavrine', 17692],
];

/**
 * Decorations of an environment: confetti when something was earned, and an animated background if the
 * environment has one.
 */
export function Celebration({ competitionId }: { competitionId: string }) {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const hasConfetti = useAppSelector((state) => state.ui.renderConfetti);
  // A configured list replaces the built-in one, so an empty list turns the background off
  // everywhere. The ids in it are numbers, while `competitionId` is a string, hence the conversion
  // below.
  const environments = appConfig().particlesBackgroundEnvironments ?? PARTICLES_BACKGROUND_ENVIRONMENTS;
  const hasParticles =
    !isViewportMobile() &&
    environments.some(
      ([customer, environment]) => customer === customerId && String(environment) === competitionId,
    );
  return (
    <Suspense>
      {hasParticles && <ParticlesBackground />}
      {hasConfetti && (
        <Confetti
          hideAfter={TOAST_DURATION_ACHIEVEMENT}
          onHideComplete={() => dispatch(setRenderConfetti(false))}
        />
      )}
    </Suspense>
  );
}
