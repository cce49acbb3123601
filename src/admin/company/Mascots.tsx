import { useTranslate } from '~/core/translation/translate';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import { InputMediaLibrary } from '../files/InputMediaLibrary';

const MASCOTS = [
  { name: 'uploadMascotMale', filename: 'm.png', label: 'vyx.admin.instanceFormV2.MaleMascot' },
  { name: 'uploadMascotFemale', filename: 'f.png', label: 'vyx.admin.instanceFormV2.FemaleMascot' },
];

/** Both pictures of the company's mascot. They keep their names, so an upload replaces the old one without a save. */
export function Mascots() {
  const t = useTranslate();
  return (
    <>
      <div className="FormEngine__Field">
        <MessageAlert>{t('vyx.admin.instanceFormV2.MascotsHelp')}</MessageAlert>
      </div>
      {MASCOTS.map(({ name, filename, label }) => (
        <div key={filename} className="FormEngine__Field">
          <InputMediaLibrary
            name={name}
            path="avatares/mascotes"
            extensions={FILE_EXTENSIONS.images.extensions}
            convertToFormat="png"
            filename={filename}
            label={t(label)}
            value={filename}
            hideInput
            hideClear
          />
        </div>
      ))}
    </>
  );
}
