/*
 * Lets the administrator pick a picture from the media library and adds an image element for it to
 * the end of the message. The text belongs to the surrounding react-hook-form form, so the
 * component needs a form provider above it; only the open state is local.
 */
import { escape as escapeMarkup } from 'es-toolkit';
import { useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MediaLibrary } from '../kit/files/MediaLibrary';
import type { MediaSelection } from '../kit/files/useUpload';
import type { MessageValues } from './messageValues';

/** A button that appends a stored picture to an e-mail's text. */
export function EmailPicture({ place }: { place: number }) {
  const t = useTranslate();
  const { getValues, setValue } = useFormContext<MessageValues>();
  const [isOpen, setIsOpen] = useState(false);

  function insert({ url }: MediaSelection) {
    // `place` is an index into `languages`: 1 gives `languages.1.message`.
    const field = `languages.${place}.message` as const;
    // Without escaping, a double quote in the address would end the `src` attribute early.
    const picture = `<img src="${escapeMarkup(url)}" alt="image" style="width: 300px;">`;
    // `setValue` doesn't mark the field as changed unless `shouldDirty` is set.
    setValue(field, `${getValues(field)} <br>${picture}`, { shouldDirty: true });
    setIsOpen(false);
  }
  return (
    <div className="NotificationForm__picture">
      <span>{t('vyx.admin.notificattionFormMessage.uploadImage')}</span>
      <Button look="outlined" size="tiny" icon="image" clickHandler={() => setIsOpen(true)}>
        {t('vyx.admin.notificattionFormMessage.chooseFiles')}
      </Button>
      {isOpen && (
        <MediaLibrary
          title={t('vyx.admin.notificattionFormMessage.chooseFile')}
          path="emails"
          extensions={['jpeg', 'jpg', 'png', 'bmp', 'gif']}
          showMediaLibrary
          onFileSelect={insert}
          onClickOutside={() => setIsOpen(false)}
        />
      )}
    </div>
  );
}
