/*
 * Shows a controlled text field with tips and examples below it. Each change passes the whole text
 * to `onChange`, and the field shows it once the parent hands it back as `context`, so nothing
 * typed is kept here.
 */
import { useTranslate } from '~/core/translation/translate';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { TextArea } from '~/shell/ui/inputs/TextArea';

interface SmartWizardMainStepsContextProps {
  context: string;
  /**
   * `SmartWizard` sets this as soon as a creation has begun, so that the description can't change
   * under it.
   */
  disabled: boolean;
  onChange: (context: string) => void;
}

/** A field for the company's description, with examples. */
export function SmartWizardMainStepsContext({
  context,
  disabled,
  onChange,
}: SmartWizardMainStepsContextProps) {
  const t = useTranslate();
  // Serves as both the visible heading and the field's label for screen readers, which keeps the
  // two the same.
  const title = t('vyx.admin.SmartWizardMainStepsContext.Title');
  return (
    <div className="SmartWizardMainStepsContext">
      <h2>{title}</h2>
      <TextArea
        id="context"
        ariaLabel={title}
        placeholder={t('vyx.admin.SmartWizardMainStepsContext.TextAreaPlaceholder')}
        value={context}
        disabled={disabled}
        onChange={({ target }) => onChange(target.value)}
      />
      <div className="SmartWizardMainStepsContext__Tips">
        <HtmlContent html={t('vyx.admin.SmartWizardMainStepsContext.Tips')} />
        <b>{t('vyx.admin.SmartWizardMainStepsContext.SomeExamples')}</b>
        <ul>
          <li>{t('vyx.admin.SmartWizardMainStepsContext.FirstExample')}</li>
          <li>{t('vyx.admin.SmartWizardMainStepsContext.SecondExample')}</li>
          <li>{t('vyx.admin.SmartWizardMainStepsContext.ThirdExample')}</li>
        </ul>
      </div>
    </div>
  );
}
