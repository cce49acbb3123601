/*
 * Shows one switch for each entry of STAFF_SETTINGS to administrators who may use this screen, and
 * a refusal to others. MeantOnly decides this from the store before its children are mounted.
 * Switches then loads the company's instance settings and draws the toggles only after that has
 * succeeded. Each SettingToggle gets a setting's id and a label, so this screen keeps no form
 * values of its own.
 */
import { loadInstanceSettings } from '~/core/instance/loads';
import { useLoad } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { STAFF_SETTINGS } from '~/data/settingIds';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../kit/LoadFailed';
import { SettingToggle } from '../settings/SettingToggle';
import { ConnectionHeader } from './ConnectionHeader';
import { MeantOnly } from './MeantOnly';
import './OrvaneAdministratorList.css';

/**
 * The Record is keyed by the ids in STAFF_SETTINGS, so adding an id there without a translation
 * key here is a type error rather than a switch without text.
 */
const LABELS: Record<(typeof STAFF_SETTINGS)[number], string> = {
  support_chat_token: 'vyx.admin.OrvaneAdministratorListWrapped.EnableChatWithOrvaneAdminSupport',
  enable_skills: 'vyx.admin.OrvaneAdministratorListWrapped.EnableSkills',
  enable_alura_activity: 'vyx.admin.OrvaneAdministratorListWrapped.EnableAluraActivity',
  enable_live_activity: 'vyx.admin.OrvaneAdministratorListWrapped.EnableLiveActivity',
  enable_certificate_activity: 'vyx.admin.OrvaneAdministratorListWrapped.EnableCertificateActivity',
  enable_feedback_activity: 'vyx.admin.OrvaneAdministratorListWrapped.EnableFeedbackActivity',
  enable_meta_activity: 'vyx.admin.OrvaneAdministratorListWrapped.EnableMetaActivity',
  enable_acknowledgment_activity: 'vyx.admin.OrvaneAdministratorListWrapped.EnableAcknowledgmentActivity',
  enable_flag_to_show_ranking_on_my_profile:
    'vyx.admin.OrvaneAdministratorListWrapped.EnableFlagToShowRankingOnMyProfile',
  enable_teams_activity: 'vyx.admin.OrvaneAdministratorListWrapped.EnableTeamsActivity',
  enable_microsoftStream_activity: 'vyx.admin.OrvaneAdministratorListWrapped.EnableMicrosoftStreamActivity',
};

/**
 * Must stay a separate component: as a child of MeantOnly it is mounted, and its load started,
 * only if the screen is meant for this person. Inside OrvaneAdministratorList the hook would also
 * run for people who see the refusal.
 */
function Switches() {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const { status, error, loadAgain } = useLoad('instanceSettings', loadInstanceSettings(customerId));
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  return (
    <div className="OrvaneAdministratorList__Body" data-testid="editorOrvaneAdministrator">
      {STAFF_SETTINGS.map((id) => (
        <SettingToggle key={id} settingName={id} label={t(LABELS[id])} orientation="left" />
      ))}
    </div>
  );
}

/** Switches that only the platform's own staff can change for a company. Each is saved at once. */
export default function OrvaneAdministratorList() {
  return (
    <MeantOnly command="orvaneAdministrator/all">
      <div className="OrvaneAdministratorList">
        <div className="OrvaneAdministratorList__Header">
          <ConnectionHeader
            icon="key"
            text="vyx.admin.OrvaneAdministratorList.SettingsAvailableOnlyOrvaneUsers"
            iconClass="OrvaneAdministratorList__Card"
            textClass="OrvaneAdministratorList__Text"
          />
        </div>
        <Switches />
      </div>
    </MeantOnly>
  );
}
