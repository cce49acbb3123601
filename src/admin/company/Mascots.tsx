/*
 * Shows a help notice and one upload field for each entry in `MASCOTS`. Folder and file name are
 * fixed, so the address of each picture can be worked out from the company's id alone, without a
 * stored path.
 */
import { storedFileAddress } from '~/core/files/fileAddresses';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputMediaLibrary } from '../kit/fields/InputMediaLibrary';

/**
 * The upload gets this folder without the company's id, while the shown address puts the id in
 * front, as in `aurora/avatares/mascotes`.
 */
const FOLDER = 'avatares/mascotes';

/**
 * The file names must end in the format named by `convertToFormat`, since uploads may be of other
 * image types.
 */
const MASCOTS = [
  { name: 'uploadMascotMale', filename: 'm.png', label: 'vyx.admin.instanceFormV2.MaleMascot' },
  { name: 'uploadMascotFemale', filename: 'f.png', label: 'vyx.admin.instanceFormV2.FemaleMascot' },
];

/**
 * The two pictures of the company's mascot. Each upload replaces the file of the same name, so people need
 * not save the form.
 */
export function Mascots() {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  return (
    <>
      <div className="FormEngine__Field">
        <MessageAlert>{t('vyx.admin.instanceFormV2.MascotsHelp')}</MessageAlert>
      </div>
      {MASCOTS.map(({ name, filename, label }) => (
        <div key={filename} className="FormEngine__Field">
          <InputMediaLibrary
            name={name}
            path={FOLDER}
            extensions={FILE_EXTENSIONS.imagesWithGif.extensions}
            convertToFormat="png"
            filename={filename}
            label={t(label)}
            value={storedFileAddress(`${customerId}/${FOLDER}`, filename)}
            hideClear
          />
        </div>
      ))}
    </>
  );
}
