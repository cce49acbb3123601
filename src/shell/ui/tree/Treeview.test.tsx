/*
 * Renders the whole tree with a store and a router and drives it by mouse and keyboard. Each test
 * calls `draw` with the settings it needs, acts through the user it returns, then checks calls of
 * mock handlers or the roles, names and states on the page. Expected orders rest on the shared
 * `groups`.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Provider } from 'react-redux';
import { MemoryRouter } from 'react-router';
import { describe, expect, it, vi } from 'vitest';
import { createAppStore } from '~/core/store/store';
import { PT_BR } from '~/core/translation/languages';
import { speakBuiltIn } from '~/core/translation/translate';
import { Treeview } from './Treeview';
import type { TreeviewProps } from './types';

const group = (group_id: number, name: string, parent_group_id?: number | null) => ({
  group_id,
  name,
  parent_group_id,
});
type Group = ReturnType<typeof group>;

/**
 * Three levels: Vendas Sul is below Vendas, which is beside Marketing below Comercial. The parent
 * of Lost is undefined instead of null, and the tests expect no row for it.
 */
const groups = [
  group(1, 'Comercial', null),
  group(2, 'Vendas', 1),
  group(3, 'Vendas Sul', 2),
  group(4, 'Marketing', 1),
  group(5, 'Lost'),
];

/**
 * `props` come last, so a test can replace the defaults, `data` included. `hideIdColumn` keeps ids
 * out of the accessible names: they are "Comercial", not "1 Comercial".
 */
function draw(props: Partial<TreeviewProps<Group>> = {}) {
  const store = createAppStore();
  store.dispatch(speakBuiltIn(PT_BR));
  render(
    <Provider store={store}>
      <MemoryRouter>
        <Treeview
          data={groups}
          keyField="group_id"
          parentKeyField="parent_group_id"
          labelField="name"
          hideIdColumn
          {...props}
        />
      </MemoryRouter>
    </Provider>,
  );
  return userEvent.setup();
}

const box = (name: string) => screen.getByRole<HTMLInputElement>('checkbox', { name });
/**
 * States in page order: Comercial, Vendas, Vendas Sul, Marketing. A partly ticked box counts as
 * 'partial', whatever its `checked` says.
 */
const states = () =>
  screen
    .getAllByRole<HTMLInputElement>('checkbox')
    .map((each) => (each.indeterminate ? 'partial' : each.checked));
const focused = () => document.activeElement?.getAttribute('aria-label');

