import { escape as escapeMarkup } from 'es-toolkit';
import { appConfig } from '~/core/config';

interface SignUpForm {
  /** id of the register key */
  key: string;
  /** address to open after signing up */
  success: string;
  failure: string;
  isAnonymous: boolean;
}

const input = (type: string, name: string, value = '') =>
  `  <input type="${type}" id="${name}" name="${name}" value="${escapeMarkup(value)}">`;

/** Fields of the form. Their labels are Portuguese, and the website that uses the form may change them. */
const FIELDS = [
  ['Nome Completo', 'text', 'orvaneform_fullname'],
  ['E-mail', 'text', 'orvaneform_email'],
  ['Login', 'text', 'orvaneform_login'],
  ['Senha', 'password', 'orvaneform_password'],
] as const;

/** The HTML of a sign-up form that other websites can use. */
export const signUpForm = ({ key, success, failure, isAnonymous }: SignUpForm): string =>
  [
    `<form action="${escapeMarkup(appConfig().application.BASE_APP_URL)}/autoRegister/Default.aspx" method="POST">`,
    input('hidden', 'orvaneform_enrollmentkey', key),
    input('hidden', 'orvaneform_usertype', isAnonymous ? 'anonymous_user' : 'filled_form_user'),
    input('hidden', 'orvaneform_redirecturl', success),
    input('hidden', 'orvaneform_error_redirecturl', failure),
    input('hidden', 'orvaneform_cookieduration', '5'),
    ...FIELDS.flatMap(([label, type, name]) => [
      `  <label for="${name}">${label}</label>`,
      input(type, name),
    ]),
    '  <input type="submit" value="Cadastrar">',
    '</form>',
  ].join('\n');
