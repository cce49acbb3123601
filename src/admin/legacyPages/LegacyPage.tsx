/*
 * Shows a page of the back office in a frame once the instance's system settings have loaded. The
 * settings come through `useLoad`, the back office's base address from the store. Until both are
 * there, a spinner, an error with a retry or a message takes the frame's place.
 */
import { loadInstanceSystemSettings } from '~/core/instance/loads';
import { useLoad } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { OnceOnline } from '~/shell/ui/media/OnceOnline';
import { LoadFailed } from '../kit/LoadFailed';
import './LegacyPage.css';
import { selectLegacyBase } from './legacyAddress';

interface LegacyPageProps {
  /** path within the back office, with a slash at its start */
  path: string;
  /** title of the frame, for screen readers */
  title: string;
  className: string;
}

/** A page of the older back office, in a frame. */
export function LegacyPage({ path, title, className }: LegacyPageProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const settings = useLoad('instanceSystemSettings', loadInstanceSystemSettings(customerId));
  const base = useAppSelector(selectLegacyBase);
  if (settings.status === 'loading') return <Spinner />;
  if (settings.status === 'failed') return <LoadFailed error={settings.error} onRetry={settings.loadAgain} />;
  // Checked after loading and failure, so that the message doesn't appear while the settings are
  // still on their way.
  if (!base) return <FriendlyWarningMessage title={t('vyx.admin.LegacyPage.NotAvailable')} />;
  // `path` is appended as it is, including any query, so it has to start with the slash.
  return (
    <OnceOnline>
      <iframe className={`LegacyPage ${className}`} title={title} src={base + path} />
    </OnceOnline>
  );
}
