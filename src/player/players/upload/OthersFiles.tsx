/*
 * Lists the files that other learners have uploaded for an activity, each as a picture that opens
 * the file. Mounting requests the first batch, the store delivers files, loading state and errors,
 * and unmounting dispatches the clearing action. The component itself remembers only how many
 * files it has asked for, which decides whether more can be requested and what a retry repeats.
 */
import { useEffect, useState } from 'react';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { ProfilePicture } from '~/learner/identity/ProfilePicture';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { Button } from '~/shell/ui/buttons/Button';
import { clearFileActivityUpload, loadFileActivityUpload, selectActivityUploadFiles } from './uploadedFiles';

/** Number of files that fit into a row on a wide screen. */
const STEP = 17;

interface OthersFilesProps {
  place: Parameters<typeof loadFileActivityUpload>[0];
  onOpen: (address: string) => void;
}

export function OthersFiles({ place, onOpen }: OthersFilesProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const files = useAppSelector(selectActivityUploadFiles);
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'activityUploadFiles'));
  const hasFailed = useAppSelector((state) =>
    Boolean(selectServiceError(state, 'activityUploadFiles').message),
  );
  // Total number requested so far, not the size of the next batch: it grows from 17 to 34 to 51.
  const [take, setTake] = useState(STEP);
  const load = (count: number) => dispatch(loadFileActivityUpload(place, count));

  // biome-ignore lint/correctness/useExhaustiveDependencies: another activity is another player
  useEffect(() => {
    load(STEP);
    return () => {
      dispatch(clearFileActivityUpload());
    };
  }, [dispatch]);

  function loadMore() {
    setTake(take + STEP);
    // The sum is passed on directly, because `take` keeps its old value until the next render.
    load(take + STEP);
  }

  // Stays hidden while the first request runs and when nobody has uploaded anything. After a
  // failure it is drawn even without files, so that the retry button can be reached.
  if (!files.length && !hasFailed) return null;
  return (
    <section className="UploadActivity__list">
      <h2 className="text-md">{t('vyx.activ.upload.otherplayersuploads')}</h2>
      <ul className="UploadActivity__list__users">
        {files.map(({ name, avatar, userfile }) => (
          <li key={`${name} ${userfile}`} className="UploadActivity__list__users__user">
            <div title={name} {...pressable(() => onOpen(userfile), { label: name })}>
              <ProfilePicture size="mini" avatar={avatar} />
            </div>
          </li>
        ))}
      </ul>
      <div className="UploadActivity__buttons">
        {hasFailed && (
          <Button look="plain" size="tiny" clickHandler={() => load(take)}>
            {t('vyx.all.tryagain')}
          </Button>
        )}
        {files.length >= take && !isFetching && !hasFailed && (
          <Button look="strong" size="tiny" clickHandler={loadMore}>
            {t('vyx.all.loadmore')}
          </Button>
        )}
      </div>
    </section>
  );
}
