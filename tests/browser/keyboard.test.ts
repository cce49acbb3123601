/*
 * Checks that keyboard and screen reader users can get through learner and administrator tasks.
 * `visit` signs a person in, installs `listen` in the page and returns helpers: `goTo` moves by
 * key presses, `lands` expects the application to have moved the focus, and `hears` looks for an
 * announcement. The difference between `goTo` and `lands` carries the tests, since a step that the
 * application should make must not be replaced by pressing Tab. Injected faults on the shared
 * application cause the failures and delays.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/**
 * Records the texts of live regions, which screen readers speak. Texts outside of an open dialog don't count.
 */
function listen() {
  // This function runs inside the page, so it can use nothing from the test file. The window holds
  // the same array that the observers fill, which lets `visit` read it later.
  const heard: string[] = [];
  Object.assign(window, { heard });
  const attach = Element.prototype.attachShadow;
  // An ordinary function is needed here: `this` is the element that gets the shadow root, and the
  // observer's arrow function uses it too.
  Element.prototype.attachShadow = function (init) {
    const root = attach.call(this, init);
    new MutationObserver((changes) => {
      // With several dialogs open, the last one in document order counts. Regions outside of it
      // are ignored.
      const dialog = [...document.querySelectorAll('[aria-modal="true"]')].at(-1);
      if (dialog && !dialog.contains(this)) return;
      for (const { addedNodes } of changes) for (const node of addedNodes) heard.push(node.textContent ?? '');
    }).observe(root, { childList: true });
    // The observer sees nodes added directly to the shadow root. Changes deeper inside, or edits
    // to existing text, are not recorded.
    return root;
  };
}

/** Whether an element is visible and not covered by bars or dialogs. */
function isInSight(element: Element) {
  const { left, top, width, height } = element.getBoundingClientRect();
  // Tests the element's centre: with left 100 and width 40, x is 120. Outside of the viewport the
  // result is null, which counts as not in sight. A hit on a child or on a surrounding element is
  // accepted.
  const seen = document.elementFromPoint(left + width / 2, top + height / 2);
  return seen !== null && (element.contains(seen) || seen.contains(element));
}

/** Signs in as a person who uses the keyboard and a screen reader. */
async function visit(login: string, isAdministrator = false) {
  const page = await application.open(`/_sandbox/enter?customerId=aurora&login=${login}`, {
    isAdministrator,
    reducedMotion: 'reduce',
  });
  // An init script takes effect when a document loads, so the page that is already open has to be
  // reloaded. Each load also starts with an empty `heard`.
  await page.addInitScript(listen);
  await page.reload();
  const hasFocus = (place: Locator) => place.evaluate((element) => element === document.activeElement);
  const heard = () => page.evaluate(() => (window as unknown as { heard: string[] }).heard);
  const press = (key: string) => page.keyboard.press(key);
  return {
    page,
    press,
    /** Expects the application to move the focus to this element. */
    async lands(place: Locator) {
      await place.waitFor();
      await expect.poll(() => hasFocus(place)).toBe(true);
    },
    // An entry must equal the whole text. Entries stay in the list, so something said earlier in
    // the same document also matches.
    hears: (text: string) => expect.poll(heard).toContain(text),
    async goTo(place: Locator, key = 'Tab') {
      await place.waitFor();
      // The key is pressed before the focus is checked, so an element that already has the focus
      // is not found at once. After 60 presses the search gives up with an error instead of
      // circling through the page.
      for (let steps = 0; steps < 60; steps += 1) {
        await press(key);
        if (await hasFocus(place)) return expect(await place.evaluate(isInSight)).toBe(true);
      }
      throw new Error(`The keyboard does not reach ${place}.`);
    },
  };
}

