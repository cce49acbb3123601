/*
 * Loads the variables for one e-mail type and shows their names separated by commas, or an error
 * with a retry if the load fails.
 */
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import { loadEmailTypeVariables } from './notifications';

/** Lists the variables that the platform replaces in e-mails of a type. */
export function EmailVariables({ type }: { type: string }) {
  const t = useTranslate();
  // The entity name must be spelled the same here and in the selector below, because the load and
  // the list meet only through the store.
  const { status, error, loadAgain } = useScreenLoad('emailVaribles', loadEmailTypeVariables(type));
  const variables = useAppSelector((state) => selectResults(state, 'emailVaribles'));
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  return (
    <p className="NotificationForm__variables">
      {t('vyx.admin.notificattionFormMessage.acceptedVariables')}:{' '}
      {variables.map(({ variable }) => variable).join(', ')}
    </p>
  );
}
