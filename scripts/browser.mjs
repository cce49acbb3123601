// Finds the browser for the tests, or installs Debian's Chromium.
import { execFileSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

// `chromium-headless-shell` comes first, because it starts twice as fast as the others.
const NAMES = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome'];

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
  return process.env.CHROMIUM_PATH ?? NAMES.map(onPath).find(Boolean);
}

export function ensureBrowser() {
  const found = findBrowser();
  if (found) return found;
  console.log('No browser found: installing Chromium with apt-get.');
  const asRoot = process.getuid?.() === 0 ? [] : ['sudo'];
  const apt = (...args) => {
    const [command, ...rest] = [...asRoot, 'apt-get', ...args];
    execFileSync(command, rest, {
      stdio: 'inherit',
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
  };
  apt('update', '-qq');
  apt('install', '-y', '-qq', 'chromium-headless-shell');
  const installed = findBrowser();
  if (!installed) throw new Error('Install Chromium, or name one in CHROMIUM_PATH.');
  return installed;
}
