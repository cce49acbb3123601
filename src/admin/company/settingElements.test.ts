/*
 * Checks which fields `elementsOfSetting` produces in the classic and the V2 editor, and which
 * switches each field depends on. Every case passes through `drawn`, which builds a setting, asks
 * for its elements and reduces them to lists of names.
 */
import { expect, test } from 'vitest';
import type { InstanceSetting } from '~/core/settings';
import { CLASSIC, elementsOfSetting, type Generation, V2 } from './settingElements';

/**
 * Satisfies both editors at once: the classic one needs `group`, V2 needs `groupConfig` and a
 * known `tabConfig`, where 1 is the general tab.
 */
const place = { group: 'old', groupConfig: 'new', tabConfig: 1 };

/** The fields that an editor shows for a setting, each with the switches that it needs. */
function drawn(
  generation: Generation,
  settingId: string,
  own: Partial<InstanceSetting>,
  others: string[] = [],
) {
  // The case's own values come last, so an explicit `undefined` takes away part of the place.
  const setting = { settingId, enabled: true, value: '', ...place, ...own };
  // `others` stands for the settings that the company has; a needed setting outside it is dropped.
  const elements = elementsOfSetting(setting, generation, (id) => others.includes(id));
  // Only prerequisites are listed. The classic editor disables fields through `useProps` instead,
  // so its dependent value shows just its own name.
  return elements.map(({ element }) => [
    'name' in element && element.name,
    ...(element.prerequisites ?? []).map(({ field }) => field),
  ]);
}

const PROFILE = 'enable_my_profile_view';
const RANKING = 'enable_flag_to_show_ranking_on_my_profile';

// The conditional type drops the first parameter of `drawn`, so the rest of a row is checked
// against the remaining ones.
test.each<
  [string, Generation, Parameters<typeof drawn> extends [unknown, ...infer Rest] ? Rest : never, string[][]]
>([
  ['one that no editor knows', V2, ['enable_blog', {}], []],
  ['one without a place', V2, ['enable_orvane_store', { tabConfig: undefined }], []],
  ['one without a group', CLASSIC, ['enable_orvane_store', { group: undefined }], []],
  ['one that only the V2 editor names', CLASSIC, ['enable_tab_user_history', {}], []],
  ['one that only the classic editor shows', V2, ['enable_search_bar', {}], []],
  [
    'a value in sight, whether it can be changed or not',
    CLASSIC,
    ['max_login_tries', {}],
    [['max_login_tries__enabled'], ['max_login_tries__value']],
  ],
  [
    'a value that comes with its switch',
    V2,
    ['max_login_tries', {}],
    [['max_login_tries__enabled'], ['max_login_tries__value', 'max_login_tries__enabled']],
  ],
  ['a value without a switch', V2, ['url_title', {}], [['url_title__value']]],
  [
    'a part of the profile',
    V2,
    ['enable_general_ranking', {}, [PROFILE, RANKING]],
    [['enable_general_ranking__enabled', `${PROFILE}__enabled`, `${RANKING}__enabled`]],
  ],
  [
    'the same where the company has no such switch',
    V2,
    ['enable_general_ranking', {}, [PROFILE]],
    [['enable_general_ranking__enabled', `${PROFILE}__enabled`]],
  ],
])('the fields of a setting: %s', (_, generation, given, fields) => {
  expect(drawn(generation, ...given)).toEqual(fields);
});
