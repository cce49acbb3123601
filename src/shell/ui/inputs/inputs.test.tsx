/*
 * Renders form inputs, acts on them as people would, and reads the outcome from the DOM. `draw`
 * puts a field below the store's provider. Tests that need a parent to hold the value wrap the
 * field in `Form`, while others leave `value` out or pass new props through `rerender`. The tables
 * check which of several given values a field starts with and how it matches its options; the
 * later tests cover typing, clearing, errors and handlers.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactElement, useState } from 'react';
import { Provider } from 'react-redux';
import { expect, test, vi } from 'vitest';
import { createAppStore } from '~/core/store/store';
import { Checkbox } from './Checkbox';
import { findWrongEntry } from './findWrongEntry';
import { InputNumber } from './InputNumber';
import { InputText } from './InputText';
import { RadioGroup } from './RadioGroup';
import { Select } from './Select';
import { ToggleSwitch } from './ToggleSwitch';

/**
 * One store serves the whole file. `rerender` keeps the provider as well, because the wrapper
 * belongs to the rendering and not to the element.
 */
const store = createAppStore();
const draw = (field: ReactElement) =>
  render(field, { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> });

/**
 * Looks the element up anew at each call, and throws unless exactly one element has the test id,
 * so a test may draw only one field with "it".
 */
const control = () => screen.getByTestId<HTMLInputElement>('it');

/**
 * These values are numbers and those of `AUDIENCES` are texts, so that the tables can pair a text
 * with a number and the reverse: "1" must find the row of 1, and 1 the row of "1".
 */
const FROM_ZERO = [
  { value: 0, label: 'Choose' },
  { value: 1, label: 'One' },
];
const AUDIENCES = [
  { value: '1', label: 'Everybody' },
  { value: 'Group', label: 'A group' },
];

// An empty `value` gives way to `initialValue`, but 0 doesn't, although it is falsy. The day in
// UTC differs from the written one: 23:30 at three hours behind UTC is 02:30 on 6 March. A time
// without an offset keeps its day.
test.each([
  ['initial text', <InputText key="" testId="it" value="" initialValue="Ana" />, 'Ana'],
  [
    'day in UTC',
    <InputText key="" testId="it" type="date" value="2024-03-05T23:30:00-03:00" />,
    '2024-03-06',
  ],
  ['day first', <InputText key="" testId="it" type="date" value="01/03/2020" />, '2020-03-01'],
  ['day alone', <InputText key="" testId="it" type="date" value="2024-03-05T00:00:00" />, '2024-03-05'],
  ['number as text', <InputNumber key="" testId="it" value="7" initialValue={5} />, '7'],
  ['zero', <InputNumber key="" testId="it" value={0} initialValue={5} />, '0'],
  ['initial number', <InputNumber key="" testId="it" value="" initialValue={5} />, '5'],
  ['chosen entry', <Select key="" testId="it" options={FROM_ZERO} value="1" />, '1'],
  ['row of value 0', <Select key="" testId="it" options={FROM_ZERO} />, '0'],
  ['no entry', <Select key="" testId="it" options={FROM_ZERO.slice(1)} value="" />, ''],
  ['entry that is gone', <Select key="" testId="it" options={FROM_ZERO.slice(1)} value="9" />, ''],
])('a field shows its %s', (_, field, shown) => {
  draw(field);
  expect(control().value).toBe(shown);
});

// A `checked` of null leaves the decision to `value`, whereas the text "false" counts as unticked
// and wins over a true `value`. In radio groups, `value` wins over `defaultChecked`, and "GROUP"
// finds "Group" in spite of its case.
test.each([
  [<Checkbox key="" label="x" checked={null} value="true" />, ['x']],
  [<Checkbox key="" label="x" checked="false" value />, []],
  [<RadioGroup key="" options={AUDIENCES} value={1} defaultChecked="group" />, ['Everybody']],
  [<RadioGroup key="" options={AUDIENCES} value="" initialValue="Group" />, ['A group']],
  [<RadioGroup key="" options={AUDIENCES} defaultChecked="GROUP" />, ['A group']],
  [<RadioGroup key="" options={AUDIENCES} value="" />, []],
  [<ToggleSwitch key="" label="x" value="false" />, []],
])('the ticked boxes, case %#', (field, ticked) => {
  // Compares captions instead of values. Labels without text are dropped, such as the one that
  // wraps the slider of a switch.
  const { container } = draw(field);
  const inputs = [...container.querySelectorAll<HTMLInputElement>(':checked')];
  expect(
    inputs.flatMap(({ labels }) => [...labels!].map((label) => label.textContent)).filter(Boolean),
  ).toEqual(ticked);
});

/**
 * Names only the part of the change event that `Form` reads, so that the same props fit text,
 * number and select fields.
 */
interface HeldField {
  testId: string;
  value: string;
  onChange: (event: { target: { value: string } }) => void;
}

/** A form with a single field. */
function Form({ children }: { children: (field: HeldField) => ReactElement }) {
  // Starts with an empty text, never undefined, so the field counts as held by its parent from the
  // first rendering on.
  const [value, setValue] = useState('');
  return children({ testId: 'it', value, onChange: ({ target }) => setValue(target.value) });
}

// The form holds '' both before the first change and after clearing. The value alone can't tell
// the two apart, so the field must remember that it was edited, or "Ana" and 5 would come back.
test.each([
  ['text', (field: HeldField) => <InputText {...field} initialValue="Ana" />],
  ['number', (field: HeldField) => <InputNumber {...field} initialValue={5} />],
])('a %s that was cleared stays empty', async (_, field) => {
  draw(<Form>{field}</Form>);
  await userEvent.click(control());
  await userEvent.clear(control());
  expect(control().value).toBe('');
});

