/*
 * Plays whole modules against a sandbox server and follows a file from the chooser to the stored
 * answer. Each test starts a fresh world, opens a round as a learner, and then compares what the
 * page shows with what the sandbox's attempt contains. Faults added to the sandbox make requests
 * fail, slow down or wait, which opens the moments in which an upload can go wrong. Several tests
 * also change the attempt directly, behind the page's back, to imitate events that the page has
 * not heard of.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadInstanceSettings } from '~/core/instance/loads';
import { sendOfflineAnswers } from '~/core/round/sendOfflineAnswers';
import { isUploading } from '~/shell/ui/inputs/uploads';
import { findPerson } from '../../../../sandbox/world/people';
import { handOutAttempt } from '../../../../sandbox/world/playing';
import { findRound } from '../../../../sandbox/world/rounds';
import { playRound } from '../../../../tests/playRound';
import { startWorld } from '../../../../tests/world';

/**
 * This and the next number are ids of rounds, whereas `ESSAY` is the id of an activity that one
 * test puts into a round.
 */
const PICTURE_FIRST = 2020301;
const DOCUMENT = 2020302;
const ESSAY = 32_008;

/**
 * Replaced before each test, because the tests change rounds, attempts and faults in place.
 */
let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Looks the attempt up anew on each call, so that checks see the current state. The result is
 * undefined as long as the learner has no attempt at the round.
 */
const attemptAt = (roundId: number) =>
  world.sandbox.world.instances[0]!.attempts.find(
    ({ round_id, user_id }) => round_id === roundId && user_id === 101,
  );
const answersAt = (roundId: number) => attemptAt(roundId)?.answers.map(({ text }) => text);

const chooser = () => waitFor(() => document.querySelector<HTMLInputElement>('input[type=file]')!);
const report = (name: string, megabytes = 0.1) => {
  const file = new File(['%PDF'], name, { type: 'application/pdf' });
  // Overrides the size that the page reads, so that a file of 50.01 MB can be tested without
  // allocating it.
  Object.defineProperty(file, 'size', { value: megabytes * 1024 * 1024 });
  return file;
};

test('a file is checked before the upload, and stays chosen if the upload fails', async () => {
  const { user } = await playRound(world, DOCUMENT);
  await screen.findByText('Escolher arquivo');
  await world.store.dispatch(loadInstanceSettings('aurora'));
  // Simulates a dropped file, because the file chooser would not offer forbidden types.
  const choose = async (file: File) => fireEvent.change(await chooser(), { target: { files: [file] } });

  for (const [file, objection] of [
    [report('ficha.zip'), /formatos: pdf, .*docx/],
    [report('ficha.pdf', 50.01), /ultrapassa 50 MB/],
  ] as const) {
    await choose(file);
    expect((await screen.findByRole('alert')).textContent).toMatch(objection);
    // A refused file must not become sendable, so the send button has to be missing along with the
    // message.
    expect(screen.queryByRole('button', { name: 'Enviar' })).toBeNull();
  }

  world.sandbox.faults.add({ on: 'POST /ws/fileUpload/FileUploader.ashx', status: 500 });
  // The extension in capitals has to pass the same check that refused the zip file.
  await choose(report('FICHA DE PROVA.PDF'));
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  // The retry sends the same file without choosing it again, and this time the upload must
  // succeed.
  await user.click(await screen.findByRole('button', { name: 'Tentar novamente' }));
  await screen.findByText('Suas respostas aguardam correção.');
  expect(answersAt(DOCUMENT)).toEqual(['100']);
});

/** Opens the module with a document whose answer has never arrived. */
async function playWithStoredFile() {
  const instance = world.sandbox.world.instances[0]!;
  const person = findPerson(instance, 101);
  const play = {
    ...findRound(instance, DOCUMENT),
    instance,
    person,
    world: world.sandbox.world,
    now: new Date(),
  };
  const attempt = handOutAttempt(play)!;
  // The file is in the attempt but no answer is added, which is the state after an upload whose
  // answer got lost. This must happen before the round is opened, so that the page finds the file
  // when it loads.
  attempt.files[play.round.activities[0]!.activity_id] = '{origin}/files/aurora/ficha%20de%20prova.pdf';

  const { user } = await playRound(world, DOCUMENT);
  // The stored address has escaped spaces, while the learner sees the readable name.
  await screen.findByRole('button', { name: 'ficha de prova.pdf' });
  return user;
}

test('a stored file only has to be confirmed, also after another one was refused or has failed', async () => {
  const user = await playWithStoredFile();
  world.sandbox.faults.add({ on: 'POST /ws/fileUpload/FileUploader.ashx', status: 500 });
  await user.upload(await chooser(), report('melhor.pdf'));
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  // Removing the failed file brings the confirmation of the stored one back.
  await user.click(await screen.findByRole('button', { name: 'Remover' }));
  expect(screen.getByTestId('Activity__Confirm')).toBeTruthy();
  // A refused file never replaces the stored one, so the confirmation below must still work.
  fireEvent.change(await chooser(), { target: { files: [report('ficha.zip')] } });
  await screen.findByRole('alert');
  await user.click(screen.getByTestId('Activity__Confirm'));
  await waitFor(() => expect(answersAt(DOCUMENT)).toEqual(['100']));
});

