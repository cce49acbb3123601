import { appConfig } from '~/core/config';

interface SignUpForm {
  /** id of the key that people sign up with */
  key: string;
  /** where they are led afterwards */
  success: string;
  failure: string;
  isAnonymous: boolean;
}

const escaped = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);

const input = (type: string, name: string, value = '') =>
  `  <input type="${type}" id="${name}" name="${name}" value="${escaped(value)}">`;

/** The fields of the form. Their words belong to the site that the form stands on, which may change them. */
const FIELDS = [
  ['Nome Completo', 'text', 'orvaneform_fullname'],
  ['E-mail', 'text', 'orvaneform_email'],
  ['Login', 'text', 'orvaneform_login'],
  ['Senha', 'password', 'orvaneform_password'],
] as const;

/** A form for any other site, which registers people with a key. */
export const signUpForm = ({ key, success, failure, isAnonymous }: SignUpForm): string =>
  [
    `<form action="${escaped(appConfig().application.BASE_APP_URL)}/autoRegister/Default.aspx" method="POST">`,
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
