import type { LoginTextKey } from '~/data/loginTexts';
import { isBroughtHere } from '../device/storage';
import { addNotification } from '../notifications/notices';
import { getLoginText } from '../translation/loginText';

/**
 * Shows a notice above the sign-in form. People in another system's frame may have no password, so a lasting
 * notice sends them back to that system.
 */
export function showWayBackIn(type: 'error' | 'warning', reason: LoginTextKey) {
  const isLasting = isBroughtHere();
  return addNotification(type, getLoginText('', isLasting ? 'Abra-de-novo' : reason), { isLasting });
}
