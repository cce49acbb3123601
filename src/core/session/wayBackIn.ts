import type { LoginTextKey } from '~/data/loginTexts';
import { isBroughtHere } from '../device/storage';
import { getLoginText } from '../translation/loginText';

/**
 * The reason why the sign-in form shows. In another system's frame that system signs people in again: they may have no
 * password.
 */
export const wayBackIn = (reason: LoginTextKey) =>
  getLoginText('', isBroughtHere() ? 'Abra-de-novo' : reason);
