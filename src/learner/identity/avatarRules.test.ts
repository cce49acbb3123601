/*
 * Checks how the avatar settings of the environment and the company combine into a picture type
 * and a page for changing it.
 */
import { expect, test } from 'vitest';
import { avatarPage, avatarTypeInForce, hasOwnPicture } from './avatarRules';

/**
 * Makes a setting as the rules expect it, enabled unless told otherwise.
 */
const type = (value: string, enabled = true) => ({ settingId: 'avatar_type', value, enabled });

// In the last row the disabled "foto" of the environment still leads to the photo page, although
// the company's enabled setting is what permits a picture at all.
test.each([
  ['nothing said', null, null, false, undefined],
  ['the company without avatars', null, type('nenhum'), true, undefined],
  ['the environment without avatars', type('nenhum'), type('foto'), false, undefined],
  ['photos', null, type('foto'), true, 'avatarPhoto'],
  ['composed avatars', type('ludico'), type('foto'), true, 'avatar'],
  ['photos switched off in the environment', type('foto', false), type('ludico'), true, 'avatarPhoto'],
])('the page for the own picture with %s', (_, ofEnvironment, ofInstance, hasPicture, page) => {
  expect(hasOwnPicture({ ofEnvironment, ofInstance })).toBe(hasPicture);
  expect(avatarPage({ ofEnvironment, ofInstance })).toBe(page);
});

// The first enabled setting wins, the environment's before the company's; "ludico" is the
// fallback.
test.each([
  ['nothing said', null, null, 'ludico'],
  ['both', type('mascote'), type('foto'), 'mascote'],
  ['the environment’s switched off', type('mascote', false), type('foto'), 'foto'],
  ['both switched off', type('mascote', false), type('foto', false), 'ludico'],
])('the kind of avatar with %s', (_, ofEnvironment, ofInstance, expected) => {
  expect(avatarTypeInForce({ ofEnvironment, ofInstance })).toBe(expected);
});
