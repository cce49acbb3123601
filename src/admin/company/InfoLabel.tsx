import { useTranslate } from '~/core/translation/translate';
import { FieldHelp } from '~/shell/ui/inputs/FieldHelp';

interface InfoLabelProps {
  /** keys */
  label: string;
  help: string;
  helpClass?: string;
}

/** The caption of something that is no field, such as a button that leads to an editor. */
export function InfoLabel({ label, help, helpClass }: InfoLabelProps) {
  const t = useTranslate();
  return (
    <div className="FormEngine__Field InfoLabel">
      <span className="InfoLabel__Text_span text-semibold text-noselect">{t(label)}</span>{' '}
      <FieldHelp label={t(label)} help={{ label: t(help), customClass: helpClass }} />
    </div>
  );
}
