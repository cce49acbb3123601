/*
 * Renders a result table inside a real store and router, and checks that boolean cells appear as
 * text.
 */
import { render, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { MemoryRouter } from 'react-router';
import { expect, test, vi } from 'vitest';
import { createAppStore } from '~/core/store/store';
import { EN_US } from '~/core/translation/languages';
import { speakBuiltIn } from '~/core/translation/translate';
import { ResultTable } from './ResultTable';

test('the values true and false are shown as words', async () => {
  const store = createAppStore();
  // The expected words depend on the language, so English must be set before the table is
  // rendered.
  store.dispatch(speakBuiltIn(EN_US));
  const rows = [
    { Login: 'ana', Active: true },
    { Login: 'davi', Active: false },
  ];
  render(
    <Provider store={store}>
      <MemoryRouter>
        <ResultTable rows={rows} onChangeColumns={vi.fn()} />
      </MemoryRouter>
    </Provider>,
  );
  // This is a function so that every retry of `waitFor` reads the cells anew.
  const cells = () => screen.getAllByTestId('__TableRow__Active').map((cell) => cell.textContent);
  await waitFor(() => expect(cells()).toEqual(['Yes', 'No']));
});
