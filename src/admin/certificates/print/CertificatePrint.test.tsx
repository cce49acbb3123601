/*
 * Checks that the question shown on leaving the print screen disappears by itself once the file is
 * saved.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

/**
 * Vitest moves vi.mock above the imports, so the function it uses must be created in vi.hoisted.
 */
const saved = vi.hoisted(() => vi.fn());
vi.mock('~/core/files/saveFile', () => ({ saveFile: saved }));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

test('leaving asks no question once the certificates are saved', async () => {
  const user = openAdministration(
    world,
    'camila',
    '#/menu?editor=certificate/print&competitionId=404&trackId=40401&search=adriana',
    'veloz',
  );
  // The delay of 1500 ms keeps the export unfinished while the address changes, so that the
  // question has a reason to appear.
  world.sandbox.faults.add({ on: 'POST /api/*/exportCertificateInBatch', delay: 1500 });
  await user.click((await screen.findAllByRole('button', { name: 'Imprimir todos' }))[0]!);
  await screen.findByRole('dialog', { name: 'Preparando certificados' });
  window.location.hash = '#/menu?editor=certificate/all';
  await screen.findByRole('alertdialog');
  await waitFor(() => expect(saved).toHaveBeenCalled());
  await waitFor(() => expect(screen.queryByRole('alertdialog')).toBeNull());
});
