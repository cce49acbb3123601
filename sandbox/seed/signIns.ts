/*
 * Produces a plain text table of the demo people worth signing in as. The seed lists say who they
 * are and why they matter, while login and password come from the world, so the table follows its
 * current state.
 */
import { accountOf } from '../world/people';
import type { World } from '../world/world';
import { AURORA_PEOPLE } from './aurora/people';
import { DRAVIK_PEOPLE } from './dravik';
import { DUNMORA_PEOPLE } from './dunmora';
import { GIRASSOL_PEOPLE } from './girassol';
import { MARELTO_PEOPLE } from './marelto';
import { NORTE_PEOPLE } from './norte';
import type { DemoPerson } from './people';
import { SARNELLO_PEOPLE } from './sarnello';
import { SERRA_PEOPLE } from './serra';
import { TOLVAR_PEOPLE } from './tolvar';
import { VELOZ_PEOPLE } from './veloz/people';
import { VELOZ_STAFF } from './veloz/staff';

/**
 * Keys have to equal the `customer_id` of an instance. An instance without an entry here adds no
 * lines.
 */
const DEMO_PEOPLE: Record<string, DemoPerson[]> = {
  aurora: AURORA_PEOPLE,
  veloz: [...VELOZ_PEOPLE, ...VELOZ_STAFF],
  serra: SERRA_PEOPLE,
  tolvar: TOLVAR_PEOPLE,
  dravik: DRAVIK_PEOPLE,
  norte: NORTE_PEOPLE,
  marelto: MARELTO_PEOPLE,
  sarnello: SARNELLO_PEOPLE,
  dunmora: DUNMORA_PEOPLE,
  girassol: GIRASSOL_PEOPLE,
};

/** Lists demo people with their passwords, and why to sign in as each of them. */
export const signInList = ({ instances }: World) =>
  instances
    .flatMap((instance) =>
      (DEMO_PEOPLE[instance.customer_id] ?? []).flatMap(({ user_id, shows }) => {
        const person = instance.people.find((one) => one.user_id === user_id);
        // `person` is undefined for people who have deleted their own account.
        if (!shows || !person) return [];
        // Read from the account because a seed person can replace the default password through
        // `account`.
        const { password } = accountOf(instance, person);
        // `padEnd` never shortens, so a longer value shifts its line but stays complete.
        const columns = [instance.customer_id.padEnd(8), person.login.padEnd(8), password.padEnd(12), shows];
        return [`  ${columns.join(' ')}`];
      }),
    )
    .join('\n');
