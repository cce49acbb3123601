// Checks three rules of the source tree:
// - A folder only imports from the folders listed in `ALLOWED`. `() => import(...)`, which the tables of
// screens use, may import from any.
// - `admin/kit/` imports nothing else from the administration, except `KIT_IMPORTS`.
// - File names in a folder differ by more than letter case, because macOS and Windows ignore it.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

/** Folders of src/ from which each folder may import, besides itself. */
const ALLOWED = {
  data: [],
  core: ['data'],
  shell: ['core', 'data'],
  signin: ['shell', 'core', 'data'],
  learner: ['shell', 'core', 'data'],
  player: ['learner', 'shell', 'core', 'data'],
  admin: ['player', 'learner', 'shell', 'core', 'data'],
};
/** Modules of the administration from which its kit may import. */
const KIT_IMPORTS = ['admin/rights', 'admin/tour/AlertOnboarding'];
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
    if (
      file.startsWith('admin/kit/') &&
      path.startsWith('admin/') &&
      !path.startsWith('admin/kit/') &&
      !KIT_IMPORTS.includes(path)
    )
      faults.push(`${file} imports ${target}, which is not part of the kit`);
  }
}

const modules = new Map();
for (const file of files) {
  const key = file.replace(/\.tsx?$/, '').toLowerCase();
  if (modules.has(key)) faults.push(`${file} differs from ${modules.get(key)} only by letter case`);
  modules.set(key, file);
}

for (const fault of faults) console.error(fault);
console.log(`${files.length} files, ${faults.length} faults`);
process.exit(faults.length ? 1 : 0);
