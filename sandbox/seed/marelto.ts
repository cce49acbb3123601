/*
 * Describes a company with one group of dealers, two people and the data for registering: accepted
 * e-mail domains, an activation token and additional personal details. The people are exported on
 * their own and also passed to `smallCompany` together with the company.
 */
import { settingsOf } from '../world/settings';
import { demoAttributeGroup } from './attributes';
import { demoGroup, inGroup } from './groups';
import type { DemoPerson } from './people';
import { smallCompany } from './smallCompany';

/**
 * Shared by the company's list of groups and by both people. `inGroup` copies the id and name from
 * here, so the memberships follow when either changes.
 */
const DEALERS = demoGroup(91, 'Concessionárias');

/** People of Marelto, a company where people register with a company e-mail address and their tax number. */
export const MARELTO_PEOPLE: DemoPerson[] = [
  {
    user_id: 901,
    name: 'Lena Falk',
    login: 'lena',
    gender: 'F',
    document: 'C4J7 K1P09',
    groups: inGroup(DEALERS),
    shows: 'has a document from abroad; confirms her data at /#/autoRegister/marelto/confirme-lena',
  },
  {
    user_id: 902,
    name: 'Otto Reis',
    login: 'otto',
    gender: 'M',
    profile_adm_id: 1,
    groups: inGroup(DEALERS),
    shows: 'administrator of a company with a report and a page of its own',
  },
];

/**
 * The activation token belongs to user 901, Lena, and is also the last part of the address in her
 * `shows` text, so id, token and text have to change together. The subdomain is listed beside the
 * main e-mail domain as an entry of its own. Among the attributes, the one of type 7 brings a list
 * of choices.
 */
export const createMarelto = (now: Date) =>
  smallCompany(
    {
      customer_id: 'marelto',
      name: 'Marelto',
      settings: settingsOf({
        enable_auto_register_on_login_page: '{origin}/#/autoRegister/marelto',
        enable_new_version_of_administrative_area: true,
      }),
      groups: [DEALERS],
      allow_list: [],
      email_domains: ['marelto.example', 'rede.marelto.example'],
      activation_tokens: [{ token: 'confirme-lena', user_id: 901, is_used: false }],
      attribute_groups: [
        demoAttributeGroup(
          'marelto',
          9,
          ['Dados pessoais', 'Personal details', 'Datos personales'],
          [
            { names: ['Cidade', 'City', 'Ciudad'], type: 1 },
            { names: ['Celular', 'Mobile phone', 'Celular'], type: 8 },
            {
              names: ['Categorias', 'Categories', 'Categorías'],
              type: 7,
              choices: ['Carros', 'Caminhões', 'Ônibus'],
            },
          ],
        ),
      ],
    },
    MARELTO_PEOPLE,
    now,
  );
