import { webAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { selectCompetitionSetting, selectInstanceSetting } from '~/core/settings';
import type { StoreState } from '~/core/store/store';

const postAddress = (postId: string) =>
  `${appConfig().application.BASE_APP_URL}/apps/#!/post/${encodeURIComponent(postId)}`;

/** Functions that read an application's address from the settings, by the application's id in the route. */
const ADDRESSES: Record<string, (state: StoreState, postId: string | null) => string | null | undefined> = {
  directChannel(state) {
    const app = selectInstanceSetting(state, 'enable_direct_channel');
    const ofEnvironment = selectCompetitionSetting(state, 'enable_posts_by_competition_on_direct_channel');
    return app?.enabled || ofEnvironment?.enabled ? app?.value : null;
  },
  blog(state, postId) {
    const app = selectCompetitionSetting(state, 'enable_blog');
    if (!app?.enabled) return null;
    return postId ? postAddress(postId) : app.value;
  },
  bestPracticesChannel(state) {
    const app = selectCompetitionSetting(state, 'enable_best_practices_channel');
    return app?.enabled ? app.value : null;
  },
};

/** Address of an application; undefined if the application is switched off or has no valid web address. */
export const selectAppAddress = (state: StoreState, appId: string, postId: string | null) =>
  webAddress(Object.hasOwn(ADDRESSES, appId) ? ADDRESSES[appId]?.(state, postId) : null);
