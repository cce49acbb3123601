import { existsSync } from 'node:fs';
import { basename, relative } from 'node:path';
import type { Rolldown } from 'vite';

/**
 * Files of the build. Each contains the listed modules and everything that they import, except what an
 * earlier file contains. Few large files load faster than many small ones.
 */
const PARTS: Record<string, string[]> = {
  application: ['src/main.tsx', 'src/signin/LoginForm.tsx'],
  landing: [
    'src/shell/routes/SignedInRoutes.tsx',
    'src/signin/LoginPage.tsx',
    'src/shell/landing/SignedInRedirect.tsx',
  ],
  // The sign-in page loads these modules after its form has appeared.
  extras: ['src/signin/PrivacyPolicyModal.tsx', 'src/shell/widgets/Widgets.tsx'],
  learner: ['src/learner/Competition.tsx'],
  home: ['src/learner/home/Home.tsx', 'src/learner/blog/BlockBlog.tsx'],
  environment: [
    'src/learner/track/Track.tsx',
    'src/learner/track/gallery/TrackThumbnail.tsx',
    'src/learner/certificates/TrackCertificate.tsx',
    'src/player/Activity.tsx',
  ],
  questions: ['src/player/players/MultipleQuiz.tsx'],
  administration: ['src/admin/frame/EditorNavbar.tsx'],
  longLists: ['src/shell/ui/behaviour/useLinesInSight.ts'],
  lists: [
    'src/admin/kit/list/recordList.tsx',
    'src/admin/kit/editors/useRecordLoads.ts',
    'src/admin/kit/changeStored.ts',
  ],
  forms: ['src/admin/kit/editors/recordEditor.tsx'],
};

const missing = Object.values(PARTS)
  .flat()
  .filter((path) => !existsSync(path));
if (missing.length) throw new Error(`build/parts.ts names files that are not there: ${missing.join(', ')}`);

/**
 * Screens of each audience. Each file of `PARTS` is split by audience, so that visitors don't download code
 * for administrators. A module belongs to the first audience with a screen that uses it.
 */
const AUDIENCES: Record<string, RegExp> = {
  // Pages outside of the application, such as the one that prints certificates.
  pages: /^(?!index|customer\/\w+\/custom_auth).+\.html$/,
  visitors: /\.html$|^src\/(signin|learner\/certificates\/CertificateView)/,
  learners: /^(?!src\/admin)/,
  administrators: /^/,
};

/**
 * The modules that import a module. `es-toolkit` exports all its functions from one module, so of that
 * module's importers, only those that name the function count.
 */
function importersOf(id: string, modules: Rolldown.ChunkingContext): string[] {
  const name = new RegExp(`\\b${basename(id, '.mjs')}\\b`);
  return (modules.getModuleInfo(id)?.importers ?? []).flatMap((importer) => {
    if (!importer.endsWith('es-toolkit/dist/index.mjs')) return importer;
    const users = modules.getModuleInfo(importer)?.importers ?? [];
    return users.filter((user) => name.test(modules.getModuleInfo(user)?.code ?? ''));
  });
}

/** Returns the name of the file into which the build puts a module, such as `home-learners`. */
export const partOf: Rolldown.CodeSplittingNameFunction = (id, modules) => {
  // Modules that start a page need a file of their own. Other pages that load the file would otherwise start
  // that page, too.
  if (importersOf(id, modules).some((each) => modules.getModuleInfo(each)?.isEntry)) return null;

  // Collects all modules that need the module `id`, directly or not. The loop also visits the ids that it
  // adds.
  const needing = new Set([id]);
  for (const each of needing) for (const importer of importersOf(each, modules)) needing.add(importer);

  const pathOf = (each: string) => relative('.', each);
  const paths = new Set([...needing].map(pathOf));
  const part = Object.keys(PARTS).find((name) => PARTS[name]!.some((start) => paths.has(start)));
  if (!part) return null;

  const opened = [...needing].filter((each) => {
    const module = modules.getModuleInfo(each);
    return module?.isEntry || module?.dynamicImporters.length;
  });
  const audience = Object.keys(AUDIENCES).find((name) =>
    opened.some((each) => AUDIENCES[name]!.test(pathOf(each))),
  );
  return `${part}-${audience}`;
};
