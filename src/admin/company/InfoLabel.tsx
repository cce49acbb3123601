import { useTranslate } from '~/core/translation/translate';
import { FieldHelp } from '~/shell/ui/inputs/FieldHelp';

interface InfoLabelProps {
  /** translation keys of the label and the help text */
  label: string;
  help: string;
  helpClass?: string;
}

/** A label for something that is not a field, such as a button that opens an editor. */
export function InfoLabel({ label, help, helpClass }: InfoLabelProps) {
  const t = useTranslate();
  return (
    <div className="FormEngine__Field InfoLabel">
      <span className="InfoLabel__Text_span text-semibold text-noselect">{t(label)}</span>{' '}
      <FieldHelp label={t(label)} help={{ label: t(help), customClass: helpClass }} />
    </div>
  );
}
