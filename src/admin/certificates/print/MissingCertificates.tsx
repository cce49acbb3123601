/*
 * Shows up to two messages after a run: a warning for people whose certificates could not be read,
 * and a gray one for people without a valid certificate. An empty group gets no message, so
 * nothing appears when nobody is missing.
 */
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import type { Completer } from './completers';
import type { Missing } from './printCertificates';

const namesOf = (people: Completer[]) => people.map(({ user_name }) => user_name).join(', ');

/** Names the people whose certificates are missing from the saved file. */
export function MissingCertificates({ unread, withoutValid }: Missing) {
  const t = useTranslate();
  return (
    <>
      {unread.length > 0 && (
        <MessageAlert type="warning" allowDismiss isAnswer>
          <strong>{t('vyx.admin.CertificatePrint.Unread')}</strong> {namesOf(unread)}
        </MessageAlert>
      )}
      {withoutValid.length > 0 && (
        <MessageAlert type="gray" allowDismiss isAnswer>
          <strong>{t('vyx.admin.CertificatePrint.WithoutValid')}</strong> {namesOf(withoutValid)}
        </MessageAlert>
      )}
    </>
  );
}