// A wrong number stays in the field and is explained, but a digit beyond the limit is never
// entered: the 6 of 123456 is left out, and the remaining 12345 has no fault. 20.5 has only three
// digits, so it fails for its decimals and not for its length.
test.each([
  ['20.5', '20.5', 'Enter a whole number.'],
  ['-5', '-5', 'The lowest value is 0.'],
  ['123456', '12345', undefined],
])('a number field for up to five digits takes %s as %s and says %s', async (typed, kept, fault) => {
  draw(<Form>{(field) => <InputNumber {...field} isWhole min={0} maxLength={5} />}</Form>);
  await userEvent.type(control(), typed);
  expect(control().value).toBe(kept);
  // Waits for the message, because it may appear only after a further rendering.
  if (fault) await screen.findByText(fault);
  // Without a fault, `fault && control()` is undefined, which is also what `findWrongEntry`
  // returns when it finds nothing.
  expect(findWrongEntry(document.body)).toBe(fault && control());
});

// 1234.56 has six digits, one more than the limit, and is expected to end up as 1234 without a
// dangling point.
test('a number that is pasted into a field keeps as many digits as the field takes, and a typed one too many is left out', async () => {
  draw(<Form>{(field) => <InputNumber {...field} maxLength={5} />}</Form>);
  await userEvent.click(control());
  await userEvent.paste('1234.56');
  expect(control().value).toBe('1234');
  await userEvent.clear(control());
  await userEvent.paste('1234567');
  expect(control().value).toBe('12345');
  // Puts the caret before the first digit. If the field merely cut the text after five digits, it
  // would now show 91234 and lose the 2 to 5 order's last digit; the new digit must be refused
  // instead.
  await userEvent.type(control(), '9', { initialSelectionStart: 0, initialSelectionEnd: 0 });
  expect(control().value).toBe('12345');
});

// None of these fields gets a `value` or a handler, so a change survives only in the field's own
// state.
test('fields keep what people enter when no parent does', async () => {
  draw(
    <>
      <InputText label="Name" initialValue="Ana" />
      <Select label="Number" options={FROM_ZERO} initialValue={1} />
      <Checkbox label="Tick" initialValue />
      <RadioGroup label="Audience" options={AUDIENCES} initialValue="1" />
    </>,
  );
  await userEvent.type(screen.getByRole('textbox'), '!');
  await userEvent.selectOptions(screen.getByRole('combobox'), 'Choose');
  await userEvent.click(screen.getByRole('checkbox'));
  await userEvent.click(screen.getByLabelText('A group'));
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('Ana!');
  // The chosen row has the value 0, which must replace the initial 1 even though it is falsy.
  expect(screen.getByRole<HTMLSelectElement>('combobox').value).toBe('0');
  expect(screen.getByRole<HTMLInputElement>('checkbox').checked).toBe(false);
  expect(screen.getByLabelText<HTMLInputElement>('A group').checked).toBe(true);
});

test('browsers fill in people’s own data only in fields that ask for them', async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Firefox');
  draw(
    <>
      <InputText label="Login" />
      <InputText label="Your login" autoComplete="username" />
    </>,
  );
  const fields = screen.getAllByRole<HTMLInputElement>('textbox');
  expect(fields.map(({ readOnly }) => readOnly)).toEqual([true, false]);
  // Moves the focus from the page to the first field, which becomes editable only then. The second
  // field was editable from the start because it names its `autoComplete`.
  await userEvent.tab();
  expect(fields[0]?.readOnly).toBe(false);
});

test('a select that was cleared stays empty', async () => {
  const options = FROM_ZERO.slice(1);
  draw(<Form>{(field) => <Select {...field} options={options} initialValue={1} initClear />}</Form>);
  // `selectOptions` throws if no option has the value '', so this step also proves that the list
  // offers an empty row.
  await userEvent.selectOptions(control(), '');
  expect(control().value).toBe('');
});

// The error exists from the start, but stays hidden until `touched` is set.
test('a field describes its error once people have been in it', () => {
  const { rerender } = draw(<InputText id="name" label="Name" meta={{ error: 'Missing' }} />);
  expect(screen.queryByText('Missing')).toBeNull();
  rerender(<InputText id="name" label="Name" meta={{ error: 'Missing', touched: true }} />);
  // Finds the input by its description, which works only if its `aria-describedby` holds the id of
  // the message's element.
  const input = screen.getByRole('textbox', { name: 'Name', description: 'Missing' });
  expect(input.getAttribute('aria-invalid')).toBe('true');
});

test('`changeHandler` is called in place of `onChange`', async () => {
  const [changeHandler, onChange] = [vi.fn(), vi.fn()];
  draw(<Checkbox label="x" changeHandler={changeHandler} onChange={onChange} />);
  await userEvent.click(screen.getByText('x'));
  expect([changeHandler, onChange].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
});

test('a switch changes by itself, and goes back if its caller resets it', async () => {
  const onChange = vi.fn();
  const { rerender } = draw(<ToggleSwitch label="x" onChange={onChange} />);
  const isOn = () => screen.getByRole<HTMLInputElement>('switch').checked;
  await userEvent.click(screen.getByText('x'));
  expect(onChange).toHaveBeenCalledExactlyOnceWith(true, expect.objectContaining({ type: 'change' }));
  // The new props contain neither `checked` nor `value`, so the switch keeps the state from the
  // click. The next rendering passes `checked`, and that overrules the click.
  rerender(<ToggleSwitch label="x" onChange={onChange} />);
  expect(isOn()).toBe(true);
  // After a failed save, the caller passes the stored state again.
  rerender(<ToggleSwitch label="x" checked={false} />);
  expect(isOn()).toBe(false);
});
