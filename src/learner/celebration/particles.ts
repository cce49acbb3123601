/*
 * Builds the options of the star animation and runs it in a given element. The table of stars by
 * depth supplies both the total number of particles and one group per depth, so a change to it
 * affects both. The mascot comes from a separate emitter with its own shape, speed and exit rules.
 */
import { type ISourceOptions, tsParticles } from '@tsparticles/engine';
import { loadEmittersPlugin } from '@tsparticles/plugin-emitters';
import { loadSlim } from '@tsparticles/slim';
import { sum } from 'es-toolkit';

/** Number of stars by depth. Near stars are larger, brighter and faster. */
const STARS = { 50: 70, 75: 30, 25: 50, 10: 40 };

/**
 * Options of one group. The entry `50: 70` becomes group `z50` with 70 stars at depth 50; together
 * the four groups have 70 + 30 + 50 + 40 = 190.
 */
const star = (depth: number, count: number) => ({
  number: { value: count },
  zIndex: { value: depth, opacityRate: 0.5, sizeRate: 1, velocityRate: 1 },
});

/** Options for drifting stars with an occasional mascot. */
const optionsWith = (mascot: string): ISourceOptions => ({
  fullScreen: { enable: false },
  background: { color: '#000000', opacity: 1 },
  fpsLimit: 120,
  detectRetina: true,
  pauseOnBlur: true,
  pauseOnOutsideViewport: true,
  interactivity: { events: { onClick: { enable: true, mode: 'push' } }, modes: { push: { quantity: 4 } } },
  particles: {
    number: { value: sum(Object.values(STARS)) },
    color: { value: '#ffffff' },
    shape: { type: 'circle' },
    size: { value: 3 },
    move: { enable: true, direction: 'right', speed: 5, straight: true, outModes: { default: 'out' } },
    groups: Object.fromEntries(
      Object.entries(STARS).map(([depth, count]) => [`z${depth}`, star(Number(depth), count)]),
    ),
  },
  emitters: {
    position: { x: -5, y: 55 },
    rate: { delay: 7, quantity: 1 },
    startCount: 0,
    size: { width: 0, height: 0 },
    particles: {
      shape: { type: 'image', options: { image: { src: mascot, width: 500, height: 634 } } },
      size: { value: 40 },
      move: {
        direction: 'right',
        speed: 10,
        straight: true,
        outModes: { default: 'none', right: 'destroy' },
      },
      rotate: { value: { min: 0, max: 360 }, animation: { enable: true, speed: 10, sync: true } },
    },
  },
});

/** Starts the animation in an element, and returns a function that ends it. */
export async function startParticles(element: HTMLElement, mascot: string) {
  // Both calls register features with the shared engine, and must finish before `load`, whose
  // options use the shapes, the movement and the emitters that they add.
  await loadSlim(tsParticles);
  await loadEmittersPlugin(tsParticles);
  const container = await tsParticles.load({ id: element.id, element, options: optionsWith(mascot) });
  // `load` may resolve without a container, in which case ending does nothing.
  return () => container?.destroy();
}
