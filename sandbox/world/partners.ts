import { randomUUID } from 'node:crypto';
import { refuse } from '../kit/refusal';
import type { Environment } from './environments';
import type { Instance } from './instance';
import { accountOf, type Person } from './people';

/** Settings of the outside catalogues in which people exchange coins for real products. */
export interface RewardPartners {
  giftpremium?: {
    can_transfer_coins: boolean;
    /** Smallest transfer; 0 for no limit. */
    min_of_coins_to_be_able_to_transfer: number;
  };
  conquistePontos?: object;
}

export type PartnerName = keyof RewardPartners;

export interface PartnerMember {
  partner: PartnerName;
  user_id: number;
  /** Secret code that opens the catalogue as this person. */
  visit: string;
  credits: number;
}

/** Fields of a person's profile that an outside catalogue requires. `document` is the person's tax number. */
const NEEDS = { giftpremium: ['document'], conquistePontos: ['document', 'email'] } as const;

interface Visitor {
  instance: Instance;
  environment: Environment;
  person: Person;
}

/** Registers a person at an outside catalogue of rewards, or returns the existing account there. */
export function registerAt(partner: PartnerName, { instance, environment, person }: Visitor): PartnerMember {
  if (!environment.partners?.[partner]) throw refuse(403, 'Este ambiente não usa este catálogo.');
  if (NEEDS[partner].some((field) => !person[field])) {
    throw refuse(400, 'O catálogo precisa do seu CPF e do seu e-mail.');
  }
  const { user_id } = person;
  const known = instance.partner_members.find((one) => one.partner === partner && one.user_id === user_id);
  if (known) return known;
  const member = { partner, user_id, visit: randomUUID(), credits: 0 };
  instance.partner_members.push(member);
  return member;
}

/** Exchanges the visitor's coins for credits in an outside catalogue. */
export function transferCoins(visitor: Visitor, coins: unknown) {
  const { can_transfer_coins, min_of_coins_to_be_able_to_transfer: least = 0 } =
    visitor.environment.partners?.giftpremium ?? {};
  const account = accountOf(visitor.instance, visitor.person);
  const isAllowed =
    can_transfer_coins &&
    typeof coins === 'number' &&
    Number.isInteger(coins) &&
    coins >= Math.max(1, least) &&
    coins <= account.coins;
  if (!isAllowed) throw refuse(400, 'Esta quantidade de moedas não pode ser transferida.');
  registerAt('giftpremium', visitor).credits += coins;
  account.coins -= coins;
}
