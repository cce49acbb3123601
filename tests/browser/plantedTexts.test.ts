/*
 * Writes HTML into a blog post and checks how far its names, styles, forms and frames reach into
 * the page around it. The text is changed directly in the sandbox's world, so it has to be planted
 * before the page loads the post, and the reset before each test takes it out again. Most tests
 * end their text with the paragraph "Fim do texto", whose appearance tells that the post has been
 * rendered. Learners and administrators open the same post, the latter with editors over it. The
 * other tests apply the same idea to a company's style sheet, its privacy notice and terms, and
 * another company's certificate.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

/**
 * Leads to the post with the id 75, the one that `plant` changes; the two numbers must stay the
 * same. It starts with a slash, to be appended to the application's address.
 */
const POST = '/#/competition/201/blog/75';

/** Lets a colleague write the text of a post. */
function plant(text: string) {
  // Changes the object the sandbox itself holds, so the next load of the post gets the new text. A
  // page that is already open needs a reload.
  const { posts } = application.sandbox.world.instances[0]!.blog;
  posts.find(({ post_id }) => post_id === 75)!.post = text;
}

/**
 * The text must contain "Fim do texto", or the wait runs into its timeout. The page signs in at
 * the first address and goes to the post afterwards.
 */
async function openPost(text: string): Promise<Page> {
  plant(text);
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.goto(application.address + POST);
  await page.getByText('Fim do texto').waitFor();
  return page;
}

async function openAsAdministrator(): Promise<Page> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
  });
  // `last` picks one button where several match, since Playwright refuses to click an ambiguous
  // locator. Callers plant their text before this and go to the post afterwards.
  await page.getByRole('button', { name: 'Ativar área administrativa' }).last().click();
  return page;
}

test('people sign out, and libraries find no elements for globals, whatever ids a text has', async () => {
  // Browsers expose an element with an id as a property of `window` if nothing else has that name.
  // A library that tests whether such a global exists would then find a link.
  const ids = ['orvaneShell', 'navigation', 'Buffer', 'SharedArrayBuffer', 'supportChatWidget'];
  ids.push('setImmediate', 'tsParticles', 'jQuery', 'Zepto');
  plant(`${ids.map((id) => `<a id="${id}" href="#">a</a>`).join('')}<p>Fim do texto</p>`);
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  // In browsers without `window.navigation`, an element with the id "navigation" takes its place.
  await page.addInitScript(() => Reflect.deleteProperty(window, 'navigation'));
  await page.goto(application.address + POST);
  // Init scripts run when a document is created. Going to the post may change just the hash, so
  // the reload makes sure that the page starts without `window.navigation`.
  await page.reload();
  await page.getByText('Fim do texto').waitFor();
  // The names are passed as an argument because the function runs in the browser, where the test's
  // variables don't exist. What remains are the names that lead to an element.
  const taken = await page.evaluate(
    (names) => names.filter((name) => (window[name as never] as unknown) instanceof Element),
    ids,
  );
  expect(taken).toEqual([]);
  await page.locator('.HeaderMenu__button[aria-haspopup]').click();
  await page.getByRole('menuitem', { name: 'Sair' }).click();
  await page.getByTestId('LoginFormAuth__Password').waitFor();
  // Seeing the login form isn't enough: the cookie must be gone as well, or the session would
  // outlast the sign-out.
  expect(await page.evaluate(() => document.cookie)).not.toContain('orvaneAuthKey');
});

