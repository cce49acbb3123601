/*
 * Shows one of the company's pictures and saves a new choice at once, without waiting for the
 * surrounding form. The picture in force comes from the store, and a choice covers it until its
 * save has succeeded. If the save fails, the choice stays visible with a message and a button that
 * sends it again. Removing a picture takes the same path but asks for confirmation first.
 */
import { useState } from 'react';
import { useStore } from 'react-redux';
import { loadInstanceSettingsLogo } from '~/core/instance/loads';
import { selectInstanceLogos } from '~/core/instance/selectors';
import { logFailure } from '~/core/log';
import { useLoad } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import { type AppStore, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { askFirst } from '../kit/editors/askFirst';
import { InputMediaLibrary, type InputMediaLibraryProps } from '../kit/fields/InputMediaLibrary';
import { useOpenWork } from '../kit/host/useOpenWork';
import { LoadFailed } from '../kit/LoadFailed';
import { type CompanyPictures, savePictures } from './savePictures';

/**
 * Leaves out the three properties that this component sets itself; the others pass through to the
 * media library field.
 */
export interface CompanyPictureProps extends Omit<InputMediaLibraryProps, 'value' | 'onChange' | 'path'> {
  /** translation keys of the label and the help text */
  label: string;
  help: string;
  /** name of the picture in the store, and in the service's record */
  picture: Exclude<keyof ReturnType<typeof selectInstanceLogos>, 'logoId'>;
  stored: keyof CompanyPictures;
}

/**
 * A field for one of the company's pictures, saved as soon as people choose it. After a failure, they can try
 * again.
 */
export function CompanyPicture({ picture, stored, label, help, ...input }: CompanyPictureProps) {
  const t = useTranslate();
  const store = useStore() as AppStore;
  const { customerId } = useAppSelector(selectIdentity);
  const { status, error, loadAgain } = useLoad('instanceLogo', loadInstanceSettingsLogo(customerId));
  // Shown while no choice is pending. A pending removal is an object with `file: null`, so the
  // field can tell it from having no choice and shows no picture.
  const inForce = useAppSelector((state) => selectInstanceLogos(state)[picture]);
  /** the last choice until it is stored; `file: null` removes the picture */
  const [chosen, setChosen] = useState<{ file: string | null }>();
  const [hasFailed, setHasFailed] = useState(false);
  // Only a failed save counts as open work, because a choice is otherwise sent without further
  // action.
  useOpenWork({ hasChanges: () => hasFailed });

  // Also serves the retry button, which passes the same choice in again. Errors end here, so
  // callers needn't wait for it or catch anything.
  async function save(choice: { file: string | null }) {
    // Set before the request, so the field shows the new picture while it is being saved.
    setChosen(choice);
    setHasFailed(false);
    try {
      // An empty text tells the service to remove the picture, because `choice.file` is null then.
      await store.dispatch(savePictures(customerId, { [stored]: choice.file ?? '' }));
      // Compares the objects themselves. If picture B is chosen while A is still being saved, the
      // end of A's save finds B here and leaves it in place; clearing it would make the field jump
      // back to the stored picture.
      setChosen((newest) => (newest === choice ? undefined : newest));
    } catch (failure) {
      logFailure(failure);
      // `chosen` is kept, because the retry needs it.
      setHasFailed(true);
    }
  }
  async function choose(file: string | null) {
    // Only a removal asks first. If the question is declined, nothing changes and the stored
    // picture stays on show.
    if (file || (await askFirst(store, 'vyx.admin.CompanyPicture.RemoveQuestion'))) save({ file });
  }

  // While loading, the spinner appears only if the store has no such picture yet, so a reload
  // doesn't take the field off the page.
  if (status === 'loading' && !inForce) return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  return (
    <div className="FormEngine__Field">
      <InputMediaLibrary
        {...input}
        path="custom"
        previewWidth={input.previewWidth ?? 240}
        previewHeight={input.previewHeight ?? 95}
        label={t(label)}
        help={t(help)}
        value={chosen ? chosen.file : inForce}
        onChange={choose}
      />
      {chosen && hasFailed && (
        <MessageAlert type="danger" isTold>
          {t('vyx.admin.CompanyPicture.NotSaved')}{' '}
          <Button look="plain" size="small" clickHandler={() => save(chosen)}>
            {t('vyx.all.tryagain')}
          </Button>
        </MessageAlert>
      )}
    </div>
  );
}
