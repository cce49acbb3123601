// @vitest-environment node
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { createClient } from './testClient';

/**
 * Three posts that differ in one respect each: 71 takes comments, 73 refuses them with 403, and 74
 * answers 404, as if it didn't exist for Davi.
 */
const HARVEST = '/api/aurora/blog/posts/71/comments';
const CLOSED = '/api/aurora/blog/posts/73/comments';
const OTHER_ENVIRONMENT = '/api/aurora/blog/posts/74/comments';

test('people comment under their own name, only on open posts, and delete only their own comments', async () => {
  const sandbox = createSandbox();
  const client = createClient(sandbox);
  const as = (login: string) => {
    const { access_token } = sandbox.signIn('aurora', login);
    return async (method: string, path: string, body?: object) =>
      (await client.send(method, path, body, access_token)).status;
  };
  const [davi, ana, marina] = [as('davi'), as('ana'), as('marina')];
  const comment = { user_id: 101, comment: 'Chegou bem.' };
  expect(await davi('POST', HARVEST, comment)).toBe(201);
  const { comments } = sandbox.world.instances[0]!.blog;
  // Reads the newest comment from the end of the list. The body claimed user 101, but the stored
  // comment carries 103, so the author comes from the token and not from the body.
  const { id, user_id } = comments.at(-1)!;
  expect(user_id).toBe(103);

  expect(await davi('POST', HARVEST, { comment: ' ' })).toBe(400);
  expect(await davi('POST', CLOSED, comment)).toBe(403);
  expect(await davi('POST', OTHER_ENVIRONMENT, comment)).toBe(404);
  expect(await ana('DELETE', `${HARVEST}/${id}`)).toBe(403);
  expect(await marina('DELETE', `${HARVEST}/${id}`)).toBe(204);
  // Marina's deletion just before has removed comment `id`, so this reply names a parent that is
  // gone and gets 400.
  expect(await ana('POST', HARVEST, { comment: 'Para quem?', parent_id: id })).toBe(400);
});
