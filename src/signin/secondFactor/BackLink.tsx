import { useTranslate } from '~/core/translation/translate';

/** Leads out of a step, for whoever came there by mistake or as somebody else. */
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
