/*
 * Assembles a company from one group, one administrator and two sets of settings, and leaves the
 * rest to `smallCompany`.
 */
import { settingsOf } from '../world/settings';
import { demoGroup, inGroup } from './groups';
import type { DemoPerson } from './people';
import { smallCompany } from './smallCompany';

/**
 * The null, which means no parent, is spelled out to reach the fourth parameter. `demoGroup`
 * spreads those fields last, so `is_default` replaces its usual false.
 */
const EVERYBODY = demoGroup(97, 'Todos', null, { is_default: true });

/** People of Girassol, a company that signed up today: only an administrator, and no content. */
export const GIRASSOL_PEOPLE: DemoPerson[] = [
  {
    user_id: 971,
    name: 'Nina Prates',
    login: 'nina',
    gender: 'F',
    profile_adm_id: 1,
    groups: inGroup(EVERYBODY),
    account: { onboarding: [] },
    shows: 'administrator of a new company: with &isTrial=1 behind it, the address leads to the setup',
  },
];

/**
 * The switches go into `settings` as true, while the entry in `system_settings` carries an address
 * as text. Its `{origin}` is a literal placeholder, not an interpolation.
 */
export const createGirassol = (now: Date) =>
  smallCompany(
    {
      customer_id: 'girassol',
      name: 'Girassol Sucos',
      settings: settingsOf({
        enable_new_version_of_administrative_area: true,
        enable_new_environment_screen: true,
        enable_my_profile_view: true,
        enable_strong_password: true,
        force_password_change: true,
      }),
      system_settings: settingsOf({
        system_new_version_of_platform: '{origin}/#/loginform?customerId=girassol',
      }),
      groups: [EVERYBODY],
    },
    GIRASSOL_PEOPLE,
    now,
  );
