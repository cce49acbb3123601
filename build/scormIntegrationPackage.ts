import { readFile } from 'node:fs/promises';
import { SCORM_PACKAGE_FILES } from '../src/admin/scormPackage/packageFiles.ts';
import { inRepository, plainScript } from './plainScript.ts';

const SOURCES = 'pages/scormIntegrationPackage';

const contentOf = (name: string): Promise<string> =>
  name.endsWith('.js')
    ? plainScript(`${SOURCES}/${name.replace(/js$/, 'ts')}`)
    : readFile(inRepository(`${SOURCES}/${name}`), 'utf8');

/** The course by which another learning system offers the platform, without what is told to one package alone. */
export async function scormIntegrationPackage(): Promise<Record<string, string>> {
  const files: Record<string, string> = {};
  for (const name of SCORM_PACKAGE_FILES) files[name] = await contentOf(name);
  return files;
}
