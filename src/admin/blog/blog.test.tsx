/*
 * Tests how a category's names change in several languages, and then a whole edit of a post
 * through the rendered administration. The first part calls renameIn alone. The second works
 * against a simulated service with a fresh world: it deletes the post's category, lets one save
 * fail and checks that the text survives until the next save succeeds.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';
import { renameIn } from './blogCategories';

/**
 * Pairs the texts with languages by position: names('Agenda', 'Calendar') gives Agenda for pt-BR
 * and Calendar for en-US, and no entry for es-ES.
 */
const names = (...texts: string[]) =>
  (['pt-BR', 'en-US', 'es-ES'] as const).slice(0, texts.length).map((language_id, place) => ({
    language_id,
    text: texts[place] ?? '',
  }));

test.each([
  [
    'leaves other words alone',
    names('Agenda', 'Calendar', 'Agenda'),
    names('Eventos', 'Calendar', 'Eventos'),
  ],
  ['adds the name that was missing', [], names('Eventos')],
])('a new name for a category %s', (_, before, after) => {
  // In the first case the Spanish name equals the old Portuguese one, so both become Eventos,
  // while Calendar differs and stays.
  const renamed = renameIn(before, 'pt-BR', 'Eventos');
  // The length rules out extra entries, and arrayContaining ignores their order; together they
  // compare the names as a set.
  expect(renamed).toHaveLength(after.length);
  expect(renamed).toEqual(expect.arrayContaining(after));
});

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const blog = () => world.sandbox.world.instances[0]!.blog;

test('a post stays in its editor until it is saved, and asks for a category that still exists', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=blog/edit&competitionId=201&postId=75');
  const title = await screen.findByRole('textbox', { name: /^Título/ });
  await user.click(title);
  await user.clear(title);
  await user.type(title, 'Leite cremoso');
  const confirm = () => user.click(screen.getByTestId('Modal__BtnConfirm'));

  await user.click(screen.getByRole('button', { name: 'Gerenciar Categoria' }));
  const dialog = await screen.findByRole('dialog', { name: 'Gerenciar Categoria' });
  await user.type(within(dialog).getByRole('textbox'), 'Receitas{Enter}');
  await within(dialog).findByText('Receitas');
  // The first question is declined and later ones are accepted, so Boas práticas stays and Preparo
  // is deleted.
  const ask = vi.spyOn(window, 'confirm').mockReturnValueOnce(false).mockReturnValue(true);
  await user.click(within(dialog).getByRole('button', { name: 'Excluir Boas práticas' }));
  expect(ask.mock.lastCall?.[0]).toContain('Canal de boas práticas');
  await user.click(within(dialog).getByRole('button', { name: 'Excluir Preparo' }));
  expect(ask.mock.lastCall?.[0]).not.toContain('Canal de boas práticas');
  await waitFor(() => expect(within(dialog).queryByText('Preparo')).toBeNull());
  await user.click(within(dialog).getByRole('button', { name: 'Fechar' }));
  // The deleted category was the post's own, so saving must now ask for another one.
  await confirm();
  await screen.findByText('Campo obrigatório');
  await user.selectOptions(screen.getByRole('combobox', { name: /^Categoria/ }), 'Receitas');

  // Makes one save fail; the same save succeeds further down without the fault being removed.
  world.sandbox.faults.add({ on: 'PUT /api/*/blog/posts', status: 500 });
  await confirm();
  await screen.findByText(/não foi possível|erro/i);
  // Waits until the failed attempt has ended before confirming again.
  await waitFor(() => expect(document.querySelector('.Spinner')).toBeNull());
  expect(title).toHaveProperty('value', 'Leite cremoso');
  await confirm();
  await waitFor(() => expect(window.location.hash).toBe('#/menu'));
  // The category added in the dialog is the last one stored, so the post must carry its id.
  expect(blog().posts.find(({ post_id }) => post_id === 75)).toMatchObject({
    title: 'Leite cremoso',
    category_id: blog().categories.at(-1)?.id,
  });
});
