import type { DemoPerson } from './people';
import { smallCompany } from './smallCompany';

/** People of Ateliê Serra, a company whose contract has ended. All sign-ins are refused. */
export const SERRA_PEOPLE: DemoPerson[] = [
  {
    user_id: 501,
    name: 'Helena Serra',
    login: 'helena',
    gender: 'F',
    profile_adm_id: 1,
    shows: 'inactive instance',
  },
];

export const createSerra = (now: Date) =>
  smallCompany({ customer_id: 'serra', name: 'Ateliê Serra', is_active: false }, SERRA_PEOPLE, now);
