/*
 * Drives the classic and the V2 track editors as an administrator would, against a sandbox world.
 * Each test starts its own world, opens an editor by its address, acts through roles and labels,
 * and closes the world at the end. Where a test uses findTrack, the record is the sandbox's live
 * object: the test changes it to set the scene and reads it to see what a save has stored.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { zip } from '../../../sandbox/kit/zip';
import { findTrack } from '../../../sandbox/world/tracks';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

test('the classic editor gives a track the chosen certificate, and removes it again', async () => {
  const world = await startWorld();
  const { record } = findTrack(world.sandbox.world.instances[0]!, '20103');
  // Most tracks have a certificate that is switched off.
  Object.assign(record, { certificate_id: 1, enable_track_certificate: false });
  const address = '#/menu?editor=track/edit&competitionId=201&trackId=20103';
  const user = openAdministration(world, 'marina', address);
  // Runs one round of choosing, saving and closing. The expected starting value is worked out from
  // the record at call time, so the helper serves both rounds. '0' stands for no certificate, even
  // while certificate_id is 1, as long as the switch is off.
  const choose = async (certificate: string) => {
    const select = await screen.findByRole('combobox', { name: /^Certificado/ });
    // The options may arrive later than the select itself, and selectOptions throws on an option
    // that isn't there yet.
    await within(select).findByRole('option', { name: 'Certificado Padrão Trilha' });
    expect(select).toHaveProperty('value', record.enable_track_certificate ? '1' : '0');
    await user.selectOptions(select, certificate);
    await user.click(screen.getByTestId('Modal__BtnConfirm'));
    // The hash goes back to the plain menu when the editor closes after the save, so the record
    // can be checked from then on.
    await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  };

  await choose('1');
  expect(record).toMatchObject({ certificate_id: 1, enable_track_certificate: true });
  // Opens the editor again on the record that the first round saved, which must now show the
  // certificate as chosen.
  window.location.hash = address;
  await choose('0');
  expect(record).toMatchObject({ certificate_id: null, enable_track_certificate: false });
  world.close();
});

test('an uploaded page for a track can be removed before the save', async () => {
  const world = await startWorld();
  const { record } = findTrack(world.sandbox.world.instances[0]!, '21501');
  // Keeps the values from before the upload, to compare them with the record after the save.
  const { file, json_data } = record;
  const user = openAdministration(
    world,
    'marina',
    '#/menu?editor=track/edit&competitionId=215&trackId=21501',
  );
  // The file holds just the letter x and is no real zip archive. The form must still take it, or
  // the button to remove it would never appear.
  await user.upload(await screen.findByLabelText('importar'), new File(['x'], 'errado.zip'));
  await user.click(await screen.findByRole('button', { name: 'Remover' }));
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  expect(record).toMatchObject({ file, json_data });
  world.close();
});

test('a copied track keeps its own page after a save, whatever people try next', async () => {
  const world = await startWorld();
  const { record } = findTrack(world.sandbox.world.instances[0]!, '21502');
  // A copy shows the page of its original, which leads to another track.
  record.file = '{origin}/files/aurora/trilhas/trilha21501/index.html';
  // The links of the copy lead to track 21501 too, so the upload has to replace both the page and
  // its links.
  expect(record.json_data).toContain('21501');
  const address = '#/menu?editor=trackV2/edit&competitionId=215&trackId=21502';
  const user = openAdministration(world, 'marina', address);
  const save = () => user.click(screen.getByTestId('Modal__BtnConfirm'));
  const choose = async (file: File) => user.upload(await screen.findByLabelText('importar'), file);

  await user.click(await screen.findByRole('tab', { name: 'Aparência' }));
  // This page has no links, which is why json_data is expected to be null at the end.
  await choose(
    new File([zip([{ name: 'index.html', bytes: Buffer.from('<p>') }]) as BlobPart], 'trilha.zip'),
  );
  await save();
  await waitFor(() => expect(record.file).toContain('trilha21502'));
  const { file } = record;
  // This editor stays open after the save. When the remove button has gone, the form has let go of
  // the uploaded archive, and the next steps start from the saved state.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Remover' })).toBeNull());

  const type = screen.getByRole('combobox', { name: /^Tipo/ });
  await user.selectOptions(type, 'gallery');
  await user.selectOptions(type, 'customhtml');
  await choose(new File(['x'], 'errado.zip'));
  // Removing the wrong upload puts the stored links back. They have to be those of the page saved
  // a moment ago, not those the editor was opened with.
  await user.click(await screen.findByRole('button', { name: 'Remover' }));
  // Gives the second save a visible effect to wait for, since file and json_data should stay as
  // they are.
  await user.click(screen.getByRole('switch', { name: /voltar/i }));
  await save();
  await waitFor(() => expect(record.allow_back_button).toBe(true));
  expect(record).toMatchObject({ file, json_data: null });
  world.close();
});

test('chosen tracks stay chosen while a filter hides them', async () => {
  const world = await startWorld();
  const user = openAdministration(world, 'marina', '#/menu?editor=trackV2/all&competitionId=201');
  await user.click(await screen.findByRole('button', { name: /existente/i }));
  const dialog = within(await screen.findByRole('dialog', { name: 'Adicionar trilhas existentes' }));
  await user.click((await dialog.findAllByRole('checkbox'))[1]!);
  const templates = dialog.getByRole('switch', { name: 'Exibir apenas trilhas template' });
  await user.click(templates);
  // getByRole throws if nothing matches, so this line is itself a check: the count must stay 1
  // with the filter on, and again with it off below.
  dialog.getByRole('button', { name: 'Adicionar trilhas (1)' });
  await user.click(templates);
  dialog.getByRole('button', { name: 'Adicionar trilhas (1)' });
  world.close();
});

test('a track that becomes a gallery shows the modules’ names, though it hid them as a list', async () => {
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

test('a track keeps its picture if another administrator has given it a page of its own meanwhile', async () => {
  const world = await startWorld();
  const { record } = findTrack(world.sandbox.world.instances[0]!, '20103');
  const address = '#/menu?editor=trackV2/edit&competitionId=201&trackId=20103';
  const user = openAdministration(world, 'marina', address);
  await user.click(await screen.findByRole('tab', { name: 'Aparência' }));
  await user.selectOptions(await screen.findByRole('combobox', { name: /^Tipo/ }), 'gallery');
  // Changes the record behind the open form, as a save by someone else would, so that the next
  // save meets a conflict.
  Object.assign(record, { type_id: 'customhtml', file: 'trilhas/20103/index.html' });
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await user.click(await screen.findByRole('button', { name: 'Manter a minha' }));
  await waitFor(() => expect(record.type_id).toBe('gallery'));
  // Keeping one's own version has to win for file as well as for type_id, or the gallery would
  // have the other person's page where its picture belongs.
  expect(record.file).not.toContain('index.html');
  world.close();
});
