/*
 * Drives the SCORM screen as an administrator would, against a sandbox server, then unpacks the
 * saved archive and signs a learner in with its token.
 */
import { Blob } from 'node:buffer';
import { screen } from '@testing-library/react';
import { BlobReader, TextWriter, ZipReader } from '@zip.js/zip.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createClient } from '../../../sandbox/testClient';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';
import type { ScormIntegrationCredentials } from './credentials';

/**
 * Mock factories are moved above the imports, so the function they use must be hoisted too.
 */
const saveFile = vi.hoisted(() => vi.fn<(file: globalThis.Blob, name: string) => void>());
vi.mock('~/core/files/saveFile', () => ({ saveFile }));
// Gives each package file its own address as content, so nothing is fetched.
vi.mock('~/core/files/remoteFiles', () => ({ fetchBlob: async (address: string) => new Blob([address]) }));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  // Node's Blob replaces the test page's own, whose content can't be read.
  vi.stubGlobal('Blob', Blob);
  world = await startWorld();
});
afterEach(() => {
  // The stub is undone after each test, so the page's own Blob returns.
  vi.unstubAllGlobals();
  return world.close();
});

test('a SCORM package contains its token, and is created once though the response was lost', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=integrate/scorm');
  const button = () => screen.findByRole('button', { name: 'Baixar pacote' });
  expect((await button()).getAttribute('aria-disabled')).toBe('true');
  await user.click(await screen.findByRole('button', { name: 'Escolher grupos e trilhas' }));
  await user.click(await screen.findByRole('checkbox', { name: 'Cafeterias' }));
  await user.click(await screen.findByRole('spinbutton', { name: 'Entre colegas' }));

  // The fault applies once, so the first request ends as a connection failure and the retry gets
  // its answer.
  world.sandbox.faults.add({ on: 'PUT /api/*/integrations/scorm/*', lose: true, times: 1 });
  // The double click also checks that two quick presses don't create two clients.
  await user.dblClick(await button());
  await screen.findByText(/Sem conexão/);
  expect(saveFile).not.toHaveBeenCalled();
  await user.click(await button());
  await screen.findByText(/O pacote foi baixado.*Cafeterias/);

  const [archive, name] = saveFile.mock.lastCall!;
  expect(name).toBe('scorm-integracao-orvane-aurora.zip');
  const entries = await new ZipReader(new BlobReader(archive)).getEntries();
  // The 12 fixed files plus credentials.json make 13.
  expect(entries).toHaveLength(13);
  const last = entries.at(-1)!;
  // The credentials are appended after the fixed files, and method 0 means stored without
  // compression.
  expect(last).toMatchObject({ filename: 'credentials.json', compressionMethod: 0 });
  expect(entries.filter(({ bitFlag }) => bitFlag?.dataDescriptor)).toEqual([]);
  const text = 'getData' in last ? await last.getData!(new TextWriter()) : '';
  const { token, ...credentials } = JSON.parse(text) as ScormIntegrationCredentials;
  // The switch stays untouched, so openNewWindow is undefined and JSON.stringify leaves it out.
  expect(credentials).toEqual({
    customer_id: 'aurora',
    tracks: [{ trackId: 20204 }],
    ORVANE_API_URL: expect.stringMatching(/\/api\/$/),
    ORVANE_WEBAPP_URL: `${window.location.origin}/`,
  });
  const path = '/api/aurora/integrations/scorm/signIn';
  const learner = { token, student_id: 'marta', student_name: 'Marta' };
  expect((await createClient(world.sandbox).send('POST', path, learner)).status).toBe(200);
  // One client remains after the double click, the lost response and the retry.
  expect(world.sandbox.world.instances[0]?.connections?.apiClients).toHaveLength(1);
});
