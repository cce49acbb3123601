/*
 * Draws `Theme` inside a test app with a store and a router, then changes the store or the address
 * and checks what reaches the document: style sheet links, classes and `lang` of the `html`
 * element, markup in the head and page view reports. The beacon mock is shared by the tests, so it
 * is cleared and the configuration set again before each one. The icon cases at the end need no
 * drawing: they call `chooseIcon` directly with plain facts.
 */
import { act, waitFor } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { type AppConfig, setAppConfig } from '~/core/config';
import { clearEntity, setEntity } from '~/core/store/entities';
import { requestStarted, requestSucceeded } from '~/core/store/services';
import { showAlert } from '~/core/store/ui';
import { drawInApp } from '../../../tests/drawInApp';
import { chooseIcon } from './favicon';
import { Theme } from './Theme';

const sendBeacon = vi.fn();

beforeEach(() => {
  sendBeacon.mockClear();
  Object.assign(navigator, { sendBeacon });
  setAppConfig({
    s3: { BASE_BUCKET_URL: 'https://files.example', THEME_BUCKET_URL: 'https://files.example/themes' },
    pageViews: { url: 'https://views.example', propertyId: 'P1' },
    productDomain: 'orvane.example',
  } as AppConfig);
});

/**
 * Counts theme sheets only. The company's own sheet lies under `/custom/`, so it can't disturb the
 * expected lists.
 */
const themeSheets = () =>
  Array.from(document.querySelectorAll('link'), ({ href }) => href).filter((href) =>
    href.includes('/themes/'),
  );

test('each environment has its own theme, and the home has none', () => {
  const { store, go } = drawInApp(<Theme>page</Theme>, '/competition/12/round/5');
  const start = () => act(() => store.dispatch(requestStarted('competitionSettings')));
  // Without a value the settings arrive as an empty list. That counts as loaded without a theme,
  // unlike missing results, which count as not loaded.
  const arrive = (value?: string) =>
    act(() => {
      const results = value ? [{ settingId: 'competition_theme', enabled: true, value }] : [];
      store.dispatch(setEntity('competitionSettings', { results }));
      store.dispatch(requestSucceeded('competitionSettings'));
    });

  start();
  expect(themeSheets()).toEqual([]);
  arrive('mata');
  expect(themeSheets()).toEqual(['https://files.example/themes/mata/theme-vyx.css']);
  // The class takes the part between `/competition/` and the next slash, so
  // `/competition/12/round/5` gives 12.
  expect(document.documentElement.className).toBe('custom-12');

  go('/competition/13');
  start();
  // The settings of environment 13 are still being fetched, so the theme in force, `mata`, stays
  // until they arrive.
  expect(themeSheets()).toHaveLength(1);
  arrive();
  expect(themeSheets()).toEqual([]);

  // Puts a theme in force again, so that the home page has one to drop. The settings stay loaded
  // there; the address alone switches the theme off.
  arrive('mata');
  go('/home');
  expect(themeSheets()).toEqual([]);
  expect(document.documentElement.className).toBe('');
});

test('the company’s script runs once in the life of the page', async () => {
  const { store } = drawInApp(<Theme>page</Theme>);
  // A `meta` element stands in the head once the markup has been added, so the test can look for
  // it by name.
  const script = (name: string) => ({ result: { custom_js_text: `<meta name="${name}">` } });
  act(() => store.dispatch(setEntity('instanceCustomJs', script('first'))));
  act(() => store.dispatch(setEntity('instanceCustomJs', script('second'))));
  // The markup is added only after the import of the helper functions has settled, hence the wait.
  // The second script has been ignored by then, because the run is marked as used before the
  // import starts.
  await waitFor(() => expect(document.querySelector('meta[name=first]')).toBeTruthy());
  expect(document.querySelector('meta[name=second]')).toBeNull();
});

test('an alert closes when people go back to another page', () => {
  const answer = vi.fn();
  const { store, go } = drawInApp(<Theme>page</Theme>, '/menu');
  go('/competition/12');
  // `void` keeps the result of `dispatch` from `act`, which would turn asynchronous if it were
  // given a promise.
  act(() => void store.dispatch(showAlert({ message: 'Sair?', onConfirm: answer, onDismiss: answer })));
  go(-1);
  expect(store.getState().ui.alert).toBeNull();
  // Going back closes the alert without giving an answer, so neither callback may run.
  expect(answer).not.toHaveBeenCalled();
});

test('the page’s `lang` follows the person’s language, and the browser’s after a sign-out', () => {
  const { store } = drawInApp(<Theme>page</Theme>, '/loginform');
  expect(document.documentElement.lang).toBe('en-US');
  act(() => store.dispatch(setEntity('user', { result: { languageId: 'es-ES' } })));
  expect(document.documentElement.lang).toBe('es-ES');
  act(() => store.dispatch(clearEntity('user')));
  expect(document.documentElement.lang).toBe('en-US');
});

test('a visited page is reported once, however it is filtered, and without the sign-in key', () => {
  const { go } = drawInApp(<Theme>page</Theme>, '/login?key=secret&languageId=en-US');
  go('/home?topic=2');
  // Only filters differ from the previous address, so the page is still `/home` and isn't reported
  // again.
  go('/home?topic=3&find=milk');
  // `editor` and `userId` make this a different page, while `tab` is left out of the report.
  go('/home?editor=user/edit&userId=5&tab=2');
  const reports = sendBeacon.mock.calls.map(([, report]) => Object.fromEntries(report));
  expect(reports.every(({ property }) => property === 'P1')).toBe(true);
  expect(reports.map(({ page }) => page)).toEqual([
    '/login?languageId=en-US',
    '/home',
    '/home?editor=user/edit&userId=5',
  ]);
});

const AURORA = 'https://files.example/aurora/icon.png';
const remembered = { icon: 'https://files.example/veloz/icon.png', customerId: 'veloz' };
const nothing = { icon: null, customerId: null };

// The company's id must occur in the icon's address: `aurora` does, `veloz` doesn't, so that case
// falls back to the remembered icon. An empty address gives undefined even though an icon is
// remembered.
test.each([
  ['unknown yet', { instanceIcon: '', sessionCustomerId: 'aurora', remembered }, undefined],
  ['of the session', { instanceIcon: AURORA, sessionCustomerId: 'aurora', remembered }, AURORA],
  ['of the address', { instanceIcon: AURORA, addressCustomerId: 'aurora', remembered }, AURORA],
  ['of another company', { instanceIcon: AURORA, sessionCustomerId: 'veloz', remembered }, remembered.icon],
  ['of no company', { instanceIcon: AURORA, remembered: nothing }, 'favicon.ico'],
])('the page’s icon if the loaded one is %s', (_, facts, icon) => expect(chooseIcon(facts)).toBe(icon));
