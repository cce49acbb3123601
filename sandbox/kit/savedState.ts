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

/** Identifies the demo data by its content, so that state saved with older demo data is ignored. */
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

/** Restores the state of the last run, and returns functions that save the current one. */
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
    // The process id keeps two servers from writing the same temporary file.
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
