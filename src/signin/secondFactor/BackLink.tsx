import { useTranslate } from '~/core/translation/translate';

/** Leads out of a step, back to the sign-in form. */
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
