/*
 * Creates a person during sign-in when the company's connection settings permit it. Directory
 * sign-ins go by login and password, other providers by a token that accountIn must confirm. Both
 * paths end without a change if the account already exists.
 */
import { findPlatform } from '../world/connections';
import type { Instance } from '../world/instance';
import { personFromOutside } from '../world/outsiders';
import { accountOf, findByLogin } from '../world/people';
import { giveByKey } from '../world/registerKeys';
import type { World } from '../world/world';
import { PROVIDER_FIELDS, type TokenRequest } from './grants';
import { accountIn, findByAccount } from './providers';

/** A person who is in every company's directory, but has no account on the platform. */
const IN_DIRECTORY = { login: 'novo', password: 'Diretorio#1' };

/**
 * The login is trimmed and lowercased, so " Novo " matches, but the password must match exactly.
 */
function registerFromDirectory(world: World, instance: Instance, request: TokenRequest, now: Date) {
  const { login, password } = IN_DIRECTORY;
  if (
    request.username?.trim().toLowerCase() !== login ||
    request.password !== password ||
    findByLogin(instance, login)
  )
    return;
  const email = `${login}@${instance.customer_id}.example`;
  const name = `Alguém novo (${instance.customer_id})`;
  const person = personFromOutside(world, instance, { login, name, email }, now);
  // Needs the person created just above, since the password is stored on that person's account.
  accountOf(instance, person).directory_password = password;
}

/** Creates an account when a person first signs in through a provider, if the company allows it. */
export function registerNewcomer(world: World, instance: Instance, request: TokenRequest, now: Date) {
  const provider = request.grant_type;
  const { signIns, directory } = instance.connections ?? {};
  if (provider === 'ad_sso' && directory?.provisioning && findPlatform(instance, 'active_directory'))
    return registerFromDirectory(world, instance, request, now);

  const settings = signIns?.[provider];
  const field = PROVIDER_FIELDS[provider];
  if (!field || !settings?.provision_user || !findPlatform(instance, provider)) return;
  // Throws if the token isn't confirmed, so the settings are checked first and a company without
  // provisioning just returns.
  const email = accountIn(provider, request[field]);
  if (findByAccount(instance, email)) return;

  const name = email.split('@')[0] ?? email;
  const person = personFromOutside(world, instance, { name, login: email, email }, now);
  // Without a register key in the settings, the list of competitions is empty.
  const competitions = settings.register_key?.competitions ?? [];
  giveByKey(instance, person, { register_key_id: '', status: true, competitions }, now);
}