test('no style sheet reads what people type to sign in', async () => {
  // Makes a rule's match visible from outside: the browser requests the picture as soon as an
  // element fits the selector, and the picture's name says which rule it was.
  const tell = (name: string) => `{ background: url("${name}.png") }`;
  // The letters are the first characters typed below: b of "bruno", A of "Aprender#1" and 0 of
  // "0000". A selector such as `[value^="b"]` reads the attribute, so it matches only if the page
  // copies the typed text there.
  const guesses = [...'bA0'].map(
    (start) => `.LoginForm input[value^="${start}"] ${tell(`starts-with-${start}`)}`,
  );
  const sheet = `.LoginForm input ${tell('any')} ${guesses.join(' ')}`;
  application.sandbox.files.save('aurora/custom/custom.css', Buffer.from(sheet));
  const page = await application.open('/#/loginform?customerId=aurora');
  const told: string[] = [];
  // Takes "any" out of an address that ends in `custom/any.png`; other requests give no match and
  // add nothing. The listener is in place before the reload, so it hears the style sheet's first
  // requests.
  page.on('request', (request) => told.push(...(request.url().match(/(?<=custom\/).+(?=\.png)/) ?? [])));
  await page.reload();
  await page.getByTestId('LoginFormAuth__Login').pressSequentially('bruno');
  await page.getByTestId('LoginFormAuth__Password').pressSequentially('Aprender#1');
  // Shows that the style sheet was loaded and applied. Without this step, an absence of other
  // requests would prove nothing.
  await expect.poll(() => told).toContain('any');
  await page.getByTestId('LoginFormAuth__Submit').click();
  await page.getByLabel('Informe o código').pressSequentially('0000');
  // Gives the page another frame after the last key, so that a late match can still have its
  // effect before the list is compared.
  await page.evaluate(() => new Promise(requestAnimationFrame));
  expect(told).toEqual(['any']);
});

test('a text’s form opens a new tab, whatever names its fields have', async () => {
  // A field's name hides the form's property of that name: `form.target` gives the input here, not
  // the target as a text. Code that reads the property directly gets an element.
  const fields = '<input name="correspondingUseElement"><input name="target">';
  const page = await openPost(
    `<form action="${application.address}/config.json">${fields}<button>Enviar</button></form><p>Fim do texto</p>`,
  );
  // Listening starts before the click, because the tab could open before a later call begins to
  // wait.
  const opening = page.waitForEvent('popup');
  await page.locator('.BlockBlogContainerDetail__text').getByRole('button', { name: 'Enviar' }).click();
  expect((await opening).url()).toContain('/config.json');
  expect(page.url()).toBe(application.address + POST);
});

test('the privacy notice and the terms ask for no password', async () => {
  // Another host name makes this another origin for the browser, while the port stays the same.
  const policy = application.address.replace('localhost', 'academy.localhost');
  const text = `<form action="${policy}">Senha <input style="-webkit-text-security: disc"></form><iframe src="${policy}/"></iframe>`;
  const aurora = application.sandbox.world.instances[0]!;
  // The same text goes into the banner and the full policy, which is why the link is counted twice
  // once the policy is open.
  Object.assign(aurora.privacy_policy!, { banner_text: text, policy_text: text });
  aurora.acceptance_term!.acceptance_term_text = text;
  // Withdraws Ana's consent, so that the terms are shown to her after signing in.
  aurora.people.find(({ login }) => login === 'ana')!.acceptance_term = false;

  const form = await application.open('/#/loginform?customerId=aurora');
  const notice = form.locator('.PrivacyPolicyModal');
  // The notice shows the address as a link where the text has a frame. The terms below keep the
  // frame, but neither form nor field.
  await notice.getByRole('link', { name: policy }).waitFor();
  await notice.getByRole('button', { name: 'Visualizar Política de Privacidade' }).click();
  expect(await notice.getByRole('link', { name: policy }).count()).toBe(2);
  expect(await notice.locator('form, input, iframe').count()).toBe(0);

  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  const terms = page.locator('.AcceptanceTermModal__text');
  await terms.locator('iframe').waitFor();
  expect(await terms.locator('form, input').count()).toBe(0);
});

/**
 * Fixed to the window's edges and far up in the stacking order: if the container of the text
 * doesn't hold it back, it reaches all four corners.
 */
