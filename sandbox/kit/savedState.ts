import { createHash } from 'node:crypto';
import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { World } from '../world/world';
import type { Clock } from './clock';

interface SavedState {
  seed: string;
  clockOffset: number;
  world: World;
}

const WRITE_DELAY_MS = 150;

/** Names a seed by its content, so that a state that grew from an older one is not taken up again. */
export const fingerprint = (seed: World) =>
  createHash('sha256').update(JSON.stringify(seed)).digest('hex').slice(0, 16);

function readState(file: string, seed: string): SavedState | undefined {
  try {
    const state = JSON.parse(readFileSync(file, 'utf8')) as SavedState;
    return state.seed === seed ? state : undefined;
  } catch {
    return;
  }
}

/** Takes up the state of the last run; gives the function that writes a changed state soon, and at once. */
export function keepState(file: string, seed: string, world: World, clock: Clock) {
  const saved = readState(file, seed);
  if (saved) {
    Object.assign(world, saved.world);
    clock.offset = saved.clockOffset;
  }

  let written = '';
  let timer: NodeJS.Timeout | undefined;

  function write() {
    clearTimeout(timer);
    timer = undefined;
    const text = JSON.stringify({ seed, clockOffset: clock.offset, world } satisfies SavedState);
    if (text === written) return;
    mkdirSync(dirname(file), { recursive: true });
    // Another server may keep its state in the same place.
    const draft = `${file}.${process.pid}`;
    writeFileSync(draft, text);
    renameSync(draft, file);
    written = text;
  }

  return {
    writeSoon: () => {
      timer ??= setTimeout(write, WRITE_DELAY_MS);
    },
    write,
  };
}
