/*
 * Switches an unsaved message between e-mail and notification, and shows the kind as plain text
 * once the message has an id. The form holds two sets of texts: `languages` for the current kind
 * and `otherTexts` for the other. `choose` swaps them together with `typeMessage`, so the three
 * fields must change as one.
 */
import { useFormContext, useWatch } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { isCustom, type MessageValues } from './messageValues';
import type { MessageKind } from './notifications';

/** Chooses between e-mail and notification, until the message is saved for the first time. */
export function MessageKindChoice() {
  const t = useTranslate();
  const { getValues, setValue } = useFormContext<MessageValues>();
  const kind = useWatch<MessageValues, 'typeMessage'>({ name: 'typeMessage' });
  const id = useWatch<MessageValues, 'notificationId'>({ name: 'notificationId' });
  // A message without an id counts as the administrator's own, whatever `isCustom` would say.
  const isOwn = !id || isCustom(getValues());

  function choose(next: MessageKind) {
    // Choosing the current kind again must change nothing, or the swap would put the other kind's
    // texts under it.
    if (next === kind) return;
    // Both sets are read before either is written. With e-mail texts A and notification texts B, a
    // switch leaves B in `languages` and A in `otherTexts`; switching back restores the start.
    const { languages, otherTexts } = getValues();
    // Keeps the texts of the e-mail when people switch to a notification, and the reverse, in case they
    // switch back.
    setValue('languages', otherTexts);
    setValue('otherTexts', languages);
    setValue('typeMessage', next);
  }
  return (
    <div className="FormEngine__Field NotificationForm__kind">
      <MessageAlert type="info">
        <b>{isOwn ? 'Manual' : t('vyx.admin.notificattionFormMessage.customDefault')}:</b>{' '}
        {t(
          isOwn
            ? 'vyx.admin.notificattionFormMessage.customNot1'
            : 'vyx.admin.notificattionFormMessage.customNot2',
        )}
      </MessageAlert>
      <span>{t('vyx.admin.notificattionFormMessage.typeChoose')}</span>
      {id ? (
        <b>
          {t(
            kind === 'email' ? 'vyx.admin.UserList.Email' : 'vyx.admin.notificattionFormMessage.notification',
          )}
        </b>
      ) : (
        <ButtonGroup activeButton={kind === 'email' ? 1 : 2}>
          <Button clickHandler={() => choose('email')}>{t('vyx.admin.UserList.Email')}</Button>
          <Button clickHandler={() => choose('notification')}>
            {t('vyx.admin.notificattionFormMessage.notification')}
          </Button>
        </ButtonGroup>
      )}
    </div>
  );
}
