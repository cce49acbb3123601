import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { CodeArea } from './CodeArea';

interface InstanceFormCSSProps {
  /** the newer settings editor has a warning of its own */
  newIntanceSettingsScreen?: boolean;
}

/** The company's own style sheet. The form around it has `customCssPart` among its parts. */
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
