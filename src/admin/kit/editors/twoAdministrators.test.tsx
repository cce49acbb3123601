/*
 * Runs whole save cycles of a record editor while the stored data changes underneath it, as if a
 * second administrator were at work. Each test opens a form for skill 1, types into it, and then
 * changes the sandbox's records directly, so the open form knows nothing of the change. Confirming
 * the form makes the editor load the newest record and merge it with the typed values before it
 * sends anything. The order matters: a change made before the form has loaded would simply be its
 * starting value and would test nothing.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { useFormContext } from 'react-hook-form';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { selectResults } from '~/core/store/entities';
import type { EditorCommand } from '~/data/editorCommands';
import { openAdministration } from '../../../../tests/openAdministration';
import { startWorld } from '../../../../tests/world';
import { loadCompetitionGroups, putCompetitionGroupsAsyncV2 } from '../../environments/environments';
import { loadSkill } from '../../skills/skills';
import { recordEditor } from './recordEditor';

const ENVIRONMENT = 201;

/** Changes the form's `group_ids` without being a field of the form, as the tree of groups does. */
function LinkGroup() {
  // `getValues` reads the ids at the moment of the click, so the button needs no subscription to
  // the form's changes.
  const { getValues, setValue } = useFormContext();
  return (
    <button type="button" onClick={() => setValue('group_ids', [...getValues('group_ids'), 12])}>
      Link
    </button>
  );
}

/**
 * An editor for a skill with linked groups. `opens` names the screen that follows a save; if that is the
 * editor's own screen, the form stays open.
 */
const editor = (opens?: EditorCommand) =>
  recordEditor({
    opens,
    form: 'testForm',
    entity: 'skill',
    load: loadSkill,
    param: 'skillId',
    path: 'skills',
    id: 'skill_id',
    parts: [
      { entity: 'competitionGroups', load: (customerId) => loadCompetitionGroups(customerId, ENVIRONMENT) },
    ],
    // The linked groups come from the part loaded above, not from the skill, but the form treats
    // their ids as one more value of the record.
    read: (skill, state) => ({
      ...skill,
      group_ids: selectResults(state, 'competitionGroups').map(({ group_id }) => group_id),
    }),
    start: {},
    elements: [
      { type: 'InputNumber', name: 'score', label: 'Score' },
      { type: 'InputNumber', name: 'max_score', label: 'Most' },
      { component: LinkGroup },
    ],
    // The request carries the complete list of ids, not just the added one, so `group_ids` must
    // already contain what others have linked.
    also: ({ group_ids }, { customerId }) => [
      putCompetitionGroupsAsyncV2(
        customerId,
        ENVIRONMENT,
        group_ids.map((group_id) => ({ group_id })),
      ),
    ],
  });

// Vitest moves this call above the imports. `editor` may therefore be used only inside the `load`
// functions, which run later; calling it directly in the factory would fail because the constant
// is not yet set.
vi.mock('../../screens', () => ({
  views: {},
  screens: {
    'skill/edit': { title: 'Edit', load: async () => ({ default: editor() }) },
    'group/edit': { title: 'Edit', load: async () => ({ default: editor('group/edit') }) },
  },
}));

/**
 * The tests edit stored records in place, so each one starts a world of its own.
 */
let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * These helpers look the data up at every call and so show the state after a save. `stored` means
 * the first skill in the list, which is no longer skill 1 once a test has removed that one.
 */
const company = () => world.sandbox.world.instances[0]!;
const stored = () => company().skills[0];
const linked = () => company().environments.find(({ record }) => record.competition_id === ENVIRONMENT)!;
const errors = () => world.store.getState().ui.notifications.filter(({ type }) => type === 'error');

/**
 * Resolves once the score field is there, which means that the record has been loaded. `score`
 * stays the same element, so tests can also tell whether the form was kept open.
 */
async function open(command = 'skill/edit') {
  const user = openAdministration(world, 'marina', `#/menu?editor=${command}&skillId=1`);
  const score = await screen.findByLabelText('Score');
  return {
    user,
    score,
    confirm: () => user.click(screen.getByTestId('Modal__BtnConfirm')),
    async type(text: string) {
      await user.clear(score);
      await user.type(score, text);
    },
  };
}

