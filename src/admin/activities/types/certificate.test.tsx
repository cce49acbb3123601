/*
 * Drives the certificate form in a simulated administration and checks what ends up in the
 * sandbox's data. The one test switches between an own certificate and a template, then picks two
 * templates in quick succession and saves while they are still loading. Each test gets a world of
 * its own, which is closed afterwards.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * A function, because `world` is assigned only in `beforeEach`; read at load time it would still
 * be undefined.
 */
const company = () => world.sandbox.world.instances[0]!;

test('a certificate’s template fills only its own fields, and another one replaces them', async () => {
  const [ofTracks, ofRounds, withBack] = company().certificates;
  const user = openAdministration(world, 'marina', '#/menu?editor=activity/add&activityTypeId=certificado');
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'Barista formado');
  await user.type(screen.getByRole('textbox', { name: /^Título/ }), 'Parabéns');
  // Finds the input again on each call, so `waitFor` sees the current value.
  const title = () => (screen.getByRole('textbox', { name: /^Título/ }) as HTMLInputElement).value;

  await user.click(screen.getByRole('radio', { name: 'Utilizar Template' }));
  const templates = await screen.findByRole('combobox', { name: /^Carregar template/ });
  // The options load later than the select itself, and choosing one that is not there yet would
  // fail.
  await waitFor(() => expect(templates.children.length).toBeGreaterThan(3));
  await user.selectOptions(templates, String(ofTracks!.certificate_id));
  await waitFor(() => expect(title()).toBe('Certificado'));
  await user.click(screen.getByRole('radio', { name: 'Criar Novo Certificado' }));
  expect(title()).toBe('Parabéns');

  await user.click(screen.getByRole('radio', { name: 'Utilizar Template' }));
  const again = await screen.findByRole('combobox', { name: /^Carregar template/ });
  await waitFor(() => expect(again.children.length).toBeGreaterThan(3));
  // The first choice answers after 400 ms and the second after 200 ms, so the outdated answer
  // arrives last. It must not overwrite the newer template.
  world.sandbox.faults.add({ on: `GET /api/*/certificates/${ofRounds!.certificate_id}`, delay: 400 });
  world.sandbox.faults.add({ on: `GET /api/*/certificates/${withBack!.certificate_id}`, delay: 200 });
  await user.selectOptions(again, String(ofRounds!.certificate_id));
  await user.selectOptions(again, String(withBack!.certificate_id));
  // The save waits until the chosen template has loaded.
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());
  // The new activity is the last one in the list.
  const { title: name, activity_certificate } = company().activities.at(-1)!;
  expect(name).toBe('Barista formado');
  expect(activity_certificate).toEqual([
    expect.objectContaining({
      certificate_id: withBack!.certificate_id,
      certificate_title: 'Certificado',
      image_background: withBack!.background_url,
      image_background_verse: withBack!.verse_background_url,
      enable_qrcode: false,
      qrcode_position_id: 2,
    }),
  ]);
});
