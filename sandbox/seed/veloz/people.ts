/*
 * Lists the people written by hand, each set up to show a particular situation, in contrast to the
 * generated ones in staff.ts. createVeloz puts them before the staff and fills in a photo path and
 * attribute values where they bring none. Their ids are repeated as plain numbers in the
 * environments, duels, authenticator requests and the issued certificate, so an id cannot be
 * changed here alone.
 */
import { demoGroup, inGroup } from '../groups';
import type { DemoPerson } from '../people';

/**
 * This group and the ones below repeat ids, names and parents from groups.ts, so a change to
 * either place has to be made in both. ROAD and HUB are what inGroup receives for the people.
 */
const COMPANY = demoGroup(20, 'Veloz Logística');
const ROAD = demoGroup(21, 'Operação rodoviária', 20);
const HUB = demoGroup(22, 'Centro de distribuição', 20);

const REGIONS = demoGroup(23, 'Regionais', 20);
const SOUTH = demoGroup(24, 'Sul', 23);

export const VELOZ_GROUPS = [
  COMPANY,
  ROAD,
  HUB,
  REGIONS,
  SOUTH,
  demoGroup(25, 'Base Curitiba', 24),
  demoGroup(26, 'Base Joinville', 24),
];

/**
 * Purchases are written as pairs of label and day, then turned into records at 14:30 UTC on that
 * day. These are fixed dates and do not move with the clock passed to createVeloz. The empty thumb
 * of user 309 is deliberate data: it replaces the default photo path, which leaving the key out
 * would not do. The directory password also appears in the shows text, so both change together.
 */
export const VELOZ_PEOPLE: DemoPerson[] = [
  {
    user_id: 301,
    name: 'Rafael Nogueira',
    login: 'rafael',
    gender: 'M',
    groups: inGroup(ROAD),
    account: {
      coins: 510,
      directory_password: 'Diretorio#1',
      purchases: [
        ['Boné Veloz', '2026-02-11'],
        ['Garrafa térmica', '2026-04-02'],
        ['Jaqueta refletiva', '2026-05-20'],
        ['Folga na sexta', '2026-08-07'],
      ].map(([item_label = '', day]) => ({ item_label, purchase_date: `${day}T14:30:00.000Z` })),
    },
    shows: 'learner with modules in every state; password in the company directory: Diretorio#1',
  },
  {
    user_id: 302,
    name: 'Camila Teixeira',
    login: 'camila',
    gender: 'F',
    profile_adm_id: 1,
    groups: inGroup(HUB),
    account: { coins: 60 },
    shows: 'administrator with all rights',
  },
  {
    user_id: 303,
    name: 'Sofía Álvarez',
    login: 'sofia',
    gender: 'F',
    language_id: 'es-ES',
    groups: inGroup(HUB),
    account: { coins: 130 },
    shows: 'learner in Spanish, in one environment only',
  },
  {
    user_id: 304,
    name: 'Igor Matos',
    login: 'igor',
    gender: 'M',
    groups: inGroup(ROAD),
    account: { needs_second_factor: true },
    shows: 'second factor: authenticator app, see /_sandbox/codes',
  },
  {
    user_id: 305,
    name: 'Noah Williams',
    login: 'noah',
    gender: 'M',
    language_id: 'en-US',
    groups: inGroup(ROAD),
    account: { coins: 280 },
    shows: 'learner in English',
  },
  {
    user_id: 306,
    name: 'Beatriz Lins',
    login: 'beatriz',
    gender: 'F',
    groups: inGroup(ROAD),
    account: { coins: 75 },
  },
  {
    user_id: 307,
    name: 'Otávio Reis',
    login: 'otavio',
    gender: 'M',
    email: null,
    is_email_confirmed: false,
    groups: inGroup(HUB),
    account: { coins: 20 },
    shows: 'learner who has to enter an e-mail address first',
  },
  {
    user_id: 308,
    name: 'Marta Queiroz',
    login: 'marta',
    gender: 'F',
    groups: inGroup(HUB),
    account: { coins: 330 },
    shows: 'learner in twelve environments',
  },
  {
    user_id: 309,
    name: 'Tiago Moraes',
    login: 'tiago',
    thumb: '',
    gender: 'M',
    groups: inGroup(ROAD),
    shows: 'learner with a certificate alone, in no environment any more',
  },
];
