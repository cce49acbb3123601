// @vitest-environment node
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { zip } from './kit/zip';

/** A page whose script runs if the file store serves it as an SVG picture. */
const PAGE = '<svg xmlns="http://www.w3.org/2000/svg"><script>alert(1)</script></svg>';

/**
 * Signs one person in to a new sandbox. Both helpers use folder x of the aurora store, so a test
 * passes bare file names.
 */
function storeAs(login: string) {
  const sandbox = createSandbox();
  const { access_token } = sandbox.signIn('aurora', login);
  const upload = async (filename: string, content: string | Uint8Array, unzip = false) => {
    const body = new FormData();
    body.set('file', new Blob([content as BlobPart]), filename);
    body.set('filename', filename);
    body.set('unzip', String(unzip));
    const headers = { authorization: `Bearer ${access_token}` };
    const { status } = await sandbox.app.request('/api/aurora/filemanager?path=x', {
      method: 'POST',
      body,
      headers,
    });
    expect(status).toBe(201);
  };
  // Gives the content type of a file served with status 200, and otherwise the status number, so
  // one expected value can be a type or a refusal.
  const typeOf = async (filename: string, headers = {}) => {
    const answer = await sandbox.app.request(`/files/aurora/x/${filename}`, { headers });
    return answer.status === 200 ? answer.headers.get('content-type') : answer.status;
  };
  return { upload, typeOf };
}

const DOWNLOAD = 'application/octet-stream';
const DRAWING = 'image/svg+xml';

// All four names get the same bytes, so the types a learner gets follow the extension, while an
// editor's files count as drawings even when named a.png. The last column is the answer for a
// script unpacked from an archive: 403 is what the store sends for a file it does not hold.
test.each([
  ['a learner', 'ana', [DOWNLOAD, DOWNLOAD, 'image/png', 'application/pdf'], 403],
  ['an editor', 'marina', [DRAWING, DRAWING, DRAWING, DRAWING], 'text/javascript; charset=utf-8'],
])(
  'the file store gives files of %s their types, so that only an editor’s pages run',
  async (_, login, types, typeOfPacked) => {
    const { upload, typeOf } = storeAs(login);
    const names = ['a.html', 'a.svg', 'a.png', 'a.PDF'];
    for (const name of names) await upload(name, PAGE);
    expect(await Promise.all(names.map((name) => typeOf(name)))).toEqual(types);
    await upload('b.zip', zip([{ name: 'b.js', bytes: Buffer.from('') }]), true);
    expect(await typeOf('b.zip')).toBe('application/zip');
    expect(await typeOf('b.js')).toBe(typeOfPacked);
  },
);

// The script belongs to an editor, whose scripts are otherwise served, so the request header alone
// causes the refusal.
test('the file store refuses scripts for service workers', async () => {
  const { upload, typeOf } = storeAs('marina');
  await upload('worker.js', '');
  expect(await typeOf('worker.js', { 'service-worker': 'script' })).toBe(403);
});
