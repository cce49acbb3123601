import { useTranslate } from '~/core/translation/translate';
import { FieldHelp } from '~/shell/ui/FieldHelp';

/** The caption of something that is no field, such as a button that leads to an editor. Texts stand by key. */
export function InfoLabel({ label, help }: { label: string; help: string }) {
  const t = useTranslate();
  return (
    <div className="FormEngine__Field InfoLabel">
      <span className="InfoLabel__Text_span text-semibold text-noselect">{t(label)}</span>{' '}
      <FieldHelp label={t(label)} help={t(help)} />
    </div>
  );
}
