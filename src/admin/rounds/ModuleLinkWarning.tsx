/*
 * Renders one fixed, translated message in a form field's wrapper, and neither reads nor changes
 * form values.
 */
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';

export function ModuleLinkWarning() {
  const t = useTranslate();
  return (
    <div className="FormEngine__Field">
      <MessageAlert>{t('vyx.admin.RoundFormV2.ModuleLinkWarning')}</MessageAlert>
    </div>
  );
}
