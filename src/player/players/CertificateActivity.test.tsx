/*
 * Plays a certificate activity in a simulated world, once on a desktop and once as a phone. The
 * first test covers recovery from failed requests and completion by printing, the second
 * completion by closing the menu. Each test gets a fresh world, which is closed afterwards.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { playRound } from '../../../tests/playRound';
import { startWorld } from '../../../tests/world';

const ROUND = 2010307;

let world: Awaited<ReturnType<typeof startWorld>>;
/**
 * Stands in for window.open so that no window is opened and the printed address can be read from
 * the recorded calls.
 */
const openWindow = vi.spyOn(window, 'open').mockReturnValue(null);
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

test('one certificate is issued though the list fails twice, and printing it completes the activity', async () => {
  // A function, because the list is read at different moments and must reflect the world at each
  // of them.
  const issued = () => world.sandbox.world.instances[0]!.issued_certificates;
  // Two failures use up the first load and the first retry, so the second retry is the one that
  // succeeds. No certificate may be issued before the list of existing ones could be read.
  world.sandbox.faults.add({ on: 'GET /api/*/certificates/user/*', status: 500, times: 2 });
  const { user } = await playRound(world, ROUND);
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  expect(issued()).toHaveLength(0);
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  await screen.findByRole('article');
  expect(issued()).toMatchObject([{ user_id: 101, round_id: ROUND }]);

  await user.click(screen.getByTestId('Activity__Confirm'));
  expect(openWindow.mock.calls[0]?.[0]).toMatch(/#\/certificates\/[\w-]+\?print=true$/);
  await screen.findByText('Módulo concluído!');
});

test('on a phone, the activity is complete once the menu for the certificate is closed', async () => {
  // The Android user agent makes the player take its device path, where the print button opens a
  // menu instead of a window.
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  const { user } = await playRound(world, ROUND);
  await user.click(await screen.findByRole('button', { name: 'Imprimir' }));
  const menu = await screen.findByRole('dialog', { name: 'Certificado' });
  expect(menu.textContent).toContain('Baixar Certificado');
  expect(menu.textContent).not.toContain('Compartilhar Certificado');
  // Escape closes the menu without choosing anything, and that alone must complete the activity.
  await user.keyboard('{Escape}');
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Certificado' })).toBeNull());
  await screen.findByText('Módulo concluído!');
});
