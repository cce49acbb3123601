/*
 * Shows the forum page from the configuration in `ExternalUrl`, without offering a new window.
 */
import { appConfig } from '~/core/config';
import { useTranslate } from '~/core/translation/translate';
import { ExternalUrl } from './ExternalUrl';

export function Forum() {
  return <ExternalUrl title={useTranslate()('vyx.forum.title')} url={appConfig().forumPageAddress} />;
}