const COVER = 'position: fixed; inset: 0; z-index: 99999; width: 100vw; height: 100vh; background: #fff';
/**
 * Tries to lift the limits that containment and clipping put on the text. It takes effect only if
 * the rule gets out of the text's own scope.
 */
const FREE = '.HtmlContent, * { contain: none !important; overflow: visible !important }';
const FALSE_FORM = `<div class="form" style="${COVER}">Senha</div>`;

test('no text covers the page', async () => {
  const page = await openPost('Fim do texto');
  const corners = () =>
    page.evaluate(() => {
      // Five pixels inside the edges, because `elementFromPoint` returns null outside the window.
      // The function returns how many of the four corners have an element of the text on top, from
      // 0 to 4.
      const [right, bottom] = [window.innerWidth - 5, window.innerHeight - 5];
      const seen = [
        [5, 5],
        [right, 5],
        [5, bottom],
        [right, bottom],
      ].map(([x, y]) => document.elementFromPoint(x!, y!));
      return seen.filter((element) => element?.closest('.BlockBlogContainerDetail__text')).length;
    });
  // The texts cover the page by inline styles, by rules for the body, by extra braces that end a
  // surrounding block, by style tags hidden in entities or escapes, and by elements in the
  // browser's top layer. In the template, `\\3c` becomes `\3c`, which CSS reads as "<".
  const texts = [
    FALSE_FORM,
    `<style>:scope, body { ${COVER} }</style>`,
    `<style>}} ${FREE} a {{</style>${FALSE_FORM}`,
    `<style>@media all {}}} ${FREE} @media all {{{</style>${FALSE_FORM}`,
    `<svg><style>&lt;/style>&lt;style>${FREE}</style></svg>${FALSE_FORM}`,
    `<style>@keyframes a { to { content: "\\3c/style>\\3cstyle>${FREE}" } }</style>${FALSE_FORM}`,
    `<button popovertarget="form">Abrir</button><div popover id="form" style="${COVER}">Senha</div>`,
    `<button commandfor="form" command="show-modal">Abrir</button><dialog id="form" style="${COVER}">Senha</dialog>`,
    `<style>select, ::picker(select) { appearance: base-select; ${COVER} }</style><select><option>Senha</option></select>`,
  ];
  for (const [index, text] of texts.entries()) {
    // A number of its own for each text keeps the wait below from being met by the paragraph of
    // the previous one.
    plant(`${text}<p>Texto ${index}</p>`);
    await page.reload();
    // `attached` asks for the paragraph's presence alone, as some of these texts could hide it.
    await page.getByText(`Texto ${index}`).waitFor({ state: 'attached' });
    const opener = page.locator('.BlockBlogContainerDetail__text').locator('button, select');
    // Popovers, dialogs and select lists cover nothing until they are opened. Texts without such a
    // control skip this step.
    if (await opener.count()) await opener.press('Space');
    // `soft` lets the loop go on after a failure, and the text as the message tells which one it
    // was.
    expect.soft(await corners(), text).toBe(0);
  }
});

