import { findPlatform } from '../world/connections';
import type { Instance } from '../world/instance';
import { newAccount, newPerson } from '../world/newPerson';
import { giveByKey } from '../world/registerKeys';
import { nextId, type World } from '../world/world';
import { PROVIDER_FIELDS, type TokenRequest } from './grants';
import { accountIn, findByAccount } from './providers';

/** Whoever comes from a provider for the first time gets an account, where the company wants it so. */
export function registerNewcomer(world: World, instance: Instance, request: TokenRequest, now: Date) {
  const provider = request.grant_type;
  const settings = instance.connections?.signIns?.[provider];
  const field = PROVIDER_FIELDS[provider];
  if (!field || !settings?.provision_user || !findPlatform(instance, provider)) return;
  const email = accountIn(provider, request[field]);
  if (findByAccount(instance, email)) return;

  const user_id = nextId(world);
  const person = newPerson({ user_id, name: email.split('@')[0] ?? email, login: email, email }, now);
  instance.people.push(person);
  // Nobody ever signs in with it.
  instance.accounts.push(newAccount({ user_id, password: crypto.randomUUID() }));
  const competitions = settings.register_key?.competitions ?? [];
  giveByKey(instance, person, { register_key_id: '', status: true, competitions }, now);
}
