import { fileURLToPath } from 'node:url';
import { build, type Rolldown } from 'vite';

export const inRepository = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

/** Builds a single script without imports, because pages stored on a device can't load modules. */
export async function plainScript(entry: string): Promise<string> {
  const [result] = (await build({
    configFile: false,
    logLevel: 'warn',
    resolve: { alias: { '~': inRepository('src') } },
    build: {
      write: false,
      target: 'es2022',
      lib: { entry: inRepository(entry), formats: ['iife'], name: 'orvanePage' },
    },
  })) as Rolldown.RolldownOutput[];
  const script = result?.output.find((file) => file.type === 'chunk');
  if (!script) throw new Error(`${entry} gave no script.`);
  return script.code;
}
