import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('in frames of another site, which browsers refuse all storage, each learner has a session of their own', async () => {
  const enter = (login: string) => `${application.address}/_sandbox/enter?customerId=aurora&login=${login}`;
  const tab = await application.open('/_sandbox/enter?customerId=aurora&login=davi');
  const site = await tab.context().newPage();
  await site.goto(`${application.address}/_sandbox/academy`);
  const learners = { ana: 'Ana Ribeiro', silvia: 'Sílvia Campos' };
  await site.setContent(
    Object.keys(learners)
      .map((login) => `<iframe name="${login}" src="${enter(login)}"></iframe>`)
      .join(''),
  );
  const frames = Object.entries(learners).map(([login, name]) => ({
    frame: site.frame(login)!,
    person: site.frameLocator(`[name=${login}]`).getByText(name).first(),
  }));
  for (const { person } of frames) await person.waitFor();
  for (const { frame, person } of frames) {
    expect(await frame.evaluate(() => document.cookie)).toBe('');
    await frame.evaluate(() => {
      document.body.replaceChildren();
      window.location.reload();
    });
    await person.waitFor();
  }
  await tab.reload();
  await tab.getByText('Davi Moreira').first().waitFor();
});
