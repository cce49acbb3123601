/*
 * Renders a translated button that leaves the action to `onClick`; `type="button"` keeps it from
 * submitting a surrounding form, as in HelpView.
 */
import { useTranslate } from '~/core/translation/translate';

export function BackLink({ onClick }: { onClick: () => void }) {
  const t = useTranslate();
  return (
    <div className="LoginForm__links">
      <button type="button" onClick={onClick}>
        {t('vyx.admin.LoginFormMultiFactorAuthentication.Back')}
      </button>
    </div>
  );
}
