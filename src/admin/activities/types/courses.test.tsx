import { act, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { appConfig } from '~/core/config';
import { zip } from '../../../../sandbox/kit/zip';
import { findActivity } from '../../../../sandbox/world/activities';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
// Tests lack the archive with the page that plays courses, which only the deployed site contains. Any other
// archive will do.
vi.mock('~/core/course/playerArchive', () => ({
  get SCORM_PLAYER_ZIP_PATH() {
    return packageAt('Player');
  },
}));
// `fetch` returns a Blob of Node's, but uploads need one of the simulated browser's.
vi.mock('~/core/files/remoteFiles', async (load) => {
  const { fetchBlob, ...others } = await load<typeof import('~/core/files/remoteFiles')>();
  return {
    ...others,
    fetchBlob: async (...request: Parameters<typeof fetchBlob>) =>
      new Blob([Buffer.from(await (await fetchBlob(...request)).arrayBuffer())]),
  };
});
Blob.prototype.arrayBuffer ??= function arrayBuffer(this: Blob) {
  return new Promise((resolve) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as ArrayBuffer);
    reader.readAsArrayBuffer(this);
  });
};
const packageAt = (title: string) => `${origin()}/app/authoring/package?title=${title}`;
const origin = () => appConfig().application.BASE_KORDEX_URL;

beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

type User = ReturnType<typeof openAdministration>;

const company = () => world.sandbox.world.instances[0]!;
const confirm = async (user: User) => user.click(await screen.findByTestId('Modal__BtnConfirm'));
const isClosed = () => waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
const folders = () => [
  ...new Set(Object.keys(world.sandbox.world.uploads).map((path) => path.split('/').slice(0, 3).join('/'))),
];
const courseIn = (folder: string) => {
  const page = world.sandbox.files.read(`${folder}/scormpackage/index.html`);
  return /<h1>(.*)<\/h1>/.exec(String(Buffer.from(page!.bytes)))?.[1];
};

/** Simulates a message from the authoring tool, or from another sender given in `from`. */
function say(data: object, from: Partial<MessageEventInit> = {}) {
  const frame = document.querySelector<HTMLIFrameElement>('.ActivityFormKordexIFrame iframe')!;
  const event = { data, origin: origin(), source: frame.contentWindow, ...from };
  act(() => void window.dispatchEvent(new MessageEvent('message', event)));
}
const published = (title: string) => ({ type: 'scormUpload', id: '42', fileUrl: packageAt(title) });

async function openTool(name: string) {
  const user = openAdministration(world, 'marina', '#/menu?editor=activity/add&activityTypeId=kordex');
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), name);
  await user.click(screen.getByRole('tab', { name: 'Parâmetros' }));
  return user;
}
const made = () =>
  company().activities.filter(({ activity_type }) => activity_type.activity_type_id === 'kordex');

test('courses that the authoring tool publishes quickly make one activity, and other senders make none', async () => {
  await openTool('Feito em casa');
  say(published('Alheio'), { origin: 'https://example.org' });
  say(published('Alheio'), { source: window });
  say(published('Um'));
  say(published('Dois'));
  await waitFor(() => expect(window.location.hash).toContain('activity/edit'));
  expect(made()).toHaveLength(1);
  expect(folders().map(courseIn)).toEqual(['Um', 'Dois']);
  expect(made()[0]).toMatchObject({
    parameters: '42',
    file: expect.stringContaining(`${folders()[1]}/scormplayer.html`),
  });
});

test('Confirm waits for a course’s upload, and saves nothing if that fails', async () => {
  const user = await openTool('Feito em casa');
  world.sandbox.faults.add({ on: 'POST /api/*/filemanager', status: 500, delay: 200, times: 1 });
  say(published('Um'));
  await confirm(user);
  const again = await screen.findByRole('button', { name: 'Tentar de novo' });
  expect(made()).toEqual([]);

  world.sandbox.faults.add({ on: 'POST /api/*/filemanager', delay: 200, times: 1 });
  await user.click(again);
  await confirm(user);
  expect(made()).toEqual([]);
  await isClosed();
  expect(made().map(({ file }) => file)).toEqual([expect.stringContaining(folders()[0]!)]);
});

test('a course that is published before its activity has a name stays in the form', async () => {
  const user = await openTool(' ');
  say(published('Um'));
  const name = await screen.findByRole('textbox', { name: /^Nome/ });
  await waitFor(() => expect(document.activeElement).toBe(name));
  await user.type(name, 'Agora sim');
  await confirm(user);
  await isClosed();
  expect(made()).toMatchObject([{ parameters: '42', file: expect.stringContaining('scormplayer.html') }]);
});

test('an edited course keeps its package until another one replaces it, in a folder of its own', async () => {
  const course = company().activities.find(
    ({ activity_type }) => activity_type.activity_type_id === 'scorm',
  )!;
  const before = course.file;
  const user = openAdministration(world, 'marina', '#/menu');
  async function open() {
    window.location.hash = `#/menu?editor=activity/edit&activityId=${course.activity_id}&activityTypeId=scorm`;
    await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), '!');
  }
  await open();
  await confirm(user);
  await isClosed();
  expect(findActivity(company(), course.activity_id)).toMatchObject({ title: /!$/, file: before });
  expect(folders()).toEqual([]);

  await open();
  await user.click(await screen.findByRole('button', { name: /^Importar/ }));
  const choose = async (name: string, bytes: Uint8Array) =>
    user.upload(
      document.querySelector<HTMLInputElement>('input[type=file]')!,
      new File([bytes as BlobPart], name),
    );
  await choose('pasta.zip', zip([{ name: 'curso/imsmanifest.xml', bytes: Buffer.from('') }]));
  await screen.findByText(/não é um pacote SCORM/);
  expect(screen.queryByRole('button', { name: 'Enviar' })).toBeNull();
  await choose('curso.zip', world.sandbox.files.read('aurora/cursos/scorm-higiene/scormpackage.zip')!.bytes);
  await user.click(await screen.findByRole('button', { name: 'Enviar' }));
  await waitFor(() => expect(document.querySelector('.MediaLibrary')).toBeNull());
  await confirm(user);
  await isClosed();
  const [folder = ''] = folders();
  expect(courseIn(folder)).toBe('Mãos limpas, café bom');
  expect(findActivity(company(), course.activity_id)).toMatchObject({
    file: expect.stringMatching(new RegExp(`${folder}/scormplayer.html$`)),
    full_file_name: expect.stringMatching(new RegExp(`${folder}/scormpackage/curso_\\d+.zip$`)),
  });
});
