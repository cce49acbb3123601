import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Icon } from '~/shell/ui/display/Icon';
import { ChoosePicture } from './ChoosePicture';

interface InputBackgroundImageProps {
  id: string;
  /** data URL of the picture */
  value: string | null | undefined;
  /** null if the picture was removed */
  onChange: (picture: string | null) => void;
}

/** A thumbnail of a picture, which people can replace or remove. */
export function InputBackgroundImage({ id, value, onChange }: InputBackgroundImageProps) {
  const t = useTranslate();
  return (
    <div className="InputBackgroundImage">
      {value ? (
        <>
          <img src={value} alt="" />
          <IconClickable icon="trash-alt" onClick={() => onChange(null)} />
        </>
      ) : (
        <ChoosePicture id={id} label={t('vyx.admin.TrackMap.Field.ChooseImage')} onChoose={onChange}>
          <Icon name="image" />
          <Icon name="plus" size="xs" />
        </ChoosePicture>
      )}
    </div>
  );
}
