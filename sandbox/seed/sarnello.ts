/*
 * Defines a small company with two people and one group, and leaves everything else to the
 * defaults of `smallCompany`.
 */
import { settingsOf } from '../world/settings';
import { demoGroup, inGroup } from './groups';
import type { DemoPerson } from './people';
import { smallCompany } from './smallCompany';

/**
 * Used for the people and for the company, so both refer to the same group.
 */
const SHOPS = demoGroup(95, 'Lojas');

/** People of Sarnello, a company with a custom report that comes as a file. */
export const SARNELLO_PEOPLE: DemoPerson[] = [
  {
    user_id: 951,
    name: 'Edda Moretti',
    login: 'edda',
    gender: 'F',
    profile_adm_id: 1,
    groups: inGroup(SHOPS),
    shows: 'administrator of a company with a report of its own',
  },
  { user_id: 952, name: 'Ruy Salles', login: 'ruy', gender: 'M', groups: inGroup(SHOPS) },
];

/**
 * `groups` has to list the group too, because `smallCompany` starts with none.
 */
export const createSarnello = (now: Date) =>
  smallCompany(
    {
      customer_id: 'sarnello',
      name: 'Sarnello',
      settings: settingsOf({ enable_new_version_of_administrative_area: true }),
      groups: [SHOPS],
    },
    SARNELLO_PEOPLE,
    now,
  );
