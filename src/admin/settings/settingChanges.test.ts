/*
 * Compares stored form fields with edited ones and checks the records that `changedSettings`
 * builds from them.
 */
import { expect, test } from 'vitest';
import { changedSettings } from './settingChanges';

test('only changed settings are saved, with all their fields', () => {
  const stored = {
    enable_blog__enabled: true,
    enable_blog__value: '',
    url_title__enabled: true,
    url_title__value: 'Aurora',
    take__enabled: true,
    take__value: '5',
  };
  // `name` lacks the suffix of a setting's field and is ignored, and `url_title` is unchanged. The
  // number 5 counts as a change from the text '5', because the comparison is strict.
  const values = { ...stored, name: 'Aurora', enable_blog__enabled: false, take__value: 5 };
  expect(changedSettings(stored, values)).toEqual([
    { setting_id: 'enable_blog', enabled: false, value: '' },
    { setting_id: 'take', enabled: true, value: 5 },
  ]);
  expect(changedSettings(stored, { url_title__value: 'Universidade' })).toEqual([
    { setting_id: 'url_title', enabled: true, value: 'Universidade' },
  ]);
});
