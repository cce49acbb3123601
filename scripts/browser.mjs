// Finds the browser for the tests, or installs Debian's Chromium.
import { execFileSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const HEADLESS = 'chromium-headless-shell';
const OTHERS = ['chromium', 'chromium-browser', 'google-chrome'];

function onPath(name) {
  for (const folder of (process.env.PATH ?? '').split(delimiter)) {
    const path = join(folder, name);
    try {
      accessSync(path, constants.X_OK);
      return path;
    } catch {}
  }
}

export function findBrowser() {
  return process.env.CHROMIUM_PATH ?? [HEADLESS, ...OTHERS].map(onPath).find(Boolean);
}

function installHeadless(asRoot) {
  console.log(`Installing ${HEADLESS} with apt-get.`);
  const [command, ...rest] = [...(asRoot ? [] : ['sudo']), 'apt-get'];
  for (const args of [
    ['update', '-qq'],
    ['install', '-y', '-qq', HEADLESS],
  ])
    execFileSync(command, [...rest, ...args], {
      stdio: 'inherit',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
}

/**
 * For root, installs the headless Chromium beside other browsers, because the tests need a third less time in
 * it.
 */
export function ensureBrowser() {
  const found = findBrowser();
  const isRoot = process.getuid?.() === 0;
  if (process.env.CHROMIUM_PATH || onPath(HEADLESS) || (found && !isRoot)) return found;
  try {
    installHeadless(isRoot);
  } catch (cause) {
    if (!found) throw new Error('Install Chromium, or name one in CHROMIUM_PATH.', { cause });
  }
  return findBrowser();
}
