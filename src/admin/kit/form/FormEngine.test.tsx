/*
 * Tests the form engine by what people see and type. `draw` puts a form with two tabs into a
 * minimal editor host, whose `openForm` catches the form that the engine registers. The tests then
 * call `submit` and `hasChanges` on it and read the values from the `onSubmit` mock. `submit`
 * resolves to true after a save, and to false if a field is wrong or the save fails.
 */
import { cleanup, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { Suspense } from 'react';
import { expect, test, vi } from 'vitest';
import { Table } from '~/shell/ui/table/Table';
import { drawInApp } from '../../../../tests/drawInApp';
import { EditorHostContext, type OpenForm } from '../host/editorHost';
import type { FormElement } from './elements';
import { FormEngine } from './FormEngine';

interface Track {
  name: string;
  code: string;
  hasLimit: boolean;
  limit: number;
  kind: number;
  days: number;
  start: string;
  share: number;
  links: { title: string; isOpen?: boolean }[];
}

type Tab = 'general' | 'rules';
const TABS = { general: { label: 'General' }, rules: { label: 'Rules' } };

/**
 * Records redraws: a field with `useProps: seen(…)` reports its name whenever it is drawn.
 */
const drawn = vi.fn();
const seen = (name: string) => () => {
  drawn(name);
  return {};
};

/**
 * An input in a column's header, which lies inside the form without being one of its fields.
 */
const SEARCH = { id: { label: <input aria-label="Search" /> } };

const ELEMENTS: FormElement<Track, Tab>[] = [
  // Although required and empty, a locked field blocks no save.
  { tab: 'general', type: 'InputText', name: 'code', label: 'Code', required: true, disabled: true },
  { tab: 'general', type: 'InputText', name: 'name', label: 'Name', useProps: seen('name') },
  {
    tab: 'general',
    type: 'Select',
    name: 'kind',
    label: 'Kind',
    options: [
      { value: 1, label: 'Free' },
      { value: 2, label: 'In order' },
    ],
    useProps: seen('kind'),
  },
  {
    tab: 'general',
    component: () => <Table data={[{ id: 1 }]} columns={SEARCH} />,
  },
  { tab: 'general', type: 'InputNumber', name: 'days', label: 'Days', min: 1, max: 30 },
  { tab: 'rules', heading: 'Scores' },
  {
    tab: 'rules',
    type: 'InputNumber',
    name: 'share',
    label: 'Share',
    // Depends on two fields, so a change to `hasLimit` can settle an error of `share`.
    check: ({ share, hasLimit }) => (share > 100 && !hasLimit ? 'Too much' : undefined),
  },
  { tab: 'rules', type: 'Checkbox', name: 'hasLimit', label: 'Limited' },
  {
    tab: 'rules',
    type: 'InputNumber',
    name: 'limit',
    label: 'Limit',
    required: true,
    prerequisites: [{ field: 'hasLimit', value: true }],
  },
  { tab: 'rules', type: 'InputDateTime', name: 'start', label: 'Start', showTimeSelect: true },
  {
    tab: 'rules',
    name: 'links',
    fieldArray: [
      { type: 'InputText', name: 'title', label: 'Title', required: true },
      { type: 'Checkbox', name: 'isOpen', label: 'Open' },
    ],
  },
];

/**
 * The parts of the host that the tests don't look at; each drawing adds its own `openForm`.
 */
const HOST = {
  openWork: () => () => {},
  blockConfirm: () => () => {},
  goBack() {},
  openInstead() {},
  close() {},
};

interface Drawing {
  address?: string;
  isNew?: boolean;
  elements?: FormElement<Track, Tab>[];
}

function draw(initialValues: Partial<Track>, { address, isNew, elements = ELEMENTS }: Drawing = {}) {
  const onSubmit = vi.fn<(values: Track) => Promise<unknown>>(async () => {});
  const onSaved = vi.fn();
  let form: OpenForm | undefined;
  const openForm = (opened: OpenForm) => {
    form = opened;
    return () => {};
  };
  const app = drawInApp(
    <EditorHostContext value={{ ...HOST, openForm }}>
      <FormEngine<Track, Tab>
        form="trackForm"
        tabs={TABS}
        {...{ elements, initialValues, isNew, onSubmit, onSaved }}
      />
    </EditorHostContext>,
    address,
  );
  // The form is read right after the first drawing, so the engine must have opened it by then. One
  // that is opened later wouldn't reach the test.
  return { ...app, onSubmit, onSaved, form: form! };
}

test('a tab that can’t be drawn keeps its stored values, and the other tab what was typed', async () => {
  // Keeps the expected error out of the test's output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const Broken = vi.fn(() => null);
  const elements: FormElement<Track, Tab>[] = [
    { tab: 'general', type: 'InputText', name: 'name', label: 'Name' },
    { tab: 'rules', type: 'InputNumber', name: 'limit', label: 'Limit', required: true },
    { tab: 'rules', type: 'InputNumber', name: 'share', label: 'Share' },
    { tab: 'rules', component: () => Broken() },
  ];
  const { user, form, onSubmit } = draw({ name: 'Torra', share: 50 }, { elements });
  await user.type(screen.getByLabelText('Name'), ' clara');
  // Throws from here on, so that the Rules tab fails as it opens.
  Broken.mockImplementation(() => {
    throw new Error('broken');
  });
  await user.click(screen.getByRole('tab', { name: 'Rules' }));
  const failure = await screen.findByRole('alert');
  // The required limit is empty, but its tab couldn't be drawn, so it doesn't block the save. The
  // stored share of 50 is still sent.
  expect(await form.submit()).toBe(true);
  expect(onSubmit.mock.calls[0]?.[0]).toEqual({ name: 'Torra clara', share: 50, limit: undefined });

  Broken.mockReturnValue(null);
  // The button in the alert draws the tab again. With the required limit now on the screen, the
  // same save is refused.
  await user.click(within(failure).getByRole('button'));
  expect(screen.getByLabelText('Share')).toHaveProperty('value', '50');
  expect(await form.submit()).toBe(false);
});

test('a form without fields has no Confirm', async () => {
  const openForm = vi.fn();
  // The only field isn't offered, which leaves the form with nothing to save.
  const elements: FormElement<Track>[] = [
    { type: 'InputText', name: 'name', label: 'Name', isOffered: () => false },
    { component: () => <button type="submit">Attempts</button> },
  ];
  const onSubmit = vi.fn();
  const { user } = drawInApp(
    <EditorHostContext value={{ ...HOST, openForm }}>
      <FormEngine<Track> form="trackForm" {...{ elements, onSubmit }} initialValues={{ name: 'Torra' }} />
    </EditorHostContext>,
  );
  // A submit button inside a form normally submits it; here neither the host nor `onSubmit` may be
  // called.
  await user.click(screen.getByRole('button', { name: 'Attempts' }));
  expect([openForm, onSubmit].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
});

test('values keep their types, and a form that was changed back has no changes', async () => {
  const { user, form, onSubmit } = draw({ name: 'Torra', kind: 1, start: '01/02/2026 08:30', links: [] });
  expect(form.hasChanges()).toBe(false);
  await user.selectOptions(screen.getByLabelText('Kind'), 'In order');
  expect(form.hasChanges()).toBe(true);

  await user.click(screen.getByRole('tab', { name: 'Rules' }));
  // The stored text puts the day first, while the input takes the ISO order: 01/02/2026 is 1
  // February. The save below must give back the stored notation.
  expect(screen.getByLabelText('Start')).toHaveProperty('value', '2026-02-01T08:30');
  // The `$` keeps the checkbox labelled Limited out of the match. The limit appears once that box
  // is checked.
  expect(screen.queryByLabelText(/Limit$/)).toBeNull();
  await user.click(screen.getByRole('checkbox', { name: 'Limited' }));
  // Must arrive as the number 0, and count as filled in although 0 is falsy.
  await user.type(screen.getByRole('spinbutton', { name: /Limit/ }), '0');
  await user.click(screen.getByRole('button', { name: 'Add' }));
  await user.click(screen.getByRole('button', { name: 'Add' }));
  await user.type(screen.getByLabelText('Title 2'), 'Second');
  // The first record has an empty required title, which would block the save. Removing it moves
  // Second from place 2 to place 1.
  await user.click(await screen.findByRole('button', { name: 'Remove 1' }));

  expect(await form.submit()).toBe(true);
  // `toEqual` ignores keys whose value is undefined, so empty fields needn't be listed.
  expect(onSubmit.mock.calls[0]?.[0]).toEqual({
    name: 'Torra',
    kind: 2,
    start: '01/02/2026 08:30',
    hasLimit: true,
    limit: 0,
    links: [{ title: 'Second', isOpen: false }],
  });
  // After a save, the saved values are what later changes are compared with.
  expect(form.hasChanges()).toBe(false);
});

test('a new record stores untouched switches as off, and a stored one leaves missing values out', async () => {
  const { form, onSubmit } = draw({ name: 'Torra' }, { isNew: true });
  await form.submit();
  // `onSubmit` gets a second argument, which has to be matched although its content doesn't matter
  // here.
  expect(onSubmit).toHaveBeenCalledWith(expect.objectContaining({ hasLimit: false }), expect.anything());
  // Takes the first form off the screen, so that the labels below belong to one form.
  cleanup();
  const stored = draw({ name: 'Torra' });
  await stored.form.submit();
  // Without `isNew`, a switch that was missing in the stored values stays missing instead of
  // becoming false.
  expect(stored.onSubmit.mock.calls[0]?.[0].hasLimit).toBeUndefined();
});

test('a record removed from a list doesn’t come back when another one is added', async () => {
  // Second has no `isOpen` and moves into the place of First, where it was true. It must end up
  // false rather than take over that value.
  const links = [{ title: 'First', isOpen: true }, { title: 'Second' }, { title: 'Third', isOpen: true }];
  const { user, form, onSubmit } = draw({ links });
  await user.click(screen.getByRole('tab', { name: 'Rules' }));
  await user.click(screen.getByRole('button', { name: 'Remove 1' }));
  await user.click(screen.getByRole('button', { name: 'Add' }));
  // Three records, less one, plus one: the added record has the number 3.
  await user.type(screen.getByLabelText('Title 3'), 'New');
  await form.submit();
  expect(onSubmit.mock.calls[0]?.[0].links).toEqual([
    { title: 'Second', isOpen: false },
    { title: 'Third', isOpen: true },
    { title: 'New', isOpen: false },
  ]);
});

test('`activeTab` in the address opens a tab by its place', async () => {
  // Places count from 1, so 2 is the Rules tab.
  draw({}, { address: '/?editor=track/edit&activeTab=2' });
  expect(await screen.findByRole('tab', { name: 'Rules', selected: true })).toBeTruthy();
});

test('Confirm focuses the first wrong field', async () => {
  // `hasLimit` makes the empty limit a required field, and it lies in the tab that isn't open.
  const { user, form, onSubmit } = draw({ name: 'Torra', hasLimit: true });
  expect(await form.submit()).toBe(false);
  const limit = await screen.findByRole('spinbutton', { name: /Limit/ });
  // The focus can move only once the other tab is drawn, hence the wait.
  await waitFor(() => expect(document.activeElement).toBe(limit));

  // A required field that is hidden blocks no save.
  await user.click(screen.getByRole('checkbox', { name: 'Limited' }));
  expect(await form.submit()).toBe(true);
  expect(onSubmit).toHaveBeenCalledTimes(1);
});

test('an error stays beside its field until a change makes the field valid', async () => {
  const { user, form, onSubmit } = draw({ name: 'Torra', share: 50 });
  await user.click(screen.getByRole('tab', { name: 'Rules' }));
  // The digit is added to the 50, which makes 500: above 100, and so too much while `hasLimit` is
  // off.
  await user.type(screen.getByLabelText('Share'), '0');
  expect(await form.submit()).toBe(false);
  await screen.findByText('Too much');
  // Changes only the other field that `check` reads; the error must go although `share` is still
  // 500.
  await user.click(screen.getByRole('checkbox', { name: 'Limited' }));
  await waitFor(() => expect(screen.queryByText('Too much')).toBeNull());
  expect(onSubmit).not.toHaveBeenCalled();
});

test('Enter in a field submits the form, and in a list’s search it doesn’t', async () => {
  const { user, onSaved } = draw({ name: 'Torra' });
  // Enter in the search must not save, so the two Enters together lead to a single `onSaved`.
  await user.type(screen.getByLabelText('Search'), 'clara{Enter}');
  await user.type(screen.getByLabelText('Name'), ' clara{Enter}');
  await waitFor(() => expect(onSaved).toHaveBeenCalledTimes(1));
});

test('a number’s limits are checked only after it was changed', async () => {
  // 90 is above the highest value of 30, but it was stored that way and nobody has changed it, so
  // the first save passes.
  const { user, form } = draw({ days: 90 });
  expect(await form.submit()).toBe(true);
  const days = screen.getByLabelText('Days');
  // One value just below the range of 1 to 30, and one just above it.
  for (const [typed, told] of [
    ['0', 'The lowest value is 1.'],
    ['31', 'The highest value is 30.'],
  ] as const) {
    await user.clear(days);
    await user.type(days, typed);
    expect(await form.submit()).toBe(false);
    await screen.findByText(told);
  }
  await user.clear(days);
  // The highest value itself is still allowed.
  await user.type(days, '30');
  expect(await form.submit()).toBe(true);
});

test('text typed during a save counts as another change', async () => {
  const { user, form, onSubmit, onSaved } = draw({ name: 'Torra' });
  await user.type(screen.getByLabelText('Name'), ' clara');
  // Becomes the function that ends the save, so the test can type while `onSubmit` is still
  // waiting.
  let end = () => {};
  onSubmit.mockImplementationOnce(() => new Promise<void>((resolve) => (end = resolve)));
  const save = form.submit();
  await waitFor(() => expect(onSubmit).toHaveBeenCalled());
  await user.type(screen.getByLabelText('Name'), ' e fina');
  end();
  await save;
  // The save keeps the values from its start, without the text typed since.
  expect(onSubmit.mock.calls[0]?.[0].name).toBe('Torra clara');
  // The later text isn't stored yet, so the form still has changes, and `onSaved` isn't called.
  expect([form.hasChanges(), onSaved.mock.calls.length]).toEqual([true, 0]);
});

test('a form is submitted once at a time, and keeps its values if a save fails', async () => {
  const { user, form, onSubmit, onSaved } = draw({});
  await user.type(screen.getByLabelText('Name'), 'Torra');
  // Fails once only, so that the next attempt can succeed.
  onSubmit.mockRejectedValueOnce(new Error('The service is down.'));
  vi.spyOn(console, 'error').mockImplementationOnce(() => {});
  // The second call comes while the first is running. Both resolve to false, but `onSubmit` is
  // reached once.
  expect(await Promise.all([form.submit(), form.submit()])).toEqual([false, false]);
  expect([onSubmit.mock.calls.length, onSaved.mock.calls.length]).toEqual([1, 0]);
  expect(screen.getByLabelText('Name')).toHaveProperty('value', 'Torra');
  expect(form.hasChanges()).toBe(true);

  await Promise.all([form.submit(), form.submit()]);
  // The second pair of calls adds one save, which makes two in all, and `onSaved` hears of the
  // successful one alone.
  expect([onSubmit.mock.calls.length, onSaved.mock.calls.length]).toEqual([2, 1]);
});

test('typing redraws only its own field', async () => {
  const { user } = draw({ name: '', kind: 1 });
  await user.click(screen.getByLabelText('Name'));
  // Forgets the drawings up to here, which include those of the first render.
  drawn.mockClear();
  await user.keyboard('Torra');
  // A set, because the number of redraws for five letters doesn't matter, only that `kind` isn't
  // among them.
  expect(new Set(drawn.mock.calls.flat())).toEqual(new Set(['name']));
});

interface Quiz {
  questions: { text: string; kind: string; choices: { text: string }[] }[];
}

/**
 * The choice is required but empty, so it blocks a save as long as its list is shown.
 */
const FIRST = { text: 'First', kind: 'choice', choices: [{ text: '' }] };

const QUIZ: FormElement<Quiz>[] = [
  {
    name: 'questions',
    min: 1,
    titled: 'text',
    addLabel: 'Add question',
    // Receives the current records: added to a list of one, the new question is called Question 2.
    start: ({ length }) => ({ text: `Question ${length + 1}`, kind: 'choice', choices: [{ text: '' }] }),
    fieldArray: [
      { type: 'InputText', name: 'text', label: 'Text' },
      { type: 'InputText', name: 'kind', label: 'Kind' },
      {
        name: 'choices',
        max: 2,
        addLabel: 'Add choice',
        prerequisites: [{ field: 'kind', value: 'choice' }],
        fieldArray: [{ type: 'InputText', name: 'text', label: 'Choice', required: true }],
      },
    ],
  },
];

test('lists in lists keep their limits, and open to show an error inside', async () => {
  let form: OpenForm | undefined;
  const openForm = (opened: OpenForm) => {
    form = opened;
    return () => {};
  };
  const onSubmit = vi.fn<(values: Quiz) => Promise<unknown>>(async () => {});
  const { user } = drawInApp(
    <EditorHostContext value={{ ...HOST, openForm }}>
      <FormEngine<Quiz>
        form="quiz"
        elements={QUIZ}
        initialValues={{ questions: [FIRST, { ...FIRST, kind: 'open' }] }}
        onSubmit={onSubmit}
      />
    </EditorHostContext>,
  );
  // Gives null instead of throwing, so it can also show that a field is absent.
  const shown = (name: string | RegExp) => screen.queryByRole('textbox', { name });
  // A list with several stored records starts with all of them folded.
  expect(shown('Choice 1.1')).toBeNull();
  expect(await form!.submit()).toBe(false);
  // The second question is of another kind, which hides its empty choice, so 1.1 is the field to
  // correct. The pattern leaves room for text between the label and the number.
  await waitFor(() => expect(document.activeElement).toBe(shown(/^Choice.* 1\.1/)));
  await user.keyboard('a');
  expect(shown(/^Choice.* 1\.1/)).toHaveProperty('value', 'a');

  // Both questions are titled First, so the second header is picked by its index. It has to open
  // before its Remove button can be used.
  await user.click(screen.getAllByRole('button', { name: 'First' })[1]!);
  await user.click(screen.getByRole('button', { name: 'Remove 2' }));
  // One question is left, which is the minimum, so it has no Remove button.
  expect(screen.queryByRole('button', { name: 'Remove 1' })).toBeNull();
  await user.click(screen.getByRole('button', { name: 'Add question' }));
  // Adding a question folds the others.
  expect(shown(/^Choice.* 1\.1/)).toBeNull();
  await user.type(shown(/^Choice.* 2\.1/)!, 'b');
  const add = screen.getByRole('button', { name: 'Add choice 2' });
  await user.click(add);
  // The question started with one choice and now has two, the most it may have.
  expect(add.getAttribute('aria-disabled')).toBe('true');
  await user.type(shown(/^Choice.* 2\.2/)!, 'c');
  // Removes b, so that c moves from 2.2 to 2.1.
  await user.click(screen.getByRole('button', { name: 'Remove 2.1' }));
  await user.click(screen.getByRole('button', { name: 'First' }));
  // Turns `choice` into `choices`, which no longer meets the prerequisite. The list of choices is
  // hidden, yet its values are still part of the save below.
  await user.type(shown('Kind 1')!, 's');

  expect(await form!.submit()).toBe(true);
  expect(onSubmit.mock.calls[0]?.[0].questions).toEqual([
    { text: 'First', kind: 'choices', choices: [{ text: 'a' }] },
    { text: 'Question 2', kind: 'choice', choices: [{ text: 'c' }] },
  ]);
});

test('a field whose control is still loading doesn’t hide the other fields', async () => {
  const elements: FormElement<Track>[] = [
    { type: 'Checkbox', name: 'hasLimit', label: 'Limited' },
    {
      type: 'InputTextLanguage',
      name: 'name',
      label: 'Words',
      prerequisites: [{ field: 'hasLimit', value: true }],
    },
  ];
  drawInApp(
    <EditorHostContext value={{ ...HOST, openForm: () => () => {} }}>
      <Suspense fallback="The whole screen">
        <FormEngine<Track>
          form="trackForm"
          elements={elements}
          initialValues={{}}
          onSubmit={async () => {}}
        />
      </Suspense>
    </EditorHostContext>,
  );
  // `fireEvent` returns without waiting, unlike `user`, so the next line sees the screen before
  // the control has loaded.
  fireEvent.click(screen.getByRole('checkbox'));
  expect(screen.queryByText('The whole screen')).toBeNull();
  // The label appears once the control is there.
  await screen.findByText('Words');
});
