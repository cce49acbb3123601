import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Icon } from '~/shell/ui/display/Icon';
import { ChoosePicture } from './ChoosePicture';

interface InputBackgroundImageProps {
  id: string;
  /** as a data URL */
  value: string | null | undefined;
  /** nothing when it was taken away */
  onChange: (picture: string | null) => void;
}

/** A small picture that can be chosen and taken away again. */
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
