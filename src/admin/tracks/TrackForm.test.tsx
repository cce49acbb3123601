import { screen, waitFor, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { findTrack } from '../../../sandbox/world/tracks';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

test('a track gives the certificate that is chosen in the classic editor, and none once that is taken back', async () => {
  const world = await startWorld();
  const { record } = findTrack(world.sandbox.world.instances[0]!, '20103');
  // Most tracks have a certificate that is switched off.
  Object.assign(record, { certificate_id: 1, enable_track_certificate: false });
  const address = '#/menu?editor=track/edit&competitionId=201&trackId=20103';
  const user = openAdministration(world, 'marina', address);
  const choose = async (certificate: string) => {
    const select = await screen.findByRole('combobox', { name: /^Certificado/ });
    await within(select).findByRole('option', { name: 'Certificado Padrão Trilha' });
    expect(select).toHaveProperty('value', record.enable_track_certificate ? '1' : '0');
    await user.selectOptions(select, certificate);
    await user.click(screen.getByTestId('Modal__BtnConfirm'));
    await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  };

  await choose('1');
  expect(record).toMatchObject({ certificate_id: 1, enable_track_certificate: true });
  window.location.hash = address;
  await choose('0');
  expect(record).toMatchObject({ certificate_id: null, enable_track_certificate: false });
  world.close();
});

test('a package that was chosen by mistake can be taken back', async () => {
  const world = await startWorld();
  const { record } = findTrack(world.sandbox.world.instances[0]!, '21501');
  const { file, json_data } = record;
  const user = openAdministration(
    world,
    'marina',
    '#/menu?editor=track/edit&competitionId=215&trackId=21501',
  );
  await user.upload(await screen.findByLabelText('importar'), new File(['x'], 'errado.zip'));
  await user.click(await screen.findByRole('button', { name: 'Remover' }));
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  expect(record).toMatchObject({ file, json_data });
  world.close();
});

test('tracks stay chosen while a filter hides them', async () => {
  const world = await startWorld();
  const user = openAdministration(world, 'marina', '#/menu?editor=trackV2/all&competitionId=201');
  await user.click(await screen.findByRole('button', { name: /existente/i }));
  const dialog = within(await screen.findByRole('dialog', { name: 'Adicionar trilhas existentes' }));
  await user.click((await dialog.findAllByRole('checkbox'))[1]!);
  const templates = dialog.getByRole('switch', { name: 'Exibir apenas trilhas template' });
  await user.click(templates);
  dialog.getByRole('button', { name: 'Adicionar trilhas (1)' });
  await user.click(templates);
  dialog.getByRole('button', { name: 'Adicionar trilhas (1)' });
  world.close();
});

test('a list that becomes a gallery shows what it has hidden as a list', async () => {
  const world = await startWorld();
  const { record } = findTrack(world.sandbox.world.instances[0]!, '20103');
  Object.assign(record, { type_id: 'lista', show_mission_name: false });
  const address = '#/menu?editor=trackV2/edit&competitionId=201&trackId=20103';
  const user = openAdministration(world, 'marina', address);
  await user.click(await screen.findByRole('tab', { name: 'Aparência' }));
  await user.selectOptions(await screen.findByRole('combobox', { name: /^Tipo/ }), 'gallery');
  await screen.findByRole('switch', { name: 'Exibir nome do módulo', checked: true });
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(record).toMatchObject({ type_id: 'gallery', show_mission_name: true }));
  world.close();
});

test('a track whose type is kept gets no page that another administrator has made meanwhile as its picture', async () => {
  const world = await startWorld();
  const { record } = findTrack(world.sandbox.world.instances[0]!, '20103');
  const address = '#/menu?editor=trackV2/edit&competitionId=201&trackId=20103';
  const user = openAdministration(world, 'marina', address);
  await user.click(await screen.findByRole('tab', { name: 'Aparência' }));
  await user.selectOptions(await screen.findByRole('combobox', { name: /^Tipo/ }), 'gallery');
  Object.assign(record, { type_id: 'customhtml', file: 'trilhas/20103/index.html' });
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await user.click(await screen.findByRole('button', { name: 'Manter a minha' }));
  await waitFor(() => expect(record.type_id).toBe('gallery'));
  expect(record.file).not.toContain('index.html');
  world.close();
});
