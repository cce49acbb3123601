/*
 * Checks which address `landingAddress` picks for a table of situations. Each row lays its `given`
 * over the same base facts, which are one environment, a known e-mail address and no first access,
 * so a row states just what differs.
 */
import { expect, test } from 'vitest';
import { landingAddress } from './landingAddress';

const on = { settingId: '', enabled: true, value: 'x' };
const one = [{ competitionId: 12, initialCompetition: false }];
/**
 * The marked environment stands second, so a result of 13 proves that the mark decides and not the
 * order.
 */
const two = [...one, { competitionId: 13, initialCompetition: true }];
const facts = {
  competitions: one,
  user: { email: 'ana@aurora.test' },
  isFirstAccess: false,
};

test.each([
  { case: 'the only environment', given: {}, to: '/competition/12' },
  { case: 'the environment marked as the first', given: { competitions: two }, to: '/competition/13' },
  { case: 'the home without environments', given: { competitions: [] }, to: '/home' },
  {
    case: 'the confirmation of a missing address',
    given: { user: {}, mustConfirmEmail: on },
    to: '/home/confirmEmail?redirect=/competition/12',
  },
  {
    case: 'no confirmation while the record is unknown',
    given: { user: undefined, mustConfirmEmail: on },
    to: '/competition/12',
  },
  { case: 'no confirmation for a known address', given: { mustConfirmEmail: on }, to: '/competition/12' },
  {
    case: 'the profile at the first access',
    given: { competitions: two, isFirstAccess: true, firstLoginSetting: on },
    to: '/home/profile?firstAccess=1&',
  },
  {
    case: 'no profile while the setting is empty',
    given: { isFirstAccess: true, firstLoginSetting: { ...on, value: '' } },
    to: '/competition/12',
  },
])('after signing in, people see $case', ({ given, to }) => {
  // The spread is shallow: `user: {}` replaces the whole person and so removes the e-mail address,
  // and `user: undefined` overrides the base as well.
  expect(landingAddress({ ...facts, ...given })).toBe(to);
});
