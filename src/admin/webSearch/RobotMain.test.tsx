/*
 * Runs one search in a rendered `RobotMain`, then switches tabs while further searches would fail.
 * So the later tabs can only show texts that came with the first answer. It also checks that a
 * question listed in `chosen` disappears from its tab.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Provider } from 'react-redux';
import { MemoryRouter } from 'react-router';
import { expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { RobotMain } from './RobotMain';

test('one search fills all tabs with texts, and a chosen question isn’t offered again', async () => {
  const world = await startWorld();
  world.signIn('aurora', 'marina');
  const choose = vi.fn();
  const draw = (chosen: string[]) => (
    <Provider store={world.store}>
      <MemoryRouter>
        <RobotMain chosen={chosen} onChoose={choose} />
      </MemoryRouter>
    </Provider>
  );
  const user = userEvent.setup();
  const { rerender } = render(draw([]));
  await user.type(await screen.findByRole('searchbox', { name: 'Faça qualquer pergunta:' }), 'loja{Enter}');
  await screen.findByText(/^Atender é entender/);
  // Added only after the first answer has arrived, because that search uses the same route and
  // would fail as well.
  world.sandbox.faults.add({ on: 'POST /api/*/robot/ai', status: 500, times: 9 });

  await user.click(screen.getByRole('button', { name: 'perguntas relacionadas' }));
  const question = 'O que faz um cliente voltar?';
  await user.click(screen.getByRole('button', { name: `escolher esse ${question}` }));
  expect(choose).toHaveBeenCalledWith('question', question);
  // The mock doesn't change `chosen`, so the test plays the parent's part and passes the question
  // back in itself.
  rerender(draw([question]));
  expect(screen.queryByText(question)).toBeNull();
  // `getByRole` throws if nothing matches, so this line is a check without `expect`.
  screen.getByRole('button', { name: 'escolher esse Como atender quem está com pressa?' });

  await user.click(screen.getByRole('button', { name: 'leitura' }));
  screen.getByRole('button', { name: 'escolher esse O primeiro minuto na loja' });
  world.close();
});
