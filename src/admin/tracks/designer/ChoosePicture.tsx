import { type ReactNode, useState } from 'react';
import { fileToDataUrl } from '~/core/files/readFile';
import { exceededLimit, isAccepted, selectSizeLimits } from '~/core/files/uploadLimits';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { Button } from '~/shell/ui/buttons/Button';
import { Alert } from '~/shell/ui/dialogs/Alert';
import { FileInput } from '~/shell/ui/inputs/FileInput';

const { extensions } = FILE_EXTENSIONS.imagesWithGif;

/** Reads a chosen picture into a data URL, or warns why the picture is refused. */
function useMapPicture(onChoose: (picture: string) => void) {
  const t = useTranslate();
  const limits = useAppSelector(selectSizeLimits);
  const [warning, setWarning] = useState('');

  async function choose(file: File | null) {
    if (!file) return;
    const limit = exceededLimit(file, limits);
    if (!isAccepted(file.name, extensions)) {
      setWarning(`${t('vyx.admin.MsgWarningFileExtension').trim()} ${extensions.join(', ')}`);
    } else if (limit) {
      setWarning(t('vyx.admin.MsgWarningUploadMaximumFileSize').replace('_', `${limit} MB`));
    } else onChoose(await fileToDataUrl(file));
  }
  const alert = warning && (
    <Alert customClassName="Activity__Alert__dialog" onDismiss={() => setWarning('')}>
      {warning}
    </Alert>
  );
  return { choose, alert };
}

interface ChoosePictureProps {
  /** path of the attribute, such as "shape.imageBinary" */
  id: string;
  /** visible content, such as a button */
  children: ReactNode;
  /** label for screen readers */
  label: string;
  onChoose: (picture: string) => void;
}

/** Lets people choose a picture by a press anywhere on the content, or drop one there. */
export function ChoosePicture({ id, children, label, onChoose }: ChoosePictureProps) {
  const { choose, alert } = useMapPicture(onChoose);
  return (
    <div className="ChoosePicture">
      {children}
      <FileInput id={id} extensions={extensions} aria-label={label} onChoose={choose} />
      {alert}
    </div>
  );
}

export const PictureButton = (props: Omit<ChoosePictureProps, 'children'>) => (
  <ChoosePicture {...props}>
    <Button size="small" look="outlined" icon="image">
      {props.label}
    </Button>
  </ChoosePicture>
);
