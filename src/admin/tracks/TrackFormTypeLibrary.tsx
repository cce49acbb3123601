/*
 * Lets the administrator choose one of the customer's library tracks and puts both its id and its
 * page address into the form. The list is loaded into the store; once it is there, the first entry
 * is chosen if the track has none yet. A spinner or a message with a retry takes the place of the
 * choice while the list is loading or has failed.
 */
import { useEffect, useEffectEvent } from 'react';
import { useController, useFormContext } from 'react-hook-form';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Spinner } from '~/shell/ui/display/Spinner';
import { InputThumb } from '../kit/fields/InputThumb';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import { loadTrackLibraries, selectTrackLibraries, type TrackLibrary } from './trackLibraries';
import type { TrackValues } from './tracks';

const NOTHING_CHOSEN = 'vyx.admin.TrackForm.MessageSelectTrackFormType';

/** Chooses a ready-made track. The first one is the default. */
export function TrackFormTypeLibrary() {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const { status, error, loadAgain } = useScreenLoad('trackLibraries', loadTrackLibraries(customerId));
  const libraries = useAppSelector(selectTrackLibraries);
  const { setValue } = useFormContext<TrackValues>();
  const { field } = useController<TrackValues, 'library_track_id'>({
    name: 'library_track_id',
    rules: { validate: (id) => Boolean(id) || NOTHING_CHOSEN },
  });

  // Sets the id and the file together, since the page has to belong to the chosen library track.
  // An undefined library changes nothing; that is what find gives for an unknown value, and what
  // an empty list gives as its first entry.
  function choose(library: TrackLibrary | undefined) {
    if (!library) return;
    field.onChange(library.library_track_id);
    setValue('file', library.file, { shouldDirty: true });
  }
  const [first] = libraries;
  // As an effect event this sees the current field value without making it a dependency. The
  // effect thus runs when the libraries arrive, not on each change of the field, and a track that
  // already has a library keeps it.
  const chooseFirst = useEffectEvent(() => {
    if (!field.value) choose(first);
  });
  const isThere = first !== undefined;
  useEffect(() => {
    if (isThere) chooseFirst();
  }, [isThere]);

  // The early returns stand below all hooks, because React needs the same hooks in the same order
  // on each render.
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  return (
    <div className="TrackFormType TrackFormTypeLibrary FormEngine__Field">
      <InputThumb
        id="library_track_id"
        label={t('vyx.admin.TrackFormTypeLibrary.SelectLibrary')}
        thumbs={libraries}
        previewWidth={200}
        previewHeight={120}
        value={field.value ? String(field.value) : ''}
        meta={{ touched: true, error: !field.value && t(NOTHING_CHOSEN) }}
        onChange={(chosen) => choose(libraries.find(({ value }) => value === chosen))}
      />
    </div>
  );
}
