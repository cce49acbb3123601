import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { CodeArea } from './CodeArea';

interface InstanceFormCSSProps {
  /** true in the V2 settings editor, which shows another warning */
  newIntanceSettingsScreen?: boolean;
}

/** The field for the company's own style sheet. The surrounding form must include `customCssPart`. */
export function InstanceFormCSS({ newIntanceSettingsScreen }: InstanceFormCSSProps) {
  const t = useTranslate();
  return (
    <div className="InstanceFormCSS FormEngine__Field">
      <div className="InstanceFormCSS__header">
        <MessageAlert type="warning">
          {t(
            newIntanceSettingsScreen
              ? 'vyx.admin.InstanceFormCSS.AlertMessageV2'
              : 'vyx.admin.InstanceFormCSS.MessageAlertWarning',
          )}
        </MessageAlert>
      </div>
      <CodeArea name="customCss" id="css" ariaLabel="CSS" />
    </div>
  );
}