test('once a better file is chosen, the stored one can no longer be confirmed', async () => {
  const user = await playWithStoredFile();
  const confirmation = () => screen.queryByTestId('Activity__Confirm');
  expect(confirmation()).toBeTruthy();
  await user.upload(await chooser(), report('melhor.pdf'));
  expect(confirmation()).toBeNull();
  // The delay keeps the upload running while the next check looks for the confirmation. Confirming
  // then would hand in the old file.
  world.sandbox.faults.add({ on: 'POST /ws/fileUpload/FileUploader.ashx', delay: 300 });
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  expect(confirmation()).toBeNull();
  await waitFor(() => expect(answersAt(DOCUMENT)).toEqual(['100']));
  expect(Object.values(attemptAt(DOCUMENT)!.files)).toEqual([expect.stringContaining('melhor')]);
});

test('a file is not sent once another device has handed one in, and the learner is told', async () => {
  const { user } = await playRound(world, DOCUMENT);
  await screen.findByText('Escolher arquivo');
  await user.upload(await chooser(), report('segunda.pdf'));
  const { activity_id } = findRound(world.sandbox.world.instances[0]!, DOCUMENT).round.activities[0]!;
  const attempt = attemptAt(DOCUMENT)!;
  // Written straight into the attempt after the page has loaded, so the page still believes that
  // nothing was handed in.
  attempt.files[activity_id] = '{origin}/files/aurora/primeira.pdf';
  attempt.answers.push({
    ...{ activity_id, text: '100', answered_at: new Date().toISOString() },
    ...{ is_late: false, share: 0, feedback: '' },
  });
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  await screen.findByRole('alertdialog', { name: /Vale a primeira resposta/ });
  await screen.findByRole('button', { name: 'primeira.pdf' });
  // The first file must remain: the second one was neither stored over it nor counted.
  expect(attempt.files[activity_id]).toContain('primeira');
});

test('a file is not sent once its attempt has ended, and the learner is told', async () => {
  const { user } = await playRound(world, DOCUMENT);
  await screen.findByText('Escolher arquivo');
  await user.upload(await chooser(), report('tarde.pdf'));
  // Ends the attempt only after the file was chosen, so the page learns of it no sooner than on
  // sending.
  Object.assign(attemptAt(DOCUMENT)!, { ended_at: new Date().toISOString(), status_id: 'reprovado' });
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  await screen.findByRole('alertdialog', { name: /Não contou: “Ficha de prova/ });
  expect(attemptAt(DOCUMENT)!.files).toEqual({});
});

test('an upload goes on after the learner has left its activity, and the file is there when they come back', async () => {
  const { round } = findRound(world.sandbox.world.instances[0]!, PICTURE_FIRST);
  // The round is changed before it is opened: the learner needs to move freely between activities,
  // and the second activity must be one with a text field.
  round.allow_navigation = true;
  round.activities[1]!.activity_id = ESSAY;
  const { user } = await playRound(world, PICTURE_FIRST);
  await screen.findByText('Escolher arquivo');
  await user.upload(await chooser(), new File(['picture'], 'coracao.jpg', { type: 'image/jpeg' }));
  // Long enough for the upload to be still running while the learner goes on, tries to close the
  // tab and comes back.
  world.sandbox.faults.add({ on: 'POST /ws/fileUpload/FileUploader.ashx', delay: 4000 });
  await user.click(screen.getByRole('button', { name: 'Enviar' }));

  await user.click(screen.getByRole('button', { name: 'Próximo' }));
  await screen.findByRole('textbox');
  // Makes the browser ask before it closes the tab.
  const closing = new Event('beforeunload', { cancelable: true });
  window.dispatchEvent(closing);
  expect(closing.defaultPrevented).toBe(true);
  await user.click(screen.getByRole('button', { name: 'Anterior' }));
  await screen.findByText(/coracao.jpg/);
  // While the file is on its way, no other one can be chosen.
  expect(await chooser()).toHaveProperty('disabled', true);
  await user.click(screen.getByRole('button', { name: 'Próximo' }));
  await user.type(await screen.findByRole('textbox'), 'O primeiro');
  await waitFor(() => expect(answersAt(PICTURE_FIRST)).toEqual(['100']));
  await user.type(screen.getByRole('textbox'), ' é mais doce.');
  // The upload's answer arrived between the two pieces of typing; it must not reset the text or
  // take the learner elsewhere.
  expect(screen.getByRole('textbox')).toHaveProperty('value', 'O primeiro é mais doce.');
});

test('a file that is stored after the learner has left the module is handed in, also after a failure', async () => {
  const { user, router } = await playRound(world, DOCUMENT);
  await screen.findByText('Escolher arquivo');
  await user.upload(await chooser(), report('ficha.pdf'));
  // Holds the upload until it is released, so that it surely ends after the learner has left.
  const upload = world.sandbox.faults.hold('POST /ws/fileUpload/FileUploader.ashx');
  await user.click(screen.getByRole('button', { name: 'Enviar' }));
  // Leaving before the upload has begun would test something else.
  await waitFor(() => expect(isUploading()).toBe(true));
  await router.navigate('/competition/202/track/20203');
  await screen.findByRole('heading', { name: 'Trilha' });
  // The file gets stored but handing in its answer fails. The answer must then be kept, so that
  // sending the offline answers below delivers it.
  world.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await upload.release();
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  expect(answersAt(DOCUMENT)).toEqual([]);
  await world.store.dispatch(sendOfflineAnswers());
  expect(answersAt(DOCUMENT)).toEqual(['100']);
});
