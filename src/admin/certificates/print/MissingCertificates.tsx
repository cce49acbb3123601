import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import type { Completer } from './completers';
import type { Missing } from './printCertificates';

/** More names than people read. */
const MOST_NAMES = 30;

function namesOf(people: Completer[]) {
  const names = people.slice(0, MOST_NAMES).map(({ user_name }) => user_name);
  const others = people.length - names.length;
  return `${names.join(', ')}${others ? ` +${others}` : ''}`;
}

/** Names those whose certificates are not in the file that was saved. */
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