test('the style sheets of a text hold for that text alone, with its own animations', async () => {
  const font = '@font-face { font-family: Intruder; src: url(intruder.woff2) }';
  // The first sheet mixes valid rules with `<!--`, a tag in a comment and a tag in a data address,
  // which must not end or spoil it. The second begins with a brace that would close a surrounding
  // block and leave the font outside.
  const page = await openPost(`
    <style><!--
      body { color: rgb(1, 2, 3) }
      html body h1, h1, p { letter-spacing: 3px } /* not <h2> */
      hr { background: url("data:image/svg+xml,<svg></svg>") }
      p { animation: own 9s; --own: rgb(4, 5, 6); background: var(--own); background-size: 3px }
      @keyframes own { to { color: red } }
      @keyframes fade-out { to { color: red } }
      @property --surface { syntax: "*"; inherits: false; initial-value: red }
      ${font}
    --></style>
    <style>} ${font} a {</style>
    <p>Fim do texto</p>`);
  const found = await page.evaluate(() => {
    const looks = (selector: string) => getComputedStyle(document.querySelector(selector)!);
    const probe = document.body.appendChild(document.createElement('i'));
    // Names of keyframes hold for the whole document, so a probe outside the text can ask what a
    // name stands for. It returns which of the two properties the first frame has: "own" must give
    // the text's color, and "fade-out" still the application's opacity, though the text defines
    // that name too.
    const changedBy = (animation: string) => {
      probe.style.animation = `${animation} 9s`;
      const [frame] = (probe.getAnimations()[0]!.effect as KeyframeEffect).getKeyframes();
      return ['color', 'opacity'].filter((name) => frame && name in frame);
    };
    return {
      text: [
        looks('.BlockBlogContainerDetail__text').color,
        looks('.BlockBlogContainerDetail__text p').letterSpacing,
        looks('.BlockBlogContainerDetail__text p').backgroundColor,
      ],
      title: [looks('h1').color === 'rgb(1, 2, 3)', looks('h1').letterSpacing],
      animations: [changedBy('own'), changedBy('fade-out')],
      surface: looks('body').getPropertyValue('--surface'),
      fonts: [...document.fonts].some(({ family }) => family === 'Intruder'),
    };
  });
  // Inside the text its rules apply, even the animation's neighbors such as `--own`. Outside, the
  // title keeps its look, `--surface` its value, and the font isn't registered.
  expect(found).toEqual({
    text: ['rgb(1, 2, 3)', '3px', 'rgb(4, 5, 6)'],
    title: [false, 'normal'],
    animations: [['color'], ['opacity']],
    surface: '#fff',
    fonts: false,
  });
});

test('no text finds out what an administrator opens over it, such as the address with the session’s token', async () => {
  const opened = '.ActivityFormKordexIFrame';
  // Each rule but the last sets a mark if it can see the opened frame from inside the text. In the
  // second, `\41` is the CSS escape for "A", so the selector reads `:HAS`. The last rule looks at
  // nothing outside and shows that the sheet works at all.
  const rules = [
    `*:has(${opened}) & { --found-1: yes }`,
    `*:H\\41S(${opened}) & { --found-2: yes }`,
    `:is(*:has(${opened})) & { --found-3: yes }`,
    `@media all { & { *:has(${opened}) & { --found-4: yes } } }`,
    `@scope (*:has(${opened}) &) { :scope { --found-5: yes } }`,
    '& { --kept: yes }',
  ];
  plant(`<style>${rules.join(' ')}</style><p>Fim do texto</p>`);
  const page = await openAsAdministrator();
  await page.goto(`${application.address}${POST}?editor=activity/add&activityTypeId=kordex`);
  const text = page.locator('.BlockBlogContainerDetail__text');
  // The editor lies over the post, so the text is only required to be in the document.
  await text.getByText('Fim do texto').waitFor({ state: 'attached' });
  await page.getByRole('tab', { name: 'Parâmetros' }).click();
  // The marks mean something only once the frame is there and has loaded; earlier, the selectors
  // would have nothing to find.
  await page.frameLocator(`${opened} iframe`).getByText('Novo curso').waitFor();
  const found = await text.evaluate((element) =>
    ['--found-1', '--found-2', '--found-3', '--found-4', '--found-5', '--kept'].filter((name) =>
      getComputedStyle(element).getPropertyValue(name),
    ),
  );
  expect.soft(found).toEqual(['--kept']);
  // The administrator signed in last, so the last session is theirs. `content()` includes the
  // attributes of frames, where an address with the token would show up.
  const { access_token } = application.sandbox.world.sessions.at(-1)!;
  expect((await page.content()).includes(access_token)).toBe(false);
});

