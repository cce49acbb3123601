import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { CodeArea } from './CodeArea';

interface InstanceFormJSProps {
  /** false hides the warning and unlocks the field, for an editor that has no other fields */
  showAlert?: boolean;
}

/** The field for the company's own script. The surrounding form must include `customJsPart`. */
export function InstanceFormJS({ showAlert = true }: InstanceFormJSProps) {
  const t = useTranslate();
  const [isLocked, setIsLocked] = useState(showAlert);
  return (
    <div className="InstanceFormJS FormEngine__Field">
      {showAlert && (
        <div className="InstanceFormJS__header">
          <MessageAlert type="warning">{t('vyx.admin.InstanceFormJS.MessageAlertWarning')}</MessageAlert>
          <Button size="small" look="outlined" visible={isLocked} clickHandler={() => setIsLocked(false)}>
            {t('vyx.admin.InstanceFormJS.EnableEdit')}
          </Button>
        </div>
      )}
      <CodeArea name="customJs" id="js" ariaLabel="JavaScript" disabled={isLocked} />
    </div>
  );
}