// The form starts with group 11 and adds 12, while the other person adds 10. Sending the form's
// own list would store 11 and 12 and lose 10; the merge keeps all three.
test('a save keeps what another administrator has changed meanwhile', async () => {
  linked().group_ids = [11];
  const { user, type, confirm } = await open();
  await type('7');
  await user.click(screen.getByRole('button', { name: 'Link' }));
  Object.assign(company().skills[0]!, { max_score: 50, visible: false });
  linked().group_ids = [11, 10];

  await confirm();
  // The groups are sent after the skill, so once 12 has arrived the skill's own values can be
  // checked without waiting.
  await waitFor(() => expect(linked().group_ids).toContain(12));
  expect(stored()).toMatchObject({ score: 7, max_score: 50, visible: false });
  expect(linked().group_ids.toSorted()).toEqual([10, 11, 12]);
});

test.each([
  { answer: 'Manter a minha', kept: 7 },
  { answer: 'Usar a da outra pessoa', kept: 9 },
])(
  'an administrator chooses the version of a field that both have changed: $answer',
  async ({ answer, kept }) => {
    // The score was 1 when the form opened; now the form says 7 and the store 9, so neither side
    // can win unasked. `max_score` differs only in the store and is not part of the question.
    const { user, type, confirm } = await open();
    await type('7');
    Object.assign(company().skills[0]!, { score: 9, max_score: 50 });

    await confirm();
    const question = await screen.findByRole('alertdialog');
    expect(question.textContent).toContain('mudou: Score (“9”).');
    // Escape chooses neither version and leads back to the unchanged form.
    await user.keyboard('{Escape}');
    expect([stored()?.score, screen.getByLabelText('Score')]).toEqual([
      9,
      expect.objectContaining({ value: '7' }),
    ]);

    // Nothing was decided the first time, so the same conflict must lead to the question again.
    await confirm();
    const again = await screen.findByRole('alertdialog');
    // The record changes again while people are deciding.
    Object.assign(company().skills[0]!, { max_score: 60 });
    await user.click(within(again).getByRole('button', { name: answer }));
    await waitFor(() => expect(screen.queryByLabelText('Score')).toBeNull());
    // With either answer `max_score` is 60, not the 50 known when the question appeared: the
    // record has to be loaded once more after the answer.
    expect(stored()).toMatchObject({ score: kept, max_score: 60 });
  },
);

test('a save fails if the newest record can’t be loaded, and typed values stay', async () => {
  const { type, score, confirm } = await open();
  await type('7');
  // Added only after the form is open, so that the fault meets the load before the save. The score
  // remaining 1 shows that nothing was sent.
  world.sandbox.faults.add({ on: 'GET /api/*/skills/1', status: 500 });
  await confirm();
  await waitFor(() => expect(errors()).toHaveLength(1));
  expect([stored()?.score, score]).toEqual([1, expect.objectContaining({ value: '7' })]);

  // With the record gone, the next attempt fails in another way. The first notice is still in the
  // list, hence index 1 for the second.
  company().skills.shift();
  await confirm();
  await waitFor(() => expect(errors()[1]?.message).toBe('Este registro não existe mais'));
  expect(score).toHaveProperty('value', '7');
});

test('a form that stays open after a save continues from the stored record', async () => {
  const { type, score, confirm } = await open('group/edit');
  await type('7');
  // Each fault applies to one request. The first fault changes nothing, so that the load before the save is
  // quick; the second delays the load after the save.
  world.sandbox.faults.add({ on: 'GET /api/*/skills/1' });
  world.sandbox.faults.add({ on: 'GET /api/*/skills/1', delay: 500 });
  await confirm();
  // The score is already stored, but the load after the save is still delayed. Changing it to 8 in
  // this gap proves that the form takes over the loaded record and not the 7 it has just sent.
  await waitFor(() => expect(stored()?.score).toBe(7));
  company().skills[0]!.score = 8;
  await waitFor(() => expect(score).toHaveProperty('value', '8'));
  await type('9');
  await confirm();
  await waitFor(() => expect(stored()?.score).toBe(9));
  // The form now starts from 8, which is also what is stored, so typing 9 is no conflict. Had it
  // still started from an earlier value, the 8 would have counted as someone else's change.
  expect(screen.queryByRole('alertdialog')).toBeNull();
});
