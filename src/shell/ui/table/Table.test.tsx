/*
 * Drives the whole table as people do, with clicks and keys, and checks what the page shows and
 * what the callbacks receive. Each test draws a table in a fresh store and a router that starts at
 * `/home`, then reads it through small helpers for names, pages and boxes. The helpers query the
 * page again at each call, so they must be called after the step they check. Box 0 is the
 * header's, so the first row's box has index 1.
 */
import { render, screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Provider } from 'react-redux';
import { MemoryRouter, useLocation } from 'react-router';
import { describe, expect, it, vi } from 'vitest';
import { createAppStore } from '~/core/store/store';
import { PT_BR } from '~/core/translation/languages';
import { speakBuiltIn } from '~/core/translation/translate';
import { Table } from './Table';
import type { TableProps } from './types';

/**
 * `colapseParent` and `canBeSelected` steer the table itself; the other fields are ordinary data
 * for the columns.
 */
interface Person {
  id?: number;
  name: string;
  city?: string;
  status?: string | number;
  colapseParent?: { id: number };
  canBeSelected?: boolean;
}

/**
 * Writes the router's location into the page, because a `MemoryRouter` leaves the window's own
 * address alone.
 */
const Address = () => {
  const { pathname, search } = useLocation();
  return <output data-testid="address">{pathname + search}</output>;
};

/**
 * Returns `redraw`, which renders the same table with other props and keeps its state. Each
 * `redraw` starts from the first props again, so changes from an earlier one are lost unless they
 * are repeated.
 */
function draw(props: Partial<TableProps<Person>>) {
  const store = createAppStore();
  // Fixes the language, because the tests look for Portuguese texts such as "Filtrar..." and for a
  // decimal comma.
  store.dispatch(speakBuiltIn(PT_BR));
  const table = (more: Partial<TableProps<Person>> = {}) => (
    <Provider store={store}>
      <MemoryRouter initialEntries={['/home']}>
        <Table
          data={[]}
          columns={{ name: { label: 'Name' }, city: { label: 'City' } }}
          {...props}
          {...more}
        />
        <Address />
      </MemoryRouter>
    </Provider>
  );
  const { rerender } = render(table());
  return { user: userEvent.setup(), redraw: (more: Partial<TableProps<Person>>) => rerender(table(more)) };
}

/**
 * Every ninth person lives in Natal, from index 0: among 25 people these are 0, 9 and 18.
 */
const people = (count: number): Person[] =>
  Array.from({ length: count }, (_, index) => ({
    name: `Person ${index}`,
    city: index % 9 ? 'Recife' : 'Natal',
  }));

const names = () =>
  screen.getAllByTestId('__TableRow__name').map((cell) => cell.textContent?.replace('Person ', ''));
/**
 * Drops the first and last button of the group, and keeps the page numbers between them.
 */
const pages = () =>
  within(screen.getByRole('group'))
    .getAllByRole('button')
    .map((button) => button.textContent)
    .slice(1, -1);
const page = (number: number) => screen.getByRole('button', { name: String(number) });
const boxes = () => screen.getAllByRole<HTMLInputElement>('checkbox');

