import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { Hono } from 'hono';
import { type FileStore, typeOf } from '../kit/fileStore';
import { unpacked } from '../kit/unpacked';
import type { Lesson } from '../world/academy';
import type { World } from '../world/world';
import { coursePage, listPage } from './academyPages';

/**
 * Host for this learning system. Browsers treat hosts below `localhost` as sites of their own, so it is
 * separate from the application, like the system of another company.
 */
const HOST = 'academy.localhost';
const FOLDER = '_academy/';
const RUNTIME = join(import.meta.dirname, '../../node_modules/scorm-again/dist/scorm12.min.js');

/**
 * Address of a course's first page. A package may list several resources; the first one with an address
 * counts.
 */
const launchPageIn = (manifest: string) => manifest.match(/<resource\b[^>]*\shref="([^"]+)"/)?.[1];

/**
 * Stand-in for another company's learning system. Takes in SCORM 1.2 packages, plays the last one, and stores
 * what the course reports.
 */
export function academyPages({ world, files }: { world: World; files: FileStore }) {
  const pages = new Hono();

  pages.use(async (c, next) => {
    const { protocol, port, hostname, pathname } = new URL(c.req.url);
    if (hostname === HOST) return next();
    return c.redirect(`${protocol}//${HOST}${port && `:${port}`}${pathname}`);
  });

  pages.get('/', (c) => c.html(listPage(world.academy)));
  pages.post('/package', async (c) => {
    const { file } = await c.req.parseBody();
    // Files that aren't ZIP archives get the error message below, like archives without a manifest.
    const entries = await unpacked(file as File).catch(() => []);
    const manifest = entries.find(({ name }) => name === 'imsmanifest.xml');
    const launchPage = manifest && launchPageIn(Buffer.from(manifest.bytes).toString());
    if (!launchPage) return c.html(listPage(world.academy, 'Este arquivo não é um pacote SCORM 1.2.'), 400);
    for (const path of Object.keys(world.uploads)) if (path.startsWith(FOLDER)) files.remove(path);
    for (const { name, bytes } of entries) files.save(FOLDER + name, bytes);
    Object.assign(world.academy, { launchPage, lessons: {} });
    return c.redirect('/_sandbox/academy', 303);
  });
  pages.get('/course/*', (c) => {
    const name = decodeURIComponent(c.req.path.split('/academy/course/')[1] ?? '');
    const file = files.read(FOLDER + name);
    return file
      ? c.body(file.bytes as Uint8Array<ArrayBuffer>, 200, { 'content-type': typeOf(name) })
      : c.notFound();
  });
  pages.get('/scorm12.js', (c) => c.body(readFileSync(RUNTIME), 200, { 'content-type': 'text/javascript' }));

  pages.get('/learners/:id', (c) => {
    const learner = world.academy.learners.find(({ id }) => id === c.req.param('id'));
    return learner ? c.html(coursePage(world.academy, learner)) : c.notFound();
  });
  pages.get('/lessons', (c) => c.json(world.academy.lessons));
  // Reads the body as text, because browsers can only send plain text while a page closes.
  pages.post('/lessons/:id', async (c) => {
    world.academy.lessons[c.req.param('id')] = (JSON.parse(await c.req.text()) as { cmi: Lesson }).cmi;
    return c.json({ result: true, errorCode: 0 });
  });
  return pages;
}
