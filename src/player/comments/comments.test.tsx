/*
 * Plays a module against a sandbox service and uses its comments as a learner or an administrator
 * would. Each test starts a new world, and openComments must run before press, because it sets the
 * visit whose user does the clicking. The number in the panel's title serves as the sign that a
 * change was stored and the list loaded again.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadCompetitionSettings } from '~/core/environment/settings';
import type { RoundActivity } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { loadUser } from '~/core/user/user';
import { changeSetting } from '../../../sandbox/world/settings';
import { barriers, drawInApp } from '../../../tests/drawInApp';
import { playRound } from '../../../tests/playRound';
import { startWorld } from '../../../tests/world';
import { ActivitySideMenuComments } from './ActivitySideMenuComments';

/** The module "Espresso perfeito", whose first page has comments. */
const TALKED_ABOUT = 2010302;

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
// Empties the browser's storage, so that nothing kept there by one test reaches the next. The
// result of close is returned so that Vitest can wait for it.
afterEach(() => {
  localStorage.clear();
  return world.close();
});

/**
 * Several buttons can share a name, so place picks one in document order, starting from 0.
 */
const press = async (name: string | RegExp, place = 0) => {
  const { user } = visit;
  await user.click((await screen.findAllByRole('button', { name }))[place]!);
};
let visit: Awaited<ReturnType<typeof playRound>>;

/**
 * Returns only when all four comments are counted, answers included, so a test can rely on 4 as
 * its starting number.
 */
async function openComments(login?: string) {
  visit = await playRound(world, TALKED_ABOUT, 'aurora', login);
  await world.store.dispatch(loadUser('aurora', selectIdentity(world.store.getState()).userId));
  await press('Ver comentários');
  await screen.findByText('Comentários (4)');
}

// The flags are text, as isTrue accepts them. In the first row the refusal of comments wins
// although the activity is done; in the second, comments are allowed but come too early.
test.each([
  { comment: 'false', isDone: 'true', says: 'This activity does not accept comments.' },
  { comment: 'true', isDone: 'false', says: 'Comments become available after you complete the activity.' },
])('an activity with comments "$comment", done "$isDone", says why there are none', (row) => {
  const activity = { activityId: '1', type: '', commentAnswerMoment: 'ActivitiesCommentAfteDone', ...row };
  drawInApp(
    <ActivitySideMenuComments
      round={{}}
      activity={activity as RoundActivity}
      changes={0}
      onChange={() => undefined}
    />,
  );
  screen.getByText(row.says);
});

// Keeps an unsent text in the main box while an answer is sent from a second box, then closes and
// opens the panel to see whether the text is still there.
test('a typed comment stays after an answer to another comment and a look at the points', async () => {
  await openComments();
  const box = () => screen.findByRole('textbox', { name: /^Escreva um comentário/ });
  await visit.user.type(await box(), 'Eu também colei');
  // Ignores the accessibility rule about the order of headings, because the activity's page has headings of
  // its own.
  expect((await barriers()).filter((barrier) => !barrier.startsWith('heading-order'))).toEqual([]);

  await press(/^Responder/, 3);
  await visit.user.type(await screen.findByRole('textbox', { name: 'Escreva uma resposta' }), 'Da torra.');
  await press('Enviar');
  await screen.findByText('Comentários (5)');
  // The answer's box closes only after the post has succeeded.
  expect(screen.queryByRole('textbox', { name: 'Escreva uma resposta' })).toBeNull();

  // The first button of this name opens the side menu on a phone.
  await press('Ver pontuação', 1);
  await press('Ver comentários');
  expect(await box()).toHaveProperty('value', 'Eu também colei');
  // Looks inside the list item of the comment that was answered, because the text anywhere else on
  // the page would not show that the answer has the right parent.
  const answers = within((await screen.findByText(/Trinta dias contam/)).closest('li')!);
  answers.getByText('Da torra.');
});

test('a comment that is being sent is there once after the learner has looked at the points', async () => {
  await openComments();
  const box = () => screen.findByRole('textbox', { name: /^Escreva um comentário/ });
  await visit.user.type(await box(), 'Trinta dias da torra.');
  // Holds the post back for 1.5 seconds, so that the panel is closed and opened again while the
  // comment is still on its way.
  world.sandbox.faults.add({ on: 'POST /api/*/commentActivity', delay: 1500 });
  await press('Enviar');
  await press('Ver pontuação', 1);
  await press('Ver comentários');
  // The reopened box must still know about the running post. Then the count goes from 4 to 5, not
  // 6, and the box is empty, so the sent text does not come back as a draft.
  await screen.findByRole('button', { name: 'Enviando...' });
  await screen.findByText('Comentários (5)');
  expect(await box()).toHaveProperty('value', '');
});

test('an administrator deletes a comment with its answers', async () => {
  await openComments('marina');
  await press(/^Excluir/);
  const question = within(await screen.findByRole('alertdialog'));
  await visit.user.click(question.getByRole('button', { name: 'Confirmar' }));
  // Three of the four disappear: the comment and its two answers.
  await screen.findByText('Comentários (1)');
  // Checks the stored comments too, since the panel alone can't show whether answers were left
  // behind without their comment.
  await waitFor(() =>
    expect(world.sandbox.world.instances[0]!.activity_comments.map(({ user_id }) => user_id)).toEqual([109]),
  );
});

test('the comments are below a player that fills the page’s height', async () => {
  const { environments } = world.sandbox.world.instances[0]!;
  const { settings } = environments.find(({ record }) => record.competition_id === 201)!;
  changeSetting(settings, 'display_full_screen_height', { enabled: true });
  world.signIn('aurora', 'ana');
  // The setting is changed in the sandbox first and loaded afterwards, because the page decides on
  // the place of the comments from the store.
  await world.store.dispatch(loadCompetitionSettings('aurora', '201'));
  await openComments();
  expect(screen.getByText('Comentários (4)').closest('.Activity__commentsContainer')).toBeTruthy();
});