/**
 * A list and the dialogs opened from it can have buttons of the same name; the last one in the
 * document is taken.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last();

test('a learner goes from the environment through a module to its result by keyboard, and hears each step', async () => {
  const { page, press, goTo, lands, hears } = await visit('ana');
  const heading = (name: string) => page.getByRole('heading', { name, level: 1 });
  const question = (name: RegExp) => page.getByRole('group', { name });
  const confirm = async () => {
    await goTo(button(page, 'Confirmar'));
    await press('Enter');
  };
  /** Closes the feedback to an answer and waits for the next question. */
  const goOn = async (next: RegExp) => {
    await lands(button(page, 'OK'));
    await press('Enter');
    await lands(question(next));
  };
  await goTo(button(page, 'Acessar: Do grão à xícara'));
  await press('Enter');
  await lands(heading('Origem e colheita'));
  await goTo(button(page, /Cinco perguntas sobre a lavoura/));
  await press('Enter');
  await lands(heading('Cinco perguntas sobre a lavoura'));

  await goTo(page.getByRole('radio', { name: 'Recebe menos chuva' }));
  // The arrow key moves on within the radio group, so the answer is a neighbour of the option
  // reached by Tab.
  await press('ArrowDown');
  application.sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await confirm();
  await hears('Não foi possível enviar sua resposta. Ela continua aqui: tente de novo.');
  // Enter is pressed without looking for the button again: after the failure the focus must still
  // be on it, and the answer must still be chosen.
  await press('Enter');
  await goOn(/^Atividade 2 de 5: \S/);
  await goTo(page.getByRole('checkbox').first());
  await press('Space');
  await confirm();
  await goOn(/^Atividade 3 de 5: \S/);
  // Each statement is a radio group of its own and needs a choice before the answer is confirmed.
  for (const statement of await page.getByRole('radiogroup').all()) {
    await goTo(statement.getByRole('radio').first());
    await press('Space');
  }
  await confirm();
  await goOn(/^Atividade 4 de 5: \S/);
  await goTo(page.getByRole('radio').first());
  await press('Space');
  await confirm();
  // The fourth answer leads straight to the fifth question. There is no feedback to close, so
  // `goOn` would wait in vain for its OK button.
  await lands(question(/^Atividade 5 de 5: \S/));
  await goTo(page.getByRole('textbox'));
  await page.keyboard.type('Provar sem açúcar.');
  await confirm();

  await lands(page.getByRole('dialog', { name: /Módulo concluído!.*pontos/ }));
  await goTo(button(page, 'Continuar'));
  await press('Enter');
  await lands(heading('Origem e colheita'));
});

test('a page that is still loading leaves the focus where a screen reader has taken it', async () => {
  const { page, lands } = await visit('ana');
  // The delay keeps the track loading long enough to move the focus elsewhere in the meantime.
  application.sandbox.faults.add({ on: 'GET /ws/getTrack.aspx', delay: 1500 });
  await button(page, 'Acessar: Do grão à xícara').click();
  // The application first places the focus itself. Moving to the bell before that would test a
  // different moment.
  await page.locator('main:focus, main h1:focus').waitFor();
  const bell = button(page, /^Notificações/);
  await bell.focus();
  await page.getByRole('heading', { name: 'Origem e colheita', level: 1 }).waitFor();
  await lands(bell);
});

test('an administrator adds a question with three choices from list to list by keyboard, and hears each step', async () => {
  const { page, press, goTo, lands, hears } = await visit('marina', true);
  const dialog = (name: string) => page.getByRole('dialog', { name });
  const field = (name: RegExp) => dialog('Nova atividade').getByLabel(name);
  await goTo(button(page, 'Ativar área administrativa'));
  await press('Enter');
  await goTo(button(page, 'Gerenciar'), 'Shift+Tab');
  await press('Enter');
  await goTo(button(page, 'Atividades'));
  await press('Enter');
  await lands(dialog('Atividades'));
  await goTo(dialog('Atividades').getByRole('searchbox'));
  await page.keyboard.type('moagem de');
  await hears('Nenhum resultado encontrado');

  await goTo(page.getByRole('link', { name: 'Atividade', exact: true }));
  await press('Enter');
  await lands(dialog('Nova atividade'));
  await goTo(button(page, /^Múltipla escolha/));
  await press('Enter');
  await lands(dialog('Nova atividade'));
  await goTo(field(/^Nome/));
  await page.keyboard.type('Moagem de domingo');
  // `place` counts from 0 and the labels from 1, so "Fina" goes into "Alternativa 1".
  for (const [place, text] of ['Fina', 'Média', 'Grossa'].entries()) {
    await goTo(field(new RegExp(`^Alternativa ${place + 1}`)));
    await page.keyboard.type(text);
  }
  await goTo(button(page, 'Confirmar'));
  await press('Enter');
  // No alternative is marked as correct yet, so confirming must be refused aloud.
  await hears('Marque pelo menos uma alternativa correta.');

  // Adds a fourth alternative and removes it. Holding the key or pressing it again must not remove the third
  // one.
  await goTo(button(page, 'Adicionar'), 'Shift+Tab');
  await press('Enter');
  await lands(field(/^Ordem 4/));
  await goTo(button(page, 'Remover 4'));
  await page.keyboard.down('Enter');
  // A second `down` without an `up` between them is sent as the automatic repeat of a held key.
  await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  await press('Enter');
  await lands(button(page, 'Adicionar'));
  // Three are left only if the repeated key removed no other alternative and the last Enter added
  // none.
  expect(await page.getByRole('button', { name: /^Remover/ }).count()).toBe(3);

  await goTo(field(/^Correta 2/), 'Shift+Tab');
  await press('Space');
  await goTo(button(page, 'Confirmar'));
  await press('Enter');
  await lands(dialog('Atividades'));
  await hears('Salvo com sucesso!');
  await goTo(page.getByRole('checkbox', { name: /Moagem de domingo$/ }));
});
