import { screen, within } from '@testing-library/react';
import { afterEach, beforeEach, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

test('the file manager shows a new file in its folder, and takes the next one', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=otherconfigs/all');
  await user.click(await screen.findByRole('button', { name: 'Gerenciador de arquivos' }));
  const library = within(await screen.findByRole('dialog', { name: 'Gerenciador de arquivos' }));
  await user.click(await library.findByRole('button', { name: 'custom' }));

  for (const name of ['Receita', 'Tabela']) {
    await user.click(await library.findByRole('tab', { name: 'Importar' }));
    const file = new File([name], `${name}.pdf`, { type: 'application/pdf' });
    await user.upload(document.querySelector<HTMLInputElement>('input[type=file]')!, file);
    await user.click(await library.findByRole('button', { name: 'Enviar' }));
    await library.findByText(new RegExp(`^${name}_\\d+\\.pdf$`));
  }
});
