/*
 * Checks the rules by which an environment's stored records become what screens show: names in
 * rankings, progress colours, menus and full-screen classes. Most tests put server-like bodies
 * into a real store with `setEntity` and read them back through the selectors, so no request is
 * made. The progress and full-screen tests call plain functions instead.
 */
import { beforeEach, expect, test } from 'vitest';
import { setEntity } from '../store/entities';
import { type AppStore, createAppStore } from '../store/store';
import { selectCompetition, selectTopUsersOnRanking } from './environment';
import { fullScreenClassNames } from './fullScreen';
import { selectLeftMenuItems, selectMenuItems } from './menu';
import { getCompetitionProgressColor } from './userCompetitions';

let store: AppStore;
// A new store for each test keeps settings and permissions of one case from switching on menu
// items in the next.
beforeEach(() => {
  store = createAppStore();
});

const FIELD = 'show_name_in_ranking_above_score';

// Negative values are markers and give no bound: -2 names everybody, -1 nobody. Null becomes 0,
// since `Number(null)` is 0, and so counts as a partial limit.
test.each([
  [-2, { checked: true, criteria: 'todos', lowerThan: null }],
  [-1, { checked: false, criteria: 'todos', lowerThan: null }],
  [3, { checked: true, criteria: 'parcial', lowerThan: 3 }],
  [null, { checked: true, criteria: 'parcial', lowerThan: 0 }],
])(
  'the editor reads the stored limit %s for names in the ranking',
  (value, { checked, criteria, lowerThan }) => {
    store.dispatch(setEntity('competition__inEditor', { result: { [FIELD]: value } }));
    expect(selectCompetition(store.getState(), true)).toMatchObject({
      [`${FIELD}__checked`]: checked,
      [`${FIELD}__criteria`]: criteria,
      [`${FIELD}__lowerThan`]: lowerThan,
    });
  },
);

// The limit may arrive as text. "0" becomes the number 0 and then null, which means everybody, and
// a limit of 10 is ignored if the kind shows all users.
test.each([
  ['top_users_on_ranking', '10', 10],
  ['top_users_on_ranking', '0', null],
  ['all_users_on_ranking', 10, null],
])('a ranking of %s with a limit of %s shows %s people', (kind, count, expected) => {
  const result = { visualization_of_ranking_participants_type_id: kind, display_top_users_on_ranking: count };
  store.dispatch(setEntity('competition', { result }));
  expect(selectTopUsersOnRanking(store.getState())).toBe(expected);
});

// Tries and failed ones are added up: 2 + 1 = 3 of 4 modules is yellow, 3 + 2 = 5 is green. With 0
// modules the total counts as 1, so a single try gives green.
test.each([
  [0, 0, 0, 'red'],
  [4, 2, 1, 'yellow'],
  [4, 3, 2, 'green'],
  [0, 1, 0, 'green'],
])(
  'with %s modules, %s tries and %s failed ones, the progress is %s',
  (totalRounds, passed, failed, color) => {
    const progress = { totalRounds, totalAttemptsPerformed: passed, totalAttemptsReproved: failed };
    expect(getCompetitionProgressColor(progress)).toBe(color);
  },
);

/**
 * The server sends the order as text inside `attributes`, not as a field of the item.
 */
const item = (menu_item_id: string, order: string, status = true) => ({
  menu_group_id: 'left_menu',
  menu_item_id,
  status,
  attributes: [{ key: 'order', value: order }],
});

// Compared as text, "10" would come before "2". The empty order of "ranking" is no number, so it
// goes last.
test('menus are ordered by number and leave out what is off', () => {
  const results = [item('track', '10'), item('mission', '2'), item('blog', '1', false), item('ranking', '')];
  store.dispatch(setEntity('competitionMenuItems', { results }));
  expect(selectMenuItems(store.getState()).map((entry) => entry.menu_item_id)).toEqual([
    'mission',
    'track',
    'ranking',
  ]);
});

/**
 * Ids that are not listed stay missing from the settings, which counts as off.
 */
const on = (...ids: string[]) => ({ results: ids.map((settingId) => ({ settingId, enabled: true })) });

// The last case differs only for the store: on the new screen the environment's own setting
// decides, and here it is missing. The company's setting still switches the blog on.
test.each([
  ['nothing', [], [], ['mission']],
  ['the company', [], ['enable_blog', 'enable_orvane_store'], ['mission', 'blog', 'store_items']],
  ['the environment', ['enable_blog'], [], ['mission', 'blog']],
  [
    'the company on the new screen',
    [],
    ['enable_blog', 'enable_orvane_store', 'enable_new_environment_screen'],
    ['mission', 'blog'],
  ],
])('menu items that %s switches on', (_, ofEnvironment, ofInstance, expected) => {
  const results = [item('mission', '1'), item('blog', '2'), item('store_items', '3')];
  store.dispatch(setEntity('competitionMenuItems', { results }));
  store.dispatch(setEntity('competitionSettings', on(...ofEnvironment)));
  store.dispatch(setEntity('instanceSettings', on(...ofInstance)));
  expect(selectLeftMenuItems(store.getState()).map((entry) => entry.menu_item_id)).toEqual(expected);
});

// `shown` reads the state again at each call, so the second count sees the permission that was
// added in between.
test('invitations are in the menu of those who may add people', () => {
  const results = [item('mission', '1'), item('trial_send_invitations', '2')];
  store.dispatch(setEntity('competitionMenuItems', { results }));
  const shown = () => selectLeftMenuItems(store.getState()).length;
  expect(shown()).toBe(1);
  store.dispatch(setEntity('userPermissions', { results: [{ permissionId: 'UserManagement' }] }));
  expect(shown()).toBe(2);
});

test('the page fills the whole screen only with the new environment screen', () => {
  const enabled = { settingId: '', enabled: true, value: '' };
  const sides = { className: 'Track', displayFullScreenWidth: enabled, displayFullScreenHeight: enabled };
  expect(fullScreenClassNames(sides)).toBe('');
  // Each class brings a space on both sides, hence the two spaces in the middle.
  expect(fullScreenClassNames({ ...sides, enableNewEnvironmentScreen: enabled })).toBe(
    ' Track--displayFullScreenWidth  Track--displayFullScreenHeight ',
  );
});
