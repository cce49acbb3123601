/*
 * The button that chooses one result of a search. Its text is the same for each result, so the
 * title is passed to NamedPart to tell the buttons apart.
 */
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { NamedPart } from '~/shell/ui/display/PartName';

interface ChooseFoundProps {
  className: string;
  /** name of the result, for screen readers */
  title: string;
  onChoose: () => void;
}

export function ChooseFound({ className, title, onChoose }: ChooseFoundProps) {
  const t = useTranslate();
  return (
    <div className={className}>
      <NamedPart name={title}>
        <Button look="outlined" size="small" icon="magic" clickHandler={onChoose}>
          {t('vyx.admin.MediaLibraryZenu.Choose')}
        </Button>
      </NamedPart>
    </div>
  );
}
