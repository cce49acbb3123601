import { postOrPutNotificationAsync } from '~/core/notifications/notificationMessages';
import type { Round } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import type { LanguageId } from '~/core/translation/languages';
import { AUDIENCE_ENTITY_TYPES } from '~/data/audienceEntityTypes';

/**
 * The notification's title in all languages: colleagues get it in their own, while the platform's texts load
 * only in the author's.
 */
const TITLES: Record<LanguageId, string> = {
  'pt-BR': 'Você foi mencionado na missão',
  'en-US': 'You were mentioned in the module',
  'es-ES': 'Le mencionaron en el módulo',
};

export const tellMentioned =
  ({ roundId, name }: Partial<Round>, comment: string, userIds: string[]): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const notification = {
      enable_sending: true,
      event_id: 'notificacao_customizada_rodada',
      languages: Object.entries(TITLES).map(([language_id, title]) => ({
        language_id,
        title: `${title} ${name}`,
        message: comment,
      })),
      message: '',
      sender_user_id: userId,
      round_id: roundId,
      target_audience: userIds.map((id) => ({
        entity_type_id: AUDIENCE_ENTITY_TYPES.user,
        entity_id: Number(id),
      })),
      title: '',
      url: '',
    };
    return dispatch(
      postOrPutNotificationAsync(
        customerId,
        null,
        { notification },
        {},
        // The comment appears on the page, so success needs no notice.
        { silent: true, errorKey: 'vyx.ui.mentionnotsent' },
      ),
    );
  };
