import type { LoginTextKey } from '~/data/loginTexts';
import { isBroughtHere } from '../device/storage';
import { getLoginText } from '../translation/loginText';

/**
 * The message above the sign-in form. People in another system's frame may have no password, so the message
 * sends them back to that system.
 */
export const wayBackIn = (reason: LoginTextKey) =>
  getLoginText('', isBroughtHere() ? 'Abra-de-novo' : reason);