describe('a tree', () => {
  it('calls the action of the clicked node, though another element has the same id', async () => {
    const [defaultAction, pressElsewhere] = [vi.fn(), vi.fn()];
    const user = draw({ defaultAction });
    // The button's id equals that of Vendas. A label that referred to this id would pass the click
    // on to the button.
    render(<button type="button" id="2" onClick={pressElsewhere} />);
    await user.click(screen.getByText('Vendas'));
    expect(defaultAction).toHaveBeenCalledOnce();
    expect(pressElsewhere).not.toHaveBeenCalled();
  });

  it('ticks the nodes below a node, not above it, and shows partly ticked ones', async () => {
    const checkAction = vi.fn();
    const user = draw({ checkAction, propagateCheckToChildren: true });
    await user.click(box('Vendas'));
    // Comercial stays false, not 'partial', though nodes below it are ticked: only a ticked node
    // can be partly ticked.
    expect(states()).toEqual([false, true, true, false]);

    await user.click(box('Comercial'));
    await user.click(box('Vendas Sul'));
    // The click on Comercial ticked all four, and the next one unticked Vendas Sul. Both nodes
    // above it become partial but still count as ticked, so their ids are in the list below, as
    // strings.
    expect(states()).toEqual(['partial', 'partial', false, true]);
    const [, node, ids, nodes] = checkAction.mock.lastCall!;
    expect(node).toBe(groups[2]);
    expect(ids).toEqual(['1', '2', '4']);
    expect(nodes).toEqual([groups[0], groups[1], groups[3]]);
  });

  it('ticks a single node without `propagateCheckToChildren`', async () => {
    const user = draw({ checkAction: vi.fn(), selected: [groups[3]!] });
    await user.click(box('Comercial'));
    // Comercial is plainly ticked although Vendas isn't, because without propagation nodes don't
    // depend on those below them.
    expect(states()).toEqual([true, false, false, true]);
  });

  it('finds nodes below others that do not match, closed ones included', async () => {
    const user = draw({ enableSearch: true });
    screen.getByRole('treeitem', { name: 'Comercial' }).focus();
    // Closes Comercial, so that the search has to reveal nodes inside a collapsed list.
    await user.keyboard('{ArrowLeft}');
    await user.click(await screen.findByRole('button', { name: /Buscar|search/ }));
    await user.keyboard('vend');
    // Queries by role skip hidden elements, so these are just the nodes that people can see.
    const found = screen.getAllByRole('treeitem').map((node) => node.getAttribute('aria-label'));
    expect(found).toEqual(['Vendas', 'Vendas Sul']);
    expect(screen.getByText('Vendas').closest('.Treeview--collapsed')).toBeNull();
  });

  it('also shows the nodes above those that a search has found', async () => {
    const user = draw({ enableSearch: true, keepsPath: true });
    await user.click(screen.getByRole('button', { name: /Buscar|search/ }));
    await user.keyboard('sul');
    const found = screen.getAllByRole('treeitem').map((node) => node.getAttribute('aria-label'));
    // Only Vendas Sul matches; the other two are its ancestors. Marketing is on no path to a match
    // and stays hidden.
    expect(found).toEqual(['Comercial', 'Vendas', 'Vendas Sul']);
  });

  it('works by keyboard', async () => {
    const defaultAction = vi.fn();
    const user = draw({ defaultAction, checkAction: vi.fn() });
    await user.tab();
    await user.keyboard('{ArrowDown}{ArrowDown}');
    expect(focused()).toBe('Vendas Sul');
    // The first left arrow goes from Vendas Sul up to Vendas and the second closes Vendas, so the
    // down arrow skips Vendas Sul and reaches Marketing.
    await user.keyboard('{ArrowLeft}{ArrowLeft}{ArrowDown}');
    expect(focused()).toBe('Marketing');
    await user.keyboard(' {Enter}{Home}');
    expect(box('Marketing').checked).toBe(true);
    expect(defaultAction.mock.lastCall?.[0]).toBe(4);
    expect(focused()).toBe('Comercial');
  });

  it('opens a node whose selection is disabled', async () => {
    const defaultAction = vi.fn();
    const selectAction = vi.fn();
    const user = draw({ data: [groups[0]!], defaultAction, selectAction, disabled: true });
    // A disabled select icon doesn't stop the click, which bubbles up to the node and opens it.
    await user.click(screen.getByRole('button'));
    expect(selectAction).not.toHaveBeenCalled();
    expect(defaultAction).toHaveBeenCalledOnce();
  });

  it('opens a node’s help without calling its action', async () => {
    const defaultAction = vi.fn();
    const explained = { ...groups[0]!, customRenderBeforeLabel: { help: () => <i>Since May</i> } };
    const user = draw({ data: [explained], defaultAction, customRenderBeforeLabel: true });
    await user.click(screen.getByText('Since May'));
    expect(defaultAction).not.toHaveBeenCalled();
    // Shows that the action does work on this node, so the check above can't pass merely because
    // nothing was connected.
    await user.click(screen.getByText('Comercial'));
    expect(defaultAction).toHaveBeenCalledOnce();
  });

  it('is left by the Tab key after a single node', async () => {
    const help = (tabIndex: number) => <button type="button" tabIndex={tabIndex} />;
    const data = groups.map((one) => ({ ...one, customRenderBeforeLabel: { help } }));
    const user = draw({ data, customRenderBeforeLabel: true });
    await user.tab();
    await user.tab();
    await user.tab();
    // The three Tabs reach the first node, its help button and then the page's end. If the other
    // nodes' buttons didn't get -1 as `tabIndex`, the third Tab would stop at one of them.
    expect(document.activeElement).toBe(document.body);
  });
});
