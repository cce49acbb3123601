import type { DemoPerson } from './people';
import { smallCompany } from './smallCompany';

/** Dravik, whose sign-in form leaves for the company's own sign-in page at once. */
export const DRAVIK_PEOPLE: DemoPerson[] = [
  {
    user_id: 701,
    name: 'Nádia Kessler',
    login: 'nadia',
    gender: 'F',
    shows: 'learner of a company whose own page signs people in',
  },
];

export const createDravik = (now: Date) =>
  smallCompany(
    {
      customer_id: 'dravik',
      name: 'Dravik',
      platforms: [
        {
          integration_type_id: 'autenticacao',
          platform_id: 'custom_login_url',
          url: '{origin}/app/outside/ownSignIn/dravik',
        },
      ],
    },
    DRAVIK_PEOPLE,
    now,
  );
