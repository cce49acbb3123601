/*
 * Tests the theme screens through the rendered administration, against a sandbox world that starts
 * anew for each test. The tests act as a user would, then compare the screen with what the sandbox
 * has stored. They cover names and repeated saves, the size limit of archives, and access through
 * the menu.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { zip } from '../../../sandbox/kit/zip';
import { changeSetting } from '../../../sandbox/world/settings';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

type User = ReturnType<typeof openAdministration>;

const aurora = () => world.sandbox.world.instances[0]!;
/**
 * Reads the sandbox's own records, not the screen. As a function it gives the current ids on each
 * attempt of `waitFor`.
 */
const own = () => aurora().themes?.map(({ theme_id }) => theme_id);
const confirm = (user: User) => user.click(screen.getByTestId('Modal__BtnConfirm'));
/**
 * Builds a real zip with a single style sheet, whose text can be read back after the upload.
 */
const archive = (name: string, text = ':root {}') =>
  new File([zip([{ name: 'theme-vyx.css', bytes: Buffer.from(text) }]) as BlobPart], name, {
    type: 'application/zip',
  });
const choose = (user: User, file: File) =>
  user.upload(document.querySelector<HTMLInputElement>('input[type=file]')!, file);

test('a theme is stored once under an id made from its name, though the first response is lost', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=theme/add');
  const name = await screen.findByRole('textbox', { name: /^Nome/ });
  await user.click(name);
  // 'Vazio' gets the id of an existing theme, although `own()` doesn't list it. '..' keeps only
  // its dots and '夏' leaves an empty id, so both fail for lack of letters or digits.
  for (const [taken, fault] of [
    ['Vazio', /Já existe um tema/],
    ['..', /letras ou números/],
    ['夏', /letras ou números/],
  ] as const) {
    await user.clear(name);
    await user.type(name, taken);
    await confirm(user);
    await screen.findByText(fault);
  }
  await user.clear(name);
  await user.type(name, 'Ação & Cia');
  await confirm(user);
  // The name is valid now, but without an archive nothing may be stored.
  expect(own()).toEqual(['mata', 'argila']);

  await choose(user, archive('colheita-de-maio.zip'));
  await screen.findByText(/^colheita-d\.\.\. \(1 kB\)/);
  // 'Ação & Cia' becomes 'acao-and-cia': accents go, '&' turns into 'and', and spaces into
  // hyphens. The theme gets stored, but the form doesn't receive the response.
  world.sandbox.faults.add({ on: 'POST /api/*/themes/acao-and-cia', lose: true });
  await confirm(user);
  await waitFor(() => expect(own()).toEqual(['mata', 'argila', 'acao-and-cia']));
  await waitFor(() => expect(world.store.getState().ui.isSubmitting).toBe(false));
  // If the editor is still open after the lost response, confirming again posts to the same id,
  // which must replace the theme and not add a second one.
  if (screen.queryByTestId('Modal__BtnConfirm')) await confirm(user);
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  expect(own()).toEqual(['mata', 'argila', 'acao-and-cia']);
  const { files } = world.sandbox;
  const sheet = files.read('_system/themes/acao-and-cia/theme-vyx.css');
  expect(new TextDecoder().decode(sheet?.bytes)).toBe(':root {}');
});

test('a theme’s archive that is too large is refused, and the one chosen before stays', async () => {
  changeSetting(aurora().settings, 'maximum_file_size', { enabled: true, value: '1' });
  const user = openAdministration(world, 'marina', '#/menu?editor=theme/edit&themeId=mata');
  await screen.findByDisplayValue('Mata');
  // 0.99 MB is below the limit of 1 and is accepted. The next file is exactly 1 MB and is refused,
  // because the size must be smaller than the limit.
  await choose(user, new File([new Uint8Array(0.99 * 1024 * 1024)], 'fits.zip'));
  await choose(user, new File([new Uint8Array(1024 * 1024)], 'large.zip'));
  const alert = await screen.findByRole('alertdialog');
  expect(alert.textContent).toContain('ultrapassa 1 MB');
  await user.click(within(alert).getByRole('button'));
  expect(screen.getByText(/^fits\.zip \(/)).toBeTruthy();
  const described = document.querySelector('input[type=file]')?.getAttribute('aria-describedby');
  // The lookup uses the whole attribute as one id, so it also checks that the file's name is the
  // input's only description.
  expect(document.getElementById(described!)?.textContent).toBe('fits.zip');
});

test('an administrator who only has the right to themes finds them in the menu', async () => {
  const user = openAdministration(world, 'rita', '#/menu?editor=otherconfigs/all');
  await user.click(await screen.findByRole('button', { name: 'Temas' }));
  await screen.findByRole('row', { name: /Argila/ });
});
