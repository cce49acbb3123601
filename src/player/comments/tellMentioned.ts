import { postOrPutNotificationAsync } from '~/core/notifications/notificationMessages';
import type { Round } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import type { LanguageId } from '~/core/translation/languages';
import { AUDIENCE_ENTITY_TYPES } from '~/data/audienceEntityTypes';

/** Here and not among the platform's texts: each colleague reads it in a language of their own. */
const TITLES: Record<LanguageId, string> = {
  'pt-BR': 'Você foi mencionado na missão',
  'en-US': 'You were mentioned in the module',
  'es-ES': 'Le mencionaron en el módulo',
};

/** Tells colleagues of a comment that names them. */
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
        // The comment itself shows that it is sent.
        { silent: true, errorKey: 'vyx.ui.mentionnotsent' },
      ),
    );
  };