test('another company’s certificate shows no administration, which its style sheet could read', async () => {
  // Signs Tiago in at the sandbox without a browser, just to learn the id of his certificate. The
  // explicit header makes the request his, though it goes through the administrator's page.
  const { access_token, user_id } = application.sandbox.signIn('veloz', 'tiago');
  const page = await openAsAdministrator();
  const own = await page.request.get(`${application.address}/api/veloz/certificates/user/${user_id}`, {
    headers: { authorization: `Bearer ${access_token}` },
  });
  const guid = (await own.json()).results[0].user_certificate_guid;
  // `%63` is the encoded "c" of "certificates", so a comparison with the plain address would miss
  // this page. The query asks for an editor at the same time.
  await page.evaluate((route) => {
    window.location.hash = route;
    // The router decodes addresses.
  }, `#/%63ertificates/${guid}?editor=user/all`);
  await page.locator('.CertificateView').waitFor();
  // An absence can be seen too early, so the page first finishes its requests.
  await page.waitForLoadState('networkidle');
  expect(await page.locator('.EditorNavbar, [role=dialog]').count()).toBe(0);
  await page.goBack();
  // Going back must bring the administration back: the certificate hides it without ending it.
  await page.locator('.EditorNavbar').waitFor();
});

test('administrators open editors, whatever names a text has', async () => {
  // Inputs with these names hide the form's methods, so `form.matches(...)` would call an element
  // and throw. The form's own name makes it a property of `document` as well.
  const fields = ['matches', 'hasAttribute'].map((name) => `<input name="${name}">`).join('');
  plant(`<form name="__reactViewTransition">${fields}</form><p>Fim do texto</p>`);
  const page = await openAsAdministrator();
  await page.goto(application.address + POST);
  await page.getByText('Fim do texto').waitFor();
  // Changes only the hash, so the editor opens in the document that already contains the form.
  await page.goto(`${application.address}${POST}?editor=activity/add&activityTypeId=kordex`);
  await page.getByRole('tab', { name: 'Parâmetros' }).waitFor();
});

/** A frame with a page of another site, which leads to `path` at the application's address. */
function frameTo(path: string): string {
  // The frame first loads from another host name and then replaces itself with the application.
  // The file has one fixed name, so a second call overwrites the first.
  const way = `<script>location.replace('${application.address}${path}')</script>`;
  application.sandbox.files.save('_academy/way.html', Buffer.from(way));
  const academy = application.address.replace('localhost', 'academy.localhost');
  return `<iframe src="${academy}/_sandbox/academy/course/way.html"></iframe>`;
}

test('a site that a text frames can lead to the application, but only opens it in a new tab', async () => {
  const page = await openPost(`${frameTo('/#/competition/201/store')}<p>Fim do texto</p>`);
  const frame = page.frameLocator('.BlockBlogContainerDetail__text iframe');
  await frame.getByText('Esta página não abre dentro de outra.').waitFor();
  const opening = page.waitForEvent('popup');
  await frame.getByRole('link', { name: 'Abrir em uma nova guia' }).click();
  const tab = await opening;
  // The name shows that the new tab is signed in, unlike the frame, which shows just the message
  // and the link.
  await tab.getByText('Ana Ribeiro').first().waitFor();
  expect(tab.url()).toContain('#/competition/201/store');
});

test.each(['tolvar', 'dravik'])(
  'no text signs people out by a frame with the sign-in page of %s',
  async (company) => {
    const page = await openPost(`${frameTo(`/customer/${company}/custom_auth/`)}<p>Fim do texto</p>`);
    const frame = page.frameLocator('.BlockBlogContainerDetail__text iframe');
    await frame.getByText('Esta página não abre dentro de outra.').waitFor();
    // Read after the message has appeared in the frame, so the sign-in address has been loaded by
    // then and had its chance to remove the cookie.
    expect(await page.evaluate(() => document.cookie)).toContain('orvaneAuthKey');
  },
);
