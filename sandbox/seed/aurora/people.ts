/*
 * Defines the company's groups and the accounts one can sign in with, each set up for a different
 * case: learners, administrators with wide or narrow rights, and accounts that meet an obstacle at
 * sign-in. People are put into groups through `inGroup`, which takes the group objects declared
 * here, and get restricted rights through profile ids from `ADMIN_PROFILES` and `GROUP_PROFILES`.
 * Other seed data refers to both people and groups by bare numbers, so the ids here act as a
 * contract.
 */
import type { Purchase } from '../../world/store';
import { ADMIN_PROFILES } from '../adminProfiles';
import { demoGroup, inGroup } from '../groups';
import { type DemoPerson, demoAvatar } from '../people';
import { GROUP_PROFILES } from './rights';

/**
 * The top of the small tree: the two groups below name it by the literal 10 in their third
 * argument, so a new id has to be entered there as well.
 */
const COMPANY = demoGroup(10, 'Café Aurora');
/**
 * Its id 11 is written out again in the second registration key and in the first custom ranking.
 */
const ROASTERY = demoGroup(11, 'Torrefação', 10, { color: '54270F' });
/**
 * Its id 12 is repeated as a number in the rights, in the first custom ranking and as the audience
 * of a notification. The administrator profile for the shops is limited to it, so a different id
 * here would leave that profile pointing at another group.
 */
const SHOPS = demoGroup(12, 'Cafeterias', 10, { color: 'B04A22' });

/**
 * A group declared above but left out of this list would still be usable in `inGroup`, yet would
 * be missing from the exported groups.
 */
export const AURORA_GROUPS = [COMPANY, ROASTERY, SHOPS];

/** A purchase in the roastery's store. */
const bought = (
  user_purchased_store_item_id: number,
  [item_id, item_label, price]: [number, string, number],
  purchase_date: string,
): Purchase => ({
  user_purchased_store_item_id,
  item_id,
  item_label,
  purchase_date,
  competition_id: 201,
  price,
});

/**
 * Ids run from 101 to 119 without gaps. Track steps, members, messages, duels and comments use
 * them as literals, so append new people rather than renumber. Balances are literals too: the
 * first person's purchases add up to 120 + 60 + 200 = 380, and her 340 coins are not worked out
 * from them. Purchase dates are fixed and do not move with `now`. Administrators carry
 * `profile_adm_id: 1`, and `admin_profile_ids` narrows their rights; the one described as having
 * all rights has no such list. Users 118 and 119 depend on profiles 6 and 7 in `AURORA_PROFILES`.
 */
