/*
 * Loads the catalogue and the person's avatar, then lets the learner dress, save or reset it.
 * `AvatarEditor` mounts `Wardrobe` only once both loads are done, and `Wardrobe` relies on that,
 * because it takes its first category and its starting outfit from the store on mounting. Drawing
 * and saving happen in `ProfilePictureEditor`, which is driven through `editorRef` and reports
 * back to `follow`. `useUnsavedWork` learns from the outfit whether there are changes and has a
 * say in whether the page may navigate at the end.
 */
import { isEqual } from 'es-toolkit';
import { useRef, useState } from 'react';
import { useNavigate, useParams } from 'react-router';
import { loadInstanceAvatarItems, selectAvatarCatalogue } from '~/core/avatar/avatarCatalogue';
import { selectUserAvatarItems } from '~/core/avatar/avatarLayers';
import { resetAvatarUserAsync } from '~/core/avatar/savedAvatar';
import { loadUserAvatar } from '~/core/avatar/userAvatar';
import { selectUserRelated, updateUserRelated } from '~/core/environment/userRelated';
import { logFailure } from '~/core/log';
import { useLoads } from '~/core/requests/useLoad';
import { selectExpandedViewEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert, updateAvatarTimestamp } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { Panel } from '~/learner/layout/Panel';
import { useUnsavedWork } from '~/shell/leaving/useUnsavedWork';
import { announce } from '~/shell/ui/behaviour/announce';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { addressOf } from '../places';
import { RetryMessage } from '../RetryMessage';
import './AvatarEditor.css';
import { CategoryChoices } from './CategoryChoices';
import { type AvatarEditing, type AvatarEvent, ProfilePictureEditor } from './ProfilePictureEditor';

/** Category of the avatar's body. Learners can't choose a body, and its colour is always that of the face. */
const BODY = 'corpo';

export function AvatarEditor() {
  const t = useTranslate();
  // An address without these parts means a new avatar with gender `f`.
  const { gender = 'f', operation = 'N' } = useParams();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const { status, error, loadAgain } = useLoads([
    { entity: 'instanceAvatarItems', load: loadInstanceAvatarItems(customerId, userId, gender) },
    { entity: 'userAvatar', load: loadUserAvatar({ customerId, userId, operation, gender }) },
  ]);

  // Whatever is neither loading nor loaded counts as failed. The wardrobe never shows with only
  // one of the two loads finished.
  function contents() {
    if (status === 'loading') return <Spinner />;
    if (status === 'loaded') return <Wardrobe gender={gender} />;
    return <RetryMessage text={t('vyx.avata.notloaded')} error={error} onRetry={loadAgain} />;
  }
  return (
    <div className={classNames('AvatarEditor', isExpanded && 'Avatar--expandedView')}>
      <Panel>
        <h1 className="AvatarEditor__title">{t('vyx.avata.title')}</h1>
        {contents()}
      </Panel>
    </div>
  );
}

/** The person's own description of their gender, from the address. */
function useGenderDescription(gender: string) {
  const { genderDescription } = useParams();
  const stored = useAppSelector((state) => selectUserRelated(state).genderDescription);
  // The address wins over the stored text. An address can carry a blank in place of an empty
  // description; trimming makes it empty again, so `/p/E/%20` leads to the stored description. For
  // genders other than `p` the result is empty, even if a description is stored.
  return gender === 'p' ? genderDescription?.trim() || stored || '' : '';
}

