import { refuseAccount } from '../kit/refusal';
import type { Instance } from './instance';
import { newAccount, newPerson } from './newPerson';
import { findByLogin, isCalled, type Person } from './people';
import { nextId, type World } from './world';

/** Finds a person whom another system names by a login, or creates the person and an account. */
export function personFromOutside(
  world: World,
  instance: Instance,
  known: Pick<Person, 'login' | 'name'> & Partial<Person>,
  now: Date,
): Person {
  const found = findByLogin(instance, known.login);
  if (found) return found;
  // Deleted people can't get a second account.
  if (instance.people.some(isCalled(known.login))) throw refuseAccount('Este usuário foi excluído.');
  const user_id = nextId(world);
  const person = newPerson({ user_id, ...known }, now);
  instance.people.push(person);
  // People from other systems never sign in with this password.
  instance.accounts.push(newAccount({ user_id, password: crypto.randomUUID() }));
  return person;
}
