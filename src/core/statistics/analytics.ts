import { appConfig } from '../config';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { selectInfosToken } from '../user/customerToken';
import { selectUser } from '../user/user';

/**
 * Sends an event to the deployment's product analytics, if it has any. The users that every company has from the start
 * are the platform's own and don't count.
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

/** An administrator went to an administration screen from its menu. */
export const adminAccessEvent = (description: string) => trackAnalyticsEvent('Acessos Admin', description);
/** An administrator went to one from beside what it edits. */
export const adminShortcutEvent = (description: string) => trackAnalyticsEvent('Atalhos Admin', description);
