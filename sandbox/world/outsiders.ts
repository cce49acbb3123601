import { refuseAccount } from '../kit/refusal';
import type { Instance } from './instance';
import { newAccount, newPerson } from './newPerson';
import { findByLogin, isCalled, type Person } from './people';
import { nextId, type World } from './world';

/** The account of somebody whom another system knows by a login. Whoever has none gets one. */
export function personFromOutside(
  world: World,
  instance: Instance,
  known: Pick<Person, 'login' | 'name'> & Partial<Person>,
  now: Date,
): Person {
  const found = findByLogin(instance, known.login);
  if (found) return found;
  // Whom an administrator has thrown away does not come back as somebody new.
  if (instance.people.some(isCalled(known.login))) throw refuseAccount('Este usuário foi excluído.');
  const user_id = nextId(world);
  const person = newPerson({ user_id, ...known }, now);
  instance.people.push(person);
  // Nobody ever signs in with it.
  instance.accounts.push(newAccount({ user_id, password: crypto.randomUUID() }));
  return person;
}
