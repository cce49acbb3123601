import { appConfig } from '../config';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { selectInfosToken } from '../user/customerToken';
import { selectUser } from '../user/user';

/**
 * Sends an event to the deployment's analytics service, if there is one. Sends nothing for the account that
 * the platform's staff use.
 */
export const trackAnalyticsEvent =
  (event: string, description: string): AppThunk =>
  (_, getState) => {
    const { url, projectToken } = appConfig().productAnalytics ?? {};
    if (!url) return;
    const { userId, isDefault } = selectUser(getState());
    if (!userId || isDefault) {
      console.warn('Dados do usuário ainda não carregados');
      return;
    }
    const properties = {
      categoria: selectInfosToken(getState()).customer_category_id,
      instancia: selectIdentity(getState()).customerId,
      descrição: description,
    };
    navigator.sendBeacon(url, JSON.stringify({ event, token: projectToken, properties }));
  };

/** Reports that an administrator has opened a screen from the administration's menu. */
export const adminAccessEvent = (description: string) => trackAnalyticsEvent('Acessos Admin', description);
/** Reports that an administrator has opened a screen with a button on the page. */
export const adminShortcutEvent = (description: string) => trackAnalyticsEvent('Atalhos Admin', description);
