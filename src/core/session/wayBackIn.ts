import type { LoginTextKey } from '~/data/loginTexts';
import { isBroughtHere } from '../storage';
import { getLoginText } from '../translation/loginText';

/** Why people see the sign-in form. Another system has brought whoever is in its frame, and they may have no password. */
export const wayBackIn = (reason: LoginTextKey) =>
  getLoginText('', isBroughtHere() ? 'Abra-de-novo' : reason);
