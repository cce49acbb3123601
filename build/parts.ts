import { relative } from 'node:path';
import type { Rolldown } from 'vite';

/**
 * What is fetched as one file, by the modules that it begins with, in the order in which people come to need it: over
 * a slow line each file costs more time than what is in it. A module goes with the first part that needs it; what none
 * of them needs is divided by the bundler.
 */
const PARTS: Record<string, string[]> = {
  application: ['src/main.tsx', 'src/signin/LoginForm.tsx'],
  landing: [
    'src/shell/SignedInRoutes.tsx',
    'src/signin/LoginPage.tsx',
    'src/shell/landing/SignedInRedirect.tsx',
  ],
  // What the sign-in page loads once its form stands.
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
  administration: ['src/admin/kit/host/EditorNavbar.tsx'],
  longLists: ['src/shell/ui/behaviour/useLinesInSight.ts'],
  lists: [
    'src/admin/kit/list/recordList.tsx',
    'src/admin/kit/editors/useRecordLoads.ts',
    'src/admin/kit/changeStored.ts',
  ],
  forms: ['src/admin/kit/editors/recordEditor.tsx'],
};

/**
 * Who opens a page or a screen, those first who need the least. What they share with a part is a file of its own, so
 * that they do without the rest of it.
 */
const AUDIENCES: Record<string, RegExp> = {
  // Small pages beside the application.
  pages: /^(?!index|customer\/\w+\/custom_auth).+\.html$/,
  visitors: /\.html$|^src\/(signin|learner\/certificates\/CertificateView)/,
  learners: /^(?!src\/admin)/,
  administrators: /^/,
};

/** Names the file that a module goes into. */
export const partOf: Rolldown.CodeSplittingNameFunction = (id, modules) => {
  // What starts a page is a file of its own: a page that needs another's parts must not start that other page.
  const importers = modules.getModuleInfo(id)?.importers ?? [];
  if (importers.some((each) => modules.getModuleInfo(each)?.isEntry)) return null;

  // The module and all that can't do without it: the set grows while it is gone through.
  const needing = new Set([id]);
  for (const each of needing)
    for (const importer of modules.getModuleInfo(each)?.importers ?? []) needing.add(importer);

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
