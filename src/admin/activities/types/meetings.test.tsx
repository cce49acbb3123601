/*
 * Drives the real administration screens against a sandbox service to check the editors of online
 * classes. Each test opens an editor by its address, fills it in as an administrator would, and
 * then inspects the sandbox's own records. Those records are live objects, so a test can change
 * them to imitate other people and can see a save without fetching anything.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { startOfMinute } from 'date-fns';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
// Tests change the sandbox's records in place, so each one needs a new world.
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const company = () => world.sandbox.world.instances[0]!;
/**
 * The Confirm button disappears with the editor, which serves as the sign that saving has
 * finished.
 */
const isClosed = () => waitFor(() => expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull());

test.each([
  { type: 'zoom', title: 'Plantão de dúvidas', field: 'zoom_activity', of: 'Integração Zoom' },
  { type: 'teams', title: 'Vaporização ao vivo', field: 'teams_activity', of: 'Conta Microsoft Teams' },
] as const)(
  'a class on $type keeps its time and its account, whatever the administrator’s time zone',
  async (row) => {
    const activity = company().activities.find(({ title }) => title === row.title)!;
    // Copies the dates before the save changes the record, for comparison at the end.
    const { start_date, end_date } = activity[row.field]!;
    // Older online classes may lack the meeting account that hosts them.
    Object.assign(activity[row.field]!, { user_zoom_id: 0, user_teams_id: 0 });
    const stored = `activityId=${activity.activity_id}&activityTypeId=${row.type}`;
    const user = openAdministration(world, 'marina', `#/menu?editor=activity/edit&${stored}`);
    const confirm = async () => user.click(await screen.findByTestId('Modal__BtnConfirm'));
    const name = await screen.findByRole('textbox', { name: /^Nome/ });
    await user.type(name, ': conversa');
    const account = await screen.findByRole('combobox', { name: new RegExp(row.of) });
    // The account list is disabled at first, so wait until it can be used before confirming.
    await waitFor(() => expect(account).toHaveProperty('disabled', false));
    await confirm();
    await screen.findByText(/^Você deve selecionar uma/);
    // The refused save must leave the record untouched, even though the form already holds the
    // longer name.
    expect(activity.title).toBe(row.title);

    await user.selectOptions(account, '1');
    await confirm();
    await isClosed();
    // The form's dates have no seconds, so 14:00:25 would come back as 14:00:00. Name and
    // description are not typed into the meeting: they are copied from the activity.
    expect(activity[row.field]).toMatchObject({
      start_date: startOfMinute(start_date).toISOString(),
      end_date: startOfMinute(end_date).toISOString(),
      name: `${row.title}: conversa`,
      description: activity.statement,
    });
  },
);

test('a class can’t be saved without a meeting account, and the form says so', async () => {
  // `splice(0)` empties the sandbox's list in place and returns the accounts, so that they can be
  // put back later.
  const accounts = company().meeting_accounts.zoom.splice(0);
  const user = openAdministration(world, 'marina', '#/menu?editor=activity/add&activityTypeId=zoom');
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'Primeira aula');
  fireEvent.change(screen.getByLabelText(/^Data de início/), { target: { value: '2027-03-05T14:00' } });
  fireEvent.change(screen.getByLabelText(/^Data de término/), { target: { value: '2027-03-05T15:30' } });
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await screen.findByText(/^Você deve selecionar uma integração Zoom/);

  company().meeting_accounts.zoom.push(...accounts);
  // Loads the accounts again within the open form. The name and dates typed earlier must survive
  // this, as the last check shows.
  await user.click(screen.getByRole('button', { name: 'Tentar de novo' }));
  await user.selectOptions(await screen.findByRole('combobox', { name: /^Integração Zoom/ }), '1');
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  await isClosed();
  // The typed 14:00 is stored as 17:00 UTC, and 15:30 as 18:30 UTC: the form's time is three hours
  // behind UTC.
  expect(company().activities.at(-1)).toMatchObject({
    title: 'Primeira aula',
    zoom_activity: { start_date: '2027-03-05T17:00:00.000Z', end_date: '2027-03-05T18:30:00.000Z' },
  });
});

test('if two administrators change a class, the second is asked only about its dates', async () => {
  const activity = company().activities.find(({ title }) => title === 'Plantão de dúvidas')!;
  const stored = `activityId=${activity.activity_id}&activityTypeId=zoom`;
  const user = openAdministration(world, 'marina', `#/menu?editor=activity/edit&${stored}`);
  const start = await screen.findByLabelText(/^Data de início/);
  const account = await screen.findByRole('combobox', { name: /^Integração Zoom/ });
  await waitFor(() => expect(account).toHaveProperty('disabled', false));
  fireEvent.change(start, { target: { value: '2027-03-05T14:00' } });
  // Imitates another administrator's save while this form is open, with a start that differs from
  // both the loaded and the typed one.
  activity.zoom_activity!.start_date = '2027-03-04T12:00:00.000Z';
  await user.click(screen.getByTestId('Modal__BtnConfirm'));
  const question = await screen.findByRole('alertdialog');
  // The full stop right after the label proves that no further field follows it in the question.
  expect(question.textContent).toContain('também mudou: Data de início. Qual');
});
