/*
 * Opens the built HTML pages one by one and checks that they recover from trouble while loading: a
 * missing configuration, late answers, a missing script and a lost connection. A table of
 * addresses and expected texts feeds two groups of tests. The faults of the configuration are set
 * once and are shared by the whole file.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
  // Pages must open even if a company has no configuration of its own and the server responds late.
  application.sandbox.faults.add({ on: 'GET /customer/*/config.json', status: 404, delay: 3000, times: 99 });
});
afterAll(() => application.stop());

/**
 * The text must be one that appears once the page works, since the tests take it as the sign that
 * it has opened.
 */
const PAGES: [path: string, text: string][] = [
  ['/', 'Empresa'],
  ['/customer/tolvar/custom_auth/', 'E-mail'],
  ['/customer/dravik/custom_auth/', 'Sou colaborador'],
  ['/customer/zelmor/top50.html', 'Posição'],
  ['/authenticate/googleSignIn/', 'Entrar com o Google'],
  ['/authenticate/microsoftSignIn/', 'Iniciar Sessão'],
  ['/externalOAuths/teamsMiddleware/', 'Autenticando, aguarde'],
  ['/certificates/CertificatePrint.html', 'Para visualizar e baixar o certificado'],
  ['/components/pdfViewer/viewer.html', 'Não foi possível abrir este documento.'],
];

test.each(PAGES)('the page %s opens, also from the browser’s cache', async (path, text) => {
  const page = await application.open(path);
  const content = page.getByText(text).first();
  await content.waitFor();
  await page.reload({ waitUntil: 'networkidle' });
  // `isVisible` answers at once without waiting, which is why the reload waits for the network to
  // become idle.
  expect(await content.isVisible()).toBe(true);
});

test.each(PAGES)(
  'the page %s says that one of its scripts is missing, and opens at another try',
  async (path, text) => {
    // Starts at a picture, so that none of the application's scripts is loaded before the route is
    // set.
    const page = await application.open('/favicon.svg');
    const source = await (await page.request.get(application.address + path)).text();
    // Takes the last script that the HTML names. The names contain parts that change with the
    // build, so they are read from the page.
    const script = `**/${source.match(/assets\/[\w-]+\.js/g)!.at(-1)}`;
    await page.route(script, (route) => route.fulfill({ status: 404 }));
    await page.goto(application.address + path);
    const tryAgain = page.getByRole('alert').getByRole('button', { name: 'Tentar de novo' });
    await tryAgain.waitFor();
    // The script has to be available again before the click, because the new attempt requests it.
    await page.unroute(script);
    await tryAgain.click();
    await page.getByText(text).first().waitFor();
  },
);

test('a sign-in page that opens although a request for a script failed keeps what people type', async () => {
  const page = await application.open('/favicon.svg');
  // Only the first request fails; later ones get through.
  await page.route('**/application-visitors*.js', (route) => route.abort(), { times: 1 });
  await page.goto(`${application.address}/customer/tolvar/custom_auth/`);
  const login = page.getByLabel('E-mail');
  await login.fill('joel.reis');
  // Going offline and back makes the browser announce a new connection. A page that reloaded
  // itself at that moment would lose the typed name.
  await page.context().setOffline(true);
  await page.context().setOffline(false);
  await page.waitForLoadState('networkidle');
  expect(await login.inputValue()).toBe('joel.reis');
});
