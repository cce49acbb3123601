/*
 * Tests the inputs that open a menu, dialog or picker, and the dropdown panel, by clicks and keys.
 * `draw` supplies the store and a router. Mock handlers record what the components report, and the
 * DOM shows what stays open or entered. Steps within a test build on each other, so their order
 * matters.
 */
import { fireEvent, render, screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { MemoryRouter } from 'react-router';
import { afterEach, expect, test, vi } from 'vitest';
import { createAppStore } from '~/core/store/store';
import { DropdownContent } from '../dialogs/DropdownContent';
import { AnimatedMultiSelect } from './AnimatedMultiSelect';
import { InputColor } from './InputColor';
import { SelectDynamic } from './SelectDynamic';

const store = createAppStore();
const draw = (field: ReactElement) =>
  render(field, {
    wrapper: ({ children }) => (
      <Provider store={store}>
        <MemoryRouter>{children}</MemoryRouter>
      </Provider>
    ),
  });

// Brings back the real `clientHeight` and `console.error`, which single tests replace.
afterEach(() => vi.restoreAllMocks());

/**
 * The index becomes the value: Sales is 0, Stores 1 and Support 2.
 */
const GROUPS = ['Sales', 'Stores', 'Support'].map((label, value) => ({ label, value }));

test('people can choose all options at once and remove single ones', async () => {
  // The menu only renders as many entries as fit into its height.
  vi.spyOn(Element.prototype, 'clientHeight', 'get').mockReturnValue(300);
  const user = userEvent.setup();
  const changeHandler = vi.fn();
  const field = { title: 'Groups', options: GROUPS, changeHandler };
  const { rerender } = draw(<AnimatedMultiSelect {...field} value={GROUPS.slice(0, 1)} />);
  const input = await screen.findByRole('combobox', { name: 'Groups' });
  // Includes options that are hidden from assistive technology, which the query would otherwise
  // skip.
  const entries = () => screen.getAllByRole('option', { hidden: true }).map(({ textContent }) => textContent);

  await user.click(input);
  // Takes the first row's text from the menu, so the test doesn't depend on its wording. The text
  // changes once everything is chosen, which later serves as a sign of the selection's state.
  const [selectAll] = entries();
  await user.click(screen.getByText(selectAll!));
  expect(changeHandler).toHaveBeenLastCalledWith(GROUPS);
  expect(entries()[0]).not.toBe(selectAll);

  // "stor" leaves Stores as the match, and Enter removes it because it was already chosen.
  // Backspace then removes the last remaining entry, Support.
  await user.keyboard('stor{Enter}');
  expect(changeHandler).toHaveBeenLastCalledWith([GROUPS[0], GROUPS[2]]);
  await user.keyboard('{Escape}{Backspace}');
  expect(changeHandler).toHaveBeenLastCalledWith([GROUPS[0]]);

  // The control ignores later changes of `value`.
  rerender(<AnimatedMultiSelect {...field} value={GROUPS} />);
  await user.click(input);
  // The row offers to select everything again, so the selection is still Sales alone and not the
  // three groups just passed.
  expect(entries()[0]).toBe(selectAll);
});

test('people add and rename options in place, and a text that could not be saved stays', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const user = userEvent.setup();
  const submit = vi.fn((event) => event.preventDefault());
  // Only the first attempt fails, so the same text can be sent again with a second Enter.
  const onAdd = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue(undefined);
  const onEdit = vi.fn();
  const options = [{ value: 0, label: 'Choose...' }, ...GROUPS.slice(1)];
  draw(
    <form onSubmit={submit}>
      <SelectDynamic label="Group" options={options} onAdd={onAdd} onEdit={onEdit} />
    </form>,
  );
  await user.click(screen.getByRole('button'));
  const dialog = within(screen.getByRole('dialog'));
  // The row with value 0 is a prompt and not a group, so the dialog must not offer it for
  // renaming.
  expect(dialog.queryByText('Choose...')).toBeNull();

  const input = dialog.getByRole<HTMLInputElement>('textbox');
  await user.type(input, 'Factory{Enter}');
  expect(input.value).toBe('Factory');
  await user.type(input, '{Enter}');
  expect(onAdd).toHaveBeenCalledTimes(2);
  expect(input.value).toBe('');

  await user.click(dialog.getByRole('button', { name: /Stores/ }));
  expect(dialog.getAllByRole('textbox')).toHaveLength(1);
  // Types without a click first, which works only if the rename field has taken the focus with its
  // caret at the end.
  await user.keyboard('!{Enter}');
  expect(onEdit).toHaveBeenCalledExactlyOnceWith(1, 'Stores!', GROUPS[1]);
  // Enter in a text field normally submits the surrounding form, so the dialog has to prevent
  // that.
  expect(submit).not.toHaveBeenCalled();
});

test('a colour goes to the form and to its callers without its "#"', async () => {
  const onChange = vi.fn();
  const field = (value?: string) => (
    <InputColor id="color" label="Colour" value={value} onChange={onChange} />
  );
  const { rerender } = draw(field());
  // A colour that arrives after the first rendering is also passed to `onChange`.
  rerender(field('18cbfa'));
  // There is no event to pass on, because new props caused the call and not a person.
  expect(onChange).toHaveBeenCalledExactlyOnceWith(undefined, { id: 'color', value: '18cbfa' });

  await userEvent.setup().click(screen.getByRole('textbox'));
  // Changes the text but not the colour, so the handler gets the same six digits, now with an
  // event.
  await userEvent.paste('#');
  expect(onChange).toHaveBeenLastCalledWith(
    expect.objectContaining({ type: 'change' }),
    expect.objectContaining({ id: 'color', value: '18cbfa' }),
  );
});

test('a colour can be picked where there is none', async () => {
  const onChange = vi.fn();
  draw(<InputColor id="color" label="Colour" onChange={onChange} />);
  await userEvent.setup().click(screen.getByRole('button'));
  const [shade] = await screen.findAllByRole('slider');
  fireEvent.keyDown(shade!, { keyCode: 37 });
  // Checks only the form of the colour, six hexadecimal digits without "#", because the exact
  // shade depends on the picker.
  expect(onChange.mock.lastCall?.[1].value).toMatch(/^[\da-f]{6}$/);
});

test('a panel closes by Enter in its field and by a click beside it', async () => {
  const user = userEvent.setup();
  draw(
    <DropdownContent button="Filter">
      <input aria-label="Name" />
    </DropdownContent>,
  );
  const toggle = screen.getByRole('button', { name: 'Filter' });
  const isOpen = () => screen.queryByRole('textbox') !== null;
  await user.click(toggle);
  await user.type(screen.getByRole('textbox'), 'Ana');
  expect(isOpen()).toBe(true);
  await user.keyboard('{Enter}');
  expect(isOpen()).toBe(false);
  // The focus must return to the button, or people using the keyboard would lose their place when
  // the field disappears.
  expect(document.activeElement).toBe(toggle);
  await user.click(toggle);
  await user.click(document.body);
  expect(isOpen()).toBe(false);
});