function Wardrobe({ gender }: { gender: string }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { competitionId } = useParams();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const genderDescription = useGenderDescription(gender);
  const categories = useAppSelector(selectAvatarCatalogue).filter(({ idCategory }) => idCategory !== BODY);
  // Stays undefined if the catalogue is empty; the page then shows no choices.
  const [chosen, setChosen] = useState(categories[0]?.idCategory);
  const [isDrawing, setIsDrawing] = useState(false);
  // Never returns to false. The spinner therefore covers only the wait for the first picture,
  // while later redraws keep the old picture visible and just mark the preview as busy.
  const [isDrawn, setIsDrawn] = useState(false);
  const [isSaving, setIsSaving] = useState(false);
  const editorRef = useRef<AvatarEditing>(null);
  const worn = useAppSelector(selectUserAvatarItems);
  // Keeps the outfit from the time of mounting, as `useState` ignores later values. The comparison
  // goes by content, so putting the first items back on counts as no change.
  const [wornFirst] = useState(worn);
  const work = useUnsavedWork(!isEqual(worn, wornFirst));
  // The id in `chosen` is also the key of `CategoryChoices`, so each switch of category mounts it
  // anew and no state carries over.
  const category = categories.find(({ idCategory }) => idCategory === chosen);

  // Runs after every drawing, not just after a save. A redraw only ends the busy state; a failed
  // save also frees the buttons but changes nothing in the store and stays on the page.
  function follow({ type, success, url }: AvatarEvent) {
    setIsDrawing(false);
    setIsDrawn(true);
    if (type === 'saveAvatar') setIsSaving(false);
    if (type !== 'saveAvatar' || !success) return;
    // The gender from the address reaches the store only here, once the picture is saved. Leaving
    // the editor earlier keeps the old one.
    dispatch(updateUserRelated({ hasAvatar: true, gender, genderDescription, avatar: url }));
    dispatch(updateAvatarTimestamp());
    announce(t('vyx.avata.saved'));
    // Navigates only if the person has not left the page while the avatar was being saved.
    if (!work.finish() || !editorRef.current) return;
    // Replaces the address, so that Back does not lead into the editor again.
    navigate(competitionId ? addressOf('modules', { competitionId }) : addressOf('home'), { replace: true });
  }

  // Does not clear `isSaving` itself. `follow` does so when the editor reports `saveAvatar`, so
  // that event must come after a failure too, or the choices would stay blocked.
  function save() {
    setIsSaving(true);
    if (editorRef.current) work.waitFor(editorRef.current.saveAvatar());
  }

  // Runs once the learner has confirmed the alert.
  async function reset() {
    setIsSaving(true);
    try {
      await dispatch(resetAvatarUserAsync(userId, customerId));
    } catch (error) {
      // A failed reset keeps the stored avatar and frees the buttons for another try.
      setIsSaving(false);
      return logFailure(error);
    }
    // Forgets the deleted avatar, because the avatar page would otherwise lead straight back into the editor.
    dispatch(updateUserRelated({ hasAvatar: false, avatar: '' }));
    dispatch(updateAvatarTimestamp());
    // `finish` stands first so that it is called even if the editor is already gone. `follow`
    // keeps the same order.
    if (work.finish() && editorRef.current)
      navigate(addressOf('avatar', { competitionId }), { replace: true });
  }

  return (
    <div className="AvatarEditor__body">
      <div className="AvatarEditor__preview" aria-busy={isDrawing}>
        <ProfilePictureEditor
          ref={editorRef}
          {...{ gender, genderDescription }}
          onAvatarLoading={() => setIsDrawing(true)}
          onAvatarReady={follow}
        />
        {isDrawing && !isDrawn && <Spinner />}
        <div className="AvatarEditor__actions">
          <Button disabled={isSaving || undefined} clickHandler={save}>
            {t('vyx.avata.save')}
          </Button>
          <Button
            look="plain"
            disabled={isSaving || undefined}
            clickHandler={() =>
              dispatch(showAlert({ message: t('vyx.avata.confirmreset'), onConfirm: reset }))
            }
          >
            {t('vyx.avata.reset')}
          </Button>
        </div>
      </div>
      {/* Blocks the choices while the avatar is being saved, because later changes would be lost. */}
      <section
        className="AvatarEditor__choices"
        aria-label={t('vyx.avata.categories')}
        inert={isSaving || undefined}
      >
        <ButtonGroup activeButton={1}>
          {categories.map(({ idCategory, description = idCategory }) => (
            <Button key={idCategory} clickHandler={() => setChosen(idCategory)}>
              {description.toLowerCase()}
            </Button>
          ))}
        </ButtonGroup>
        {category && <CategoryChoices key={chosen} category={category} editorRef={editorRef} />}
      </section>
    </div>
  );
}