export const AURORA_PEOPLE: DemoPerson[] = [
  {
    user_id: 101,
    name: 'Ana Ribeiro',
    login: 'ana',
    gender: 'F',
    groups: inGroup(SHOPS),
    account: {
      avatar: demoAvatar('f', '1001=f9e0cf;201=c68a5e;101=c68a5e;303=3b2018;403=3b2018;612=b04a22;'),
      coins: 340,
      owned_items: [1006],
      purchases: [
        bought(1, [1006, 'Espaço', 120], '2026-04-18T13:20:00Z'),
        bought(2, [9001, 'Café da safra, 250 g', 60], '2026-05-06T17:05:00Z'),
        bought(3, [9003, 'Avental bordado', 200], '2026-05-29T11:40:00Z'),
      ],
    },
    shows: 'learner with modules in every state',
  },
  {
    user_id: 102,
    name: 'Marina Duarte',
    login: 'marina',
    gender: 'F',
    profile_adm_id: 1,
    groups: inGroup(ROASTERY),
    account: {
      avatar: demoAvatar(
        'f',
        '1001=f3d6a4;201=f3c9a8;101=f3c9a8;302=7a4023;402=7a4023;601=3d5a4a;801=3a2a25;',
      ),
      coins: 90,
    },
    shows: 'administrator with all rights',
  },
  {
    user_id: 103,
    name: 'Davi Moreira',
    login: 'davi',
    gender: 'M',
    groups: inGroup(ROASTERY),
    account: {
      avatar: demoAvatar('m', '1001=e8d5c4;201=8d5a3b;101=8d5a3b;308=1e1412;612=e0a040;'),
      coins: 120,
    },
    shows: 'learner in one environment only',
  },
  {
    user_id: 104,
    name: 'Emily Carter',
    login: 'emily',
    gender: 'F',
    language_id: 'en-US',
    groups: inGroup(SHOPS),
    account: {
      avatar: demoAvatar('f', '1001=fbe7d3;201=f3c9a8;101=f3c9a8;301=c98a3e;401=c98a3e;612=5b7f95;'),
      coins: 75,
    },
    shows: 'learner in English',
  },
  {
    user_id: 105,
    name: 'Lucía Fernández',
    login: 'lucia',
    gender: 'F',
    language_id: 'es-ES',
    groups: inGroup(ROASTERY),
    account: {
      avatar: demoAvatar('f', '1001=f7cdb6;201=e2ab82;101=e2ab82;304=2e1c18;404=2e1c18;601=a33b3b;'),
      coins: 210,
    },
    shows: 'learner in Spanish, with an environment to start in',
  },
  {
    user_id: 106,
    name: 'Ícaro Bastos',
    login: 'icaro',
    gender: 'M',
    groups: inGroup(SHOPS),
    shows: 'learner without any environment',
  },
  {
    user_id: 107,
    name: 'Caio Nunes',
    login: 'caio',
    gender: 'M',
    acceptance_term: false,
    groups: inGroup(SHOPS),
    account: { must_change_password: true, sign_ins: 0 },
    shows: 'first access: has to choose a password',
  },
  {
    user_id: 108,
    name: 'Teresa Lopes',
    login: 'teresa',
    gender: 'F',
    groups: inGroup(ROASTERY),
    account: { is_password_expired: true },
    shows: 'expired password',
  },
  {
    user_id: 109,
    name: 'Bruno Tavares',
    login: 'bruno',
    gender: 'M',
    groups: inGroup(ROASTERY),
    account: { coins: 160, needs_second_factor: true },
    shows: 'second factor: code by e-mail, see /_sandbox/mails',
  },
  {
    user_id: 110,
    name: 'Joana Prado',
    login: 'joana',
    gender: 'F',
    email: null,
    is_email_confirmed: false,
    groups: inGroup(SHOPS),
    account: { needs_second_factor: true },
    shows: 'second factor, but no e-mail address yet',
  },
  {
    user_id: 111,
    name: 'Sílvia Campos',
    login: 'silvia',
    gender: 'F',
    groups: inGroup(COMPANY),
    account: {
      avatar: demoAvatar('f', '1001=f3dcd2;201=8d5a3b;101=8d5a3b;301=1e1412;401=1e1412;601=4d9674;'),
      coins: 415,
    },
    shows: 'learner in twelve environments',
  },
  {
    user_id: 112,
    name: 'Tomás Leal',
    login: 'tomas',
    gender: 'M',
    groups: inGroup(SHOPS),
    thumb: '',
    account: { coins: 55 },
    shows:
      'learner without an avatar, whom one environment asks for it, with tracks to take again: one later, one soon, one overdue',
  },
  {
    user_id: 113,
    name: 'Nara Pires',
    login: 'nara',
    gender: 'F',
    groups: inGroup(SHOPS),
    account: {
      avatar: demoAvatar('f', '1001=f6e3bd;201=6b4029;101=6b4029;303=17100e;403=17100e;612=d98a3d;'),
      coins: 190,
    },
  },
  {
    user_id: 114,
    name: 'Paulo Siqueira',
    login: 'paulo',
    gender: 'M',
    profile_adm_id: 1,
    groups: inGroup(COMPANY),
    account: { admin_profile_ids: [ADMIN_PROFILES.people] },
    shows: 'administrator for people only',
  },
  {
    user_id: 115,
    name: 'Rita Vasconcelos',
    login: 'rita',
    gender: 'F',
    profile_adm_id: 1,
    groups: inGroup(COMPANY),
    account: { admin_profile_ids: [ADMIN_PROFILES.appearance] },
    shows: 'administrator for appearance only',
  },
  {
    user_id: 116,
    name: 'Helena Prado',
    login: 'helena',
    gender: 'F',
    profile_adm_id: 1,
    groups: inGroup(COMPANY),
    account: { onboarding: [] },
    shows: 'administrator who has not taken the guided tour',
  },
  {
    user_id: 117,
    name: 'Otávio Lins',
    login: 'otavio',
    thumb: '',
    gender: 'M',
    profile_adm_id: 1,
    groups: inGroup(COMPANY),
    account: { admin_profile_ids: [ADMIN_PROFILES.content] },
    shows: 'administrator for environments, tracks and modules, but neither activities nor people',
  },
  {
    user_id: 118,
    name: 'Lia Monteiro',
    login: 'lia',
    thumb: '',
    gender: 'F',
    profile_adm_id: 1,
    groups: inGroup(COMPANY),
    account: { admin_profile_ids: [GROUP_PROFILES.shops] },
    shows: 'administrator for the people of the shops',
  },
  {
    user_id: 119,
    name: 'Vítor Sales',
    login: 'vitor',
    thumb: '',
    gender: 'M',
    profile_adm_id: 1,
    groups: inGroup(ROASTERY),
    account: { admin_profile_ids: [GROUP_PROFILES.ownGroups] },
    shows: 'administrator for the people of his own group, whose mailbox takes no more e-mails',
  },
];
