import { demoGroup, inGroup } from '../groups';
import type { DemoPerson } from '../people';

const COMPANY = demoGroup(10, 'Café Aurora');
const ROASTERY = demoGroup(11, 'Torrefação', 10);
const SHOPS = demoGroup(12, 'Cafeterias', 10);

export const AURORA_GROUPS = [COMPANY, ROASTERY, SHOPS];

export const AURORA_PEOPLE: DemoPerson[] = [
  {
    user_id: 101,
    name: 'Ana Ribeiro',
    login: 'ana',
    gender: 'F',
    groups: inGroup(SHOPS),
    account: { coins: 340 },
    shows: 'learner in several environments',
  },
  {
    user_id: 102,
    name: 'Marina Duarte',
    login: 'marina',
    gender: 'F',
    profile_adm_id: 1,
    groups: inGroup(ROASTERY),
    account: { coins: 90 },
    shows: 'administrator',
  },
  {
    user_id: 103,
    name: 'Davi Moreira',
    login: 'davi',
    gender: 'M',
    groups: inGroup(ROASTERY),
    account: { coins: 120 },
    shows: 'learner in one environment only',
  },
  {
    user_id: 104,
    name: 'Emily Carter',
    login: 'emily',
    gender: 'F',
    language_id: 'en-US',
    groups: inGroup(SHOPS),
    account: { coins: 75 },
    shows: 'learner in English',
  },
  {
    user_id: 105,
    name: 'Lucía Fernández',
    login: 'lucia',
    gender: 'F',
    language_id: 'es-ES',
    groups: inGroup(ROASTERY),
    account: { coins: 210 },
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
];
