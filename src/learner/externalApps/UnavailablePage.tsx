import { useTranslate } from '~/core/translation/translate';
import { EmptyState } from '../layout/EmptyState';

/** Replaces a page that the company has not set up. */
export function UnavailablePage() {
  return <EmptyState icon="comments" text={useTranslate()('vyx.externalapp.unavailable')} />;
}
