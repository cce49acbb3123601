// Holds the direction of imports: down or on the same floor, never up, never out of the application. Going up is
// allowed through `() => import(...)` alone, which the tables of screens use.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

/** What each folder of src/ may import besides itself. */
const ALLOWED = {
  data: [],
  core: ['data'],
  shell: ['core', 'data'],
  signin: ['shell', 'core', 'data'],
  learner: ['shell', 'core', 'data'],
  player: ['learner', 'shell', 'core', 'data'],
  admin: ['player', 'learner', 'shell', 'core', 'data'],
  trackdesigner: ['learner', 'shell', 'core', 'data'],
};
const STATIC_IMPORT = /^\s*(?:import|export)\s(?:[^'"]*?\sfrom\s+)?['"]([^'"]+)['"]/gm;

const files = readdirSync('src', { recursive: true }).filter((name) => /(?<!\.test)\.tsx?$/.test(name));
const faults = [];

for (const file of files) {
  const [folder] = file.split('/');
  if (!(folder in ALLOWED)) continue;
  for (const [, target] of readFileSync(join('src', file), 'utf8').matchAll(STATIC_IMPORT)) {
    if (!/^[.~]/.test(target)) continue;
    const path = target.startsWith('~/')
      ? target.slice(2)
      : relative('src', join('src', dirname(file), target));
    const [targetFolder] = path.split('/');
    if (targetFolder !== folder && !ALLOWED[folder].includes(targetFolder))
      faults.push(`${file} imports ${target}`);
  }
}

for (const fault of faults) console.error(fault);
console.log(`${files.length} files, ${faults.length} imports against the floors`);
process.exit(faults.length ? 1 : 0);
