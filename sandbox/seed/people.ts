import { type Avatar, itemsFrom } from '../world/avatars';
import type { Instance } from '../world/instance';
import { newAccount, newPerson } from '../world/newPerson';
import type { Account, OnboardingStage, Person } from '../world/people';

import { ADMIN_PROFILES } from './adminProfiles';

export const DEMO_PASSWORD = 'Aprender#1';

/**
 * A demo person. Other fields have the values of a new learner. `shows` tells developers why to sign in as
 * this person.
 */
export interface DemoPerson extends Partial<Person> {
  user_id: number;
  name: string;
  login: string;
  shows?: string;
  account?: Partial<Account>;
}

/** An avatar from a list of items such as "101=f3c9a8;201;". */
export const demoAvatar = (gender: Avatar['gender'], list: string): Avatar => ({
  gender,
  gender_description: '',
  items: itemsFrom(list),
});

const DAY_MS = 24 * 60 * 60 * 1000;

function personFrom({ shows, account, ...own }: DemoPerson, customerId: string, now: Date): Person {
  const record = {
    email: `${own.login}@${customerId}.example`,
    is_email_confirmed: true,
    thumb: `{origin}/files/${customerId}/avatares/${own.login}.svg`,
    acceptance_term: true,
    ...own,
  };
  return newPerson(record, new Date(now.getTime() - 200 * DAY_MS));
}

const TOUR = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 999];

/**
 * Marks all stages of the guided tour as completed, so that the tour doesn't start for demo administrators.
 */
const tourSeen = (): OnboardingStage[] =>
  TOUR.map((description) => ({
    onboarding_id: description,
    description,
    current_step: 1,
    total_step: 1,
    visible: false,
  }));

export const populate = (
  customerId: string,
  people: DemoPerson[],
  now: Date,
): Pick<Instance, 'people' | 'accounts'> => ({
  people: people.map((person) => personFrom(person, customerId, now)),
  accounts: people.map(({ user_id, profile_adm_id, account }) =>
    newAccount({
      user_id,
      password: DEMO_PASSWORD,
      sign_ins: 12,
      admin_profile_ids: profile_adm_id ? [ADMIN_PROFILES.everything] : [],
      onboarding: profile_adm_id ? tourSeen() : [],
      ...account,
    }),
  ),
});
