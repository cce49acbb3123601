/*
 * Writes a message in two languages, sends it as a test and then to everybody, and reads it as a
 * learner. Responses are lost on purpose on the way, and the sandbox's list of recipients shows
 * that repeating a step adds nobody twice. The sandbox's clock decides how far the sending has
 * come, so the test moves it by hand.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { memberOf } from '../../sandbox/world/environments';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('a message in two languages is tried out and reaches everybody once, though its response is lost', async () => {
  const { sandbox, address, open } = application;
  const company = sandbox.world.instances[0]!;
  const environment = company.environments.find(({ record }) => record.competition_id === 201)!;
  // Worked out from the world, so the expected numbers follow the sandbox's people.
  const members = company.people.filter((person) => memberOf(environment, person));
  const page = await open('/_sandbox/enter?customerId=aurora&login=marina', { isAdministrator: true });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  await page.goto(`${address}/#/menu?editor=notification/add`);

  await page.getByRole('button', { name: 'Notificação', exact: true }).click();
  await page.getByRole('button', { name: 'Escolher destinatários' }).click();
  await page.getByRole('button', { name: 'Adicionar filtro' }).click();
  await page.getByLabel('Filtrar por').selectOption('competition');
  await page.getByRole('row', { name: 'Do grão à xícara' }).getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Confirmar' }).first().click();
  await page.getByRole('tab', { name: /Destinatários/ }).click();
  await page.getByRole('row', { name: 'Emily Carter' }).waitFor();
  await page.getByRole('button', { name: 'Confirmar' }).last().click();

  // Fields only accept text after they have the focus.
  const fill = async (name: string, text: string) => {
    await page.getByLabel(name, { exact: true }).click();
    await page.getByLabel(name, { exact: true }).fill(text);
  };
  const write = async (title: string, text: string) => {
    await fill('Título', title);
    await fill('Texto', text);
  };
  await write('Colheita no sábado', 'Venha, [NOME]!');
  await page.getByRole('button', { name: 'Inglês' }).click();
  await fill('Título', 'Harvest on Saturday');
  sandbox.faults.add({ on: 'POST /api/*/notificationMiddleware', lose: true });
  // Taken before the first save, because the message may exist only once even though the response
  // to its creation is lost.
  const before = company.messages.length;
  await page.getByRole('button', { name: 'Salvar' }).click();
  // English has a title but no text yet, and the editor says so.
  await page.getByText('Em inglês falta').waitFor();
  await page.getByRole('button', { name: 'Salvar rascunho' }).waitFor();
  await page.getByRole('button', { name: 'Inglês' }).click();
  await write('Harvest on Saturday', 'Come along, [NOME]!');
  const send = page.getByRole('button', { name: 'Enviar', exact: true });
  await send.click();
  expect(company.messages).toHaveLength(before + 1);
  // The object is kept, so later checks of `recipients` see what further requests have added.
  const message = company.messages.at(-1)!;

  await page.getByRole('button', { name: 'Enviar teste' }).click();
  await page.getByText('Teste enviado').waitFor();
  expect(message.recipients).toHaveLength(1);
  await page.keyboard.press('Escape');
  sandbox.clock.advance(5000);

  await send.click();
  await page.getByText(`${members.length} pessoa(s)`).waitFor();
  sandbox.faults.add({ on: 'PUT /api/*/notificationMiddleware/*', lose: true });
  await page.getByRole('button', { name: 'Enviar a todos' }).click();
  await page.getByText('O envio começou').waitFor();
  // Turn the clock back, so that the message isn't sent yet on a slow machine.
  sandbox.clock.advance(-60_000);
  // One recipient comes from the test and the others from the environment. With 10 members that
  // makes 11, and sending twice would make 21.
  expect(message.recipients).toHaveLength(1 + members.length);
  await page.getByRole('button', { name: 'Fechar' }).last().click();
  // A second attempt during the sending is answered with a notice.
  await send.click();
  await page.getByText('ainda está sendo enviada').waitFor();

  await page.getByRole('tab', { name: 'Envios' }).click();
  const figures = () => page.locator('.AnalyticsCardBadge__value').allTextContents();
  // The recipient of the test counts here, too.
  const all = String(members.length + 1);
  await page.getByRole('button', { name: 'Atualizar' }).click();
  await expect.poll(figures).toEqual([all, '0', all, '0']);
  // Together with the minute taken back above, the clock ends a minute ahead. The whole number
  // then moves from the third figure to the second.
  sandbox.clock.advance(120_000);
  await page.getByRole('button', { name: 'Atualizar' }).click();
  await expect.poll(figures).toEqual([all, all, '0', '0']);

  await page.getByRole('button', { name: 'Salvar rascunho' }).click();
  await page.locator('.NotificationItem--success').last().waitFor();
  // Saving the message afterwards must not send it again.
  expect(message.recipients).toHaveLength(1 + members.length);

  const learner = await open('/_sandbox/enter?customerId=aurora&login=emily');
  await learner.goto(`${address}/#/competition/201`);
  await learner.getByRole('button', { name: /Notifications/ }).click();
  // Emily reads the English version, with `[NOME]` replaced by her name.
  await learner.getByText('Come along, Emily Carter!').waitFor();
  expect(await learner.getByText('Harvest on Saturday').count()).toBe(1);
  // General notifications that were seen in one environment don't count as new in another.
  await learner.goto(`${address}/#/competition/202`);
  // The exact name matters: a label that also held a number of new messages wouldn't match.
  await learner.getByRole('button', { name: 'Notifications', exact: true }).click();
  await learner.getByText('Harvest on Saturday').waitFor();
});