describe('a table', () => {
  it('shows the first page of the filtered rows', async () => {
    const { user } = draw({ data: people(25), pageCount: 10, allowFilter: true });
    await user.click(page(3));
    // 25 rows in pages of 10 leave 5 for the third page.
    expect(names()).toHaveLength(5);

    const city = screen.getByRole('columnheader', { name: /City/ });
    await user.click(within(city).getByRole('button'));
    await user.type(await within(city).findByPlaceholderText('Filtrar...'), 'natal');
    // The filter searches all 25 rows, not just the third page, and goes back to page 1. Its three
    // matches fit on a single page.
    expect(names()).toEqual(['0', '9', '18']);
    expect(pages()).toEqual(['1']);
  });

  it('selects rows without a key by their place in the whole list', async () => {
    const onSelectedChange = vi.fn();
    const { user } = draw({ data: people(4), pageCount: 2, hasCheckbox: true, onSelectedChange });
    await user.click(boxes()[1]!);
    await user.click(page(2));
    // Page 2 starts with Person 2. If rows were numbered anew on each page, it would share key 0
    // with the selected Person 0 and appear ticked.
    expect(boxes().map((box) => box.checked)).toEqual([false, false, false]);

    await user.click(boxes()[1]!);
    // The selection spans both pages, and each reported row carries its key, here its index in
    // `data`.
    expect(onSelectedChange.mock.lastCall?.[0]).toMatchObject([
      { name: 'Person 0', key: 0 },
      { name: 'Person 2', key: 2 },
    ]);
    // A second click on the same box takes out Person 2 and leaves Person 0, which is on the other
    // page.
    await user.click(boxes()[1]!);
    expect(onSelectedChange.mock.lastCall?.[0]).toHaveLength(1);
  });

  it('selects every page from its header, but no row without a box, and says so', async () => {
    const onSelectedChange = vi.fn();
    const closed = { name: 'Closed', canBeSelected: false };
    const data = [...people(4), closed];
    const { user } = draw({ data, pageCount: 2, hasCheckbox: true, onSelectedChange });
    await user.click(boxes()[0]!);
    // The page shows two rows, but the header's box takes the four selectable ones of all pages
    // and skips the closed one.
    expect(onSelectedChange.mock.lastCall?.[0]).toHaveLength(4);
    await user.click(boxes()[1]!);
    // Three of four selectable rows remain, so the header's box is neither ticked nor empty.
    expect([boxes()[0]?.checked, boxes()[0]?.indeterminate]).toEqual([false, true]);
  });

  it('selects all rows that the filter shows, and no hidden ones', async () => {
    const onSelectedChange = vi.fn();
    const { user } = draw({ data: people(4), allowFilter: true, hasCheckbox: true, onSelectedChange });
    // Selects Person 1, who lives in Recife and is hidden by the filter that follows.
    await user.click(boxes()[2]!);
    const city = screen.getByRole('columnheader', { name: /City/ });
    await user.click(within(city).getByRole('button'));
    await user.type(await within(city).findByPlaceholderText('Filtrar...'), 'natal');

    const selected = () => onSelectedChange.mock.lastCall?.[0].map(({ name }: Person) => name);
    await user.click(boxes()[0]!);
    // Person 0 is the only match. It joins the hidden Person 1 instead of replacing it.
    expect(selected()).toEqual(['Person 1', 'Person 0']);
    await user.click(boxes()[0]!);
    // Clearing from the header also touches the listed rows only, so Person 1 survives.
    expect(selected()).toEqual(['Person 1']);
  });

  it('takes over a selection that loads late, and no second one', () => {
    const data = people(3);
    const { redraw } = draw({ data, hasCheckbox: true });
    const isChecked = () => boxes().map((box) => box.checked);
    // The first drawing had no `rowsChecked`, as when the owner is still loading it. Key 1 is the
    // second row, so box 2 gets ticked.
    redraw({ rowsChecked: [{ ...data[1]!, key: 1 }] });
    expect(isChecked()).toEqual([false, false, true, false]);
    redraw({ rowsChecked: [{ ...data[0]!, key: 0 }] });
    // A different selection is ignored once one has been taken over, or it would undo what people
    // ticked since.
    expect(isChecked()).toEqual([false, false, true, false]);
  });

  it('sorts by a press on a title, then the other way round, then not at all', async () => {
    const data = [{ name: 'B' }, { name: 'C' }, { name: 'A' }];
    const onSort = vi.fn();
    const { user } = draw({ data, allowSort: true, onSort });
    const seen = [];
    for (const _ of [1, 2, 3]) {
      screen.getByRole('button', { name: 'Name' }).focus();
      await user.keyboard('{Enter}');
      seen.push(names().join(''));
    }
    // Ascending, descending, then the order of `data` again.
    expect(seen).toEqual(['ABC', 'CBA', 'BCA']);
    expect(onSort).toHaveBeenCalledTimes(3);
    // The second press passes the rows in their new, descending order, not in the one shown before
    // it.
    expect(onSort.mock.calls[1]?.[0]).toEqual([{ name: 'C' }, { name: 'B' }, { name: 'A' }]);
  });

  it('shows a child row while its parent is selected', async () => {
    const data = [
      { id: 7, name: 'Parent' },
      { id: 8, name: 'Child', colapseParent: { id: 7 } },
    ];
    // `keyField` makes the parent's key 7, the value that the child's `colapseParent.id` is
    // compared with.
    const { user } = draw({ data, keyField: 'id', hasCheckbox: true });
    expect(names()).toEqual(['Parent']);
    await user.click(boxes()[1]!);
    expect(names()).toEqual(['Parent', 'Child']);
  });

  it('selects a row by a click on its text if the row opens nothing', async () => {
    const data = [{ name: 'Ana' }, { name: 'Bia', canBeSelected: false }];
    const { user, redraw } = draw({ data, hasCheckbox: true });
    await user.click(screen.getByText('Ana'));
    await user.click(screen.getByText('Bia'));
    // There are only two boxes, the header's and Ana's, since Bia can't be selected. Ana alone
    // therefore counts as all rows.
    expect(boxes().map((box) => box.checked)).toEqual([true, true]);
    await user.click(screen.getByText('Ana'));
    expect(boxes()[1]?.checked).toBe(false);
    redraw({ hasCheckbox: false, hasRadio: true });
    await user.click(screen.getByText('Ana'));
    expect(screen.getAllByRole<HTMLInputElement>('radio')[0]?.checked).toBe(true);
  });

  it('opens the editor of a row, but not by a click on one of its controls', async () => {
    const { user } = draw({
      data: [{ id: 7, name: 'Ana' }],
      hasEditButton: true,
      hasCheckbox: true,
      editCmd: 'user/edit',
      editParams: { userId: 'id', tab: '2', origin: 'list' },
    });
    // Ticking the box must not count as a click on the row, so the address stays as it was.
    await user.click(boxes()[1]!);
    expect(screen.getByTestId('address').textContent).toBe('/home');
    await user.click(screen.getAllByText('Ana')[0]!);
    // `userId` names the field `id` and becomes 7. The row has no fields called "2" or "list", so
    // these two are passed on as they are.
    expect(screen.getByTestId('address').textContent).toBe(
      '/home?editor=user/edit&userId=7&tab=2&origin=list',
    );
    // Keeps the address from before the click, without the editor's parameters.
    expect(localStorage.getItem('redirectTo')).toBe('/home');
  });

  it('blocks or hides an action by a field of its row', async () => {
    const genericAction = vi.fn();
    const { user } = draw({
      data: [
        { name: 'Ana', status: 'Inativo' },
        { name: 'Bia', status: 'Ativo' },
        { name: 'Caio', status: 0 },
      ],
      columns: {
        name: {
          iconType: 'copy',
          tooltipOn: 'Copy',
          tooltipOff: 'Not now',
          disableDependence: 'status',
          visibilityDependence: [{ status: { equal: 'Caio' } }],
        },
      },
      genericAction,
    });
    // Ana's status blocks her button, which then bears the text of `tooltipOff` and calls nothing.
    await user.click(screen.getByRole('button', { name: /^Not now/ }));
    expect(genericAction).not.toHaveBeenCalled();
    // A double click must run the action once, not twice.
    await user.dblClick(screen.getByRole('button', { name: 'Copy Bia' }));
    expect(genericAction).toHaveBeenCalledOnce();
    expect(genericAction.mock.lastCall?.slice(1)).toEqual([{ name: 'Bia', status: 'Ativo' }, 'name']);
    // Only Ana's and Bia's buttons are left; the row of Caio has none.
    expect(screen.getAllByRole('button')).toHaveLength(2);
  });

  it('moves rows by buttons', async () => {
    const data = ['A', 'B', 'C'].map((name, index) => ({ id: index + 1, name }));
    const onDragDrop = vi.fn();
    const { user } = draw({ data, allowDragDrop: true, onDragDrop });
    // Each row has two buttons, up and then down, so index 3 is the one that moves B down.
    const [, , , downOfB] = screen.getAllByRole('button');
    await user.click(downOfB!);
    expect(names()).toEqual(['A', 'C', 'B']);
    // Index 4 moves the third row up, which is B after the first move, and gives A, B, C. Index 2
    // then moves it up again from the second row.
    await user.click(screen.getAllByRole('button')[4]!);
    await user.click(screen.getAllByRole('button')[2]!);
    expect(names()).toEqual(['B', 'A', 'C']);
    // `data` never changes here, so the table must show each new order without waiting for its
    // owner.
    expect(onDragDrop).toHaveBeenCalledTimes(3);
  });

  it('moves a row past the next visible one, and none while the list is sorted', async () => {
    const data = ['Ana', 'Bia', 'Caio', 'Alba'].map((name, index) => ({ id: index + 1, name }));
    const onDragDrop = vi.fn();
    const columns = { name: { label: 'Name' } };
    const { user } = draw({
      data,
      columns,
      allowDragDrop: true,
      allowSort: true,
      allowFilter: true,
      onDragDrop,
    });
    await user.click(screen.getByRole('button', { name: 'Filtro' }));
    await user.type(screen.getByRole('textbox'), 'a{Escape}');
    await user.click(screen.getByRole('button', { name: 'Mover para cima Alba' }));
    // The callback gets the complete list, with Alba one place further up, before Caio.
    expect(onDragDrop.mock.lastCall?.[0].map(({ name }: Person) => name)).toEqual([
      'Ana',
      'Bia',
      'Alba',
      'Caio',
    ]);
    await user.click(screen.getByText('Name'));
    // A sorted list doesn't show the stored order, so the buttons disappear.
    expect(screen.queryByRole('button', { name: /Mover/ })).toBeNull();
  });

  it('drops removed rows from the selection, and the whole selection when its owner clears it', async () => {
    const data = people(3).map((person, id) => ({ ...person, id }));
    const onSelectedChange = vi.fn();
    // The rows need ids as keys here: by place, removing the first row would give its key to the
    // next one.
    const props = { data, keyField: 'id', hasCheckbox: true, onSelectedChange };
    const { user, redraw } = draw(props);
    await user.click(boxes()[0]!);
    const selected = onSelectedChange.mock.lastCall?.[0];
    expect(selected).toHaveLength(3);
    redraw({ data: data.slice(1), rowsChecked: selected });
    // The owner still passes three selected rows, but the one that left `data` is dropped and the
    // owner is told.
    expect(onSelectedChange.mock.lastCall?.[0]).toHaveLength(2);
    // An empty `rowsChecked` does clear the selection, although another filled one would be
    // ignored.
    redraw({ data: data.slice(1), rowsChecked: [] });
    expect(boxes().filter(({ checked }) => checked)).toHaveLength(0);
  });

  it("shows decimals in the person's language, and leaves ids alone", () => {
    draw({ data: [0.13, 2010101].map((value) => ({ name: value as unknown as string })) });
    // The decimal gets a comma, but the large number gets no thousands separators, which would
    // spoil an id.
    expect(names()).toEqual(['0,13', '2010101']);
  });

  it('shows nothing for a record in a cell, instead of an empty page', () => {
    // React throws when it gets a plain object as a child, and without an error boundary that
    // removes the whole page.
    draw({ data: [{ name: 'Ana', city: { id: 1 } as unknown as string }] });
    expect(names()).toEqual(['Ana']);
  });
});
