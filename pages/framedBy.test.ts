/*
 * Checks which origins `allowedOrigins` returns, and in which order, for four states of the
 * configuration. Every case names one site in the page's `meta` element, so the expected lists
 * show when that element counts.
 */
import { expect, it, vi } from 'vitest';
import { allowedOrigins } from './framedBy';

const application = { BASE_FRONT_URL: 'https://learn.example/', LOCAL_FRONT: '' };
const OWN = window.location.origin;
const NAMED = 'https://named.example';
const COMPANY = 'https://company.example';

it.each([
  ['lists them', { application, companyOrigins: [COMPANY] }, ['https://learn.example', OWN, COMPANY]],
  ['is older than the list', { application }, ['https://learn.example', OWN, NAMED]],
  ['cannot be read', undefined, [NAMED, OWN]],
  ['is something else', {}, [NAMED, OWN]],
])('allowedOrigins returns the application’s sites if the configuration %s', async (_, config, expected) => {
  document.head.innerHTML = `<meta name="application-origins" content="${NAMED}">`;
  // A missing configuration is answered with status 403, while `{}` arrives as a successful
  // response without the expected content.
  const answer = vi
    .spyOn(window, 'fetch')
    .mockResolvedValue(Response.json(config ?? '', { status: config ? 200 : 403 }));
  expect(await allowedOrigins()).toEqual(expected);
  expect(answer.mock.calls[0]).toEqual([
    '../../../_system/config.json',
    expect.objectContaining({ cache: 'no-cache' }),
  ]);
});
