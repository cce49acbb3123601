/*
 * Checks which address `selectAppAddress` finds for an outside application. Each row fills a new
 * store with settings of the company and of the environment, then asks for one application, with
 * or without a post.
 */
import { expect, test } from 'vitest';
import { type AppConfig, setAppConfig } from '~/core/config';
import { setEntity } from '~/core/store/entities';
import { createAppStore } from '~/core/store/store';
import { selectAppAddress } from './appAddress';

const APP = 'https://board.example/app';

/** Settings by id. A text is the value of an enabled setting, `off` that of a disabled one. */
type Settings = Record<string, string | { off: string }>;

/**
 * Builds the form that the store holds: `{ enable_blog: 'true' }` becomes one result with that
 * `settingId`, `enabled: true` and the value "true". Without an argument, the results are empty.
 */
const settings = (short: Settings = {}) => ({
  results: Object.entries(short).map(([settingId, value]) =>
    typeof value === 'string'
      ? { settingId, enabled: true, value }
      : { settingId, enabled: false, value: value.off },
  ),
});

interface Row {
  app: string;
  company?: Settings;
  environment?: Settings;
  /**
   * Left out, it reaches the selector as null.
   */
  postId?: string;
  /**
   * Left out where the selector must return undefined.
   */
  address?: string;
}

// A disabled company setting still gives the direct channel's address if the environment enables
// its posts, but that environment setting alone gives none. A blog set to "true" has an address
// only together with a post, whose id is encoded so that its slashes don't split the path. Every
// plain object inherits `constructor`, so that row fails if applications are looked up by name
// without a check.
test.each<Row>([
  { app: 'directChannel', company: { enable_direct_channel: APP }, address: APP },
  { app: 'directChannel', company: { enable_direct_channel: { off: APP } } },
  {
    app: 'directChannel',
    company: { enable_direct_channel: { off: APP } },
    environment: { enable_posts_by_competition_on_direct_channel: '' },
    address: APP,
  },
  { app: 'directChannel', environment: { enable_posts_by_competition_on_direct_channel: '' } },
  { app: 'bestPracticesChannel', environment: { enable_best_practices_channel: APP }, address: APP },
  { app: 'blog', environment: { enable_blog: APP }, address: APP },
  {
    app: 'blog',
    environment: { enable_blog: 'true' },
    postId: '7/../8',
    address: 'https://app.example/apps/#!/post/7%2F..%2F8',
  },
  { app: 'blog', postId: '7' },
  { app: 'blog', environment: { enable_blog: 'true' } },
  { app: 'blog', environment: { enable_blog: 'javascript:alert(1)' } },
  { app: 'constructor', environment: { enable_blog: APP } },
])('the address of an outside app with %o', ({ app, company, environment, postId = null, address }) => {
  // Must be set before the selector runs: the expected address of the blog post begins with
  // `BASE_APP_URL`.
  setAppConfig({ application: { BASE_APP_URL: 'https://app.example' } } as AppConfig);
  const store = createAppStore();
  store.dispatch(setEntity('instanceSettings', settings(company)));
  store.dispatch(setEntity('competitionSettings', settings(environment)));
  expect(selectAppAddress(store.getState(), app, postId)).toBe(address);
});
