/*
 * Asks for a gender or a mascot, or sends people who already have an avatar on to the editor.
 * `Avatar` picks the case from the stored data. Both forms draw themselves with `Choice` but keep
 * the chosen value in their own state. The gender form saves nothing and hands its choice to the
 * editor in the address, whereas the mascot form saves at once, updates the store and goes to the
 * modules.
 */
import { type FormEvent, type ReactNode, type Ref, useRef, useState } from 'react';
import { Navigate, useNavigate, useParams } from 'react-router';
import { AVATAR_TYPE_MASCOT, updateAvatarMascotUserAsync } from '~/core/avatar/savedAvatar';
import { selectUserRelated, updateUserRelated } from '~/core/environment/userRelated';
import { logFailure } from '~/core/log';
import { reloadData } from '~/core/requests/reload';
import { selectExpandedViewEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { updateAvatarTimestamp } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { Panel } from '~/learner/layout/Panel';
import { announce } from '~/shell/ui/behaviour/announce';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { InputText } from '~/shell/ui/inputs/InputText';
import { hasMascot, mascotPicture } from '../identity/ProfilePicture';
import { addressOf } from '../places';
import './Avatar.css';
import { selectAvatarType } from './avatarType';
import custom from './custom.svg';
import man from './man.svg';
import woman from './woman.svg';

/** Uses a blank for an empty description, because an address can't have empty parts. */
const editorAddress = (competitionId: string, gender: string, operation: 'N' | 'E', description = '') =>
  `${addressOf('avatar', { competitionId })}/${gender}/${operation}/${encodeURIComponent(description || ' ')}`;

/** Page on which learners choose the gender of their avatar or, in some companies, a mascot. */
export function Avatar() {
  const { competitionId = '' } = useParams();
  const isMascot = useAppSelector(selectAvatarType) === AVATAR_TYPE_MASCOT;
  const { hasAvatar, gender, genderDescription } = useAppSelector(selectUserRelated);
  // Undefined means that the data has not arrived. Waiting here matters for `MascotChoice` too: it
  // takes its first choice from this data when it mounts and would not pick up a later value.
  if (hasAvatar === undefined) return <Spinner />;
  // Comes before the check of `hasAvatar`, so that people with a mascot can choose again instead
  // of being sent to the editor.
  if (isMascot) return <MascotChoice />;
  if (!hasAvatar) return <GenderChoice />;
  // `E` marks an existing avatar and `N`, in `GenderChoice`, a new one. With gender `f` and no
  // description, the address ends in `/f/E/%20`. Replacing the entry keeps Back from landing here
  // and being redirected again.
  return <Navigate to={editorAddress(competitionId, gender || 'f', 'E', genderDescription)} replace />;
}

/**
 * `chosen` is empty until an option is picked, which also hides the button. Each `gender` serves
 * as the key and as the value to compare, so it must be unique among the options.
 */
interface ChoiceProps {
  ref?: Ref<HTMLFormElement>;
  title: string;
  options: { gender: string; picture: string; name: string }[];
  chosen: string;
  onChoose: (gender: string) => void;
  onContinue: () => void;
  isBusy?: boolean;
  /** Fields that show below the options once one is chosen. */
  children?: ReactNode;
}

function Choice({ ref, title, options, chosen, onChoose, onContinue, isBusy, children }: ChoiceProps) {
  const t = useTranslate();
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  function submit(event: FormEvent) {
    event.preventDefault();
    // Repeats the conditions of the button for a submit that reaches the form itself, so that
    // nothing continues without a choice or during a save.
    if (chosen && !isBusy) onContinue();
  }
  return (
    <form ref={ref} className={classNames('Avatar', isExpanded && 'Avatar--expandedView')} onSubmit={submit}>
      <Panel>
        <h1 className="Avatar__title" id="Avatar__title">
          {title}
        </h1>
        <div className="Avatar__options" role="radiogroup" aria-labelledby="Avatar__title">
          {options.map(({ gender, picture, name }) => (
            <label key={gender} className="Avatar__option">
              <input
                type="radio"
                name="gender"
                checked={gender === chosen}
                onChange={() => onChoose(gender)}
              />
              <img className={gender === chosen ? 'select' : undefined} src={picture} alt="" />
              <span>{name}</span>
            </label>
          ))}
        </div>
        {children}
        <div className="Avatar__continue">
          {chosen && (
            <Button disabled={isBusy || undefined} clickHandler={onContinue}>
              {t('vyx.admin.Avatar.Continue')}
            </Button>
          )}
        </div>
      </Panel>
    </form>
  );
}

/**
 * This letter travels in the address, and the editor compares it with its own literal `p` to
 * decide whether a description counts. Both places must change together.
 */
const CUSTOM = 'p';

function GenderChoice() {
  const t = useTranslate();
  const navigate = useNavigate();
  const { competitionId = '' } = useParams();
  const stored = useAppSelector((state) => selectUserRelated(state).genderDescription);
  const [chosen, setChosen] = useState('');
  // Kept here and not in the field, so the typed text survives when the learner picks another
  // option and comes back.
  const [description, setDescription] = useState('');
  const options = [
    { gender: 'f', picture: woman, name: t('vyx.admin.Avatar.Feminine') },
    { gender: 'm', picture: man, name: t('vyx.admin.Avatar.Male') },
    { gender: CUSTOM, picture: custom, name: t('vyx.admin.Avatar.Custom') },
  ];
  // Only the custom option passes a description, and an empty field falls back on the stored one.
  // With "abc" stored and nothing typed, the address ends in `/p/N/abc`; for `f` it ends in
  // `/f/N/%20`.
  const goOn = () =>
    navigate(editorAddress(competitionId, chosen, 'N', chosen === CUSTOM ? description || stored : ''));
  return (
    <Choice
      title={t('vyx.admin.Avatar.SelectGender')}
      {...{ options, chosen }}
      onChoose={setChosen}
      onContinue={goOn}
    >
      {chosen === CUSTOM && (
        <div className="Avatar__description">
          <InputText
            label={t('vyx.admin.Avatar.Gender')}
            help={t('vyx.admin.Avatar.CustomHelper')}
            value={description}
            maxLength={50}
            onChange={({ target }) => setDescription(target.value)}
          />
        </div>
      )}
    </Choice>
  );
}

function MascotChoice() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { competitionId = '' } = useParams();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { hasAvatar, gender = '' } = useAppSelector(selectUserRelated);
  // Preselects the saved gender only if it has a mascot. Otherwise nothing is chosen and the
  // learner has to pick before continuing.
  const [chosen, setChosen] = useState(hasAvatar && hasMascot(gender) ? gender : '');
  const [isBusy, setIsBusy] = useState(false);
  const formRef = useRef<HTMLFormElement>(null);
  const options = [
    { gender: 'f', name: t('vyx.admin.Avatar.Feminine') },
    { gender: 'm', name: t('vyx.admin.Avatar.Male') },
  ].map((option) => ({ ...option, picture: mascotPicture(customerId, option.gender) }));

  // Saves first and touches the store only after success, so a failed save leaves the old picture
  // in place.
  async function keep() {
    const avatar = mascotPicture(customerId, chosen);
    setIsBusy(true);
    try {
      await dispatch(updateAvatarMascotUserAsync(userId, customerId, chosen, avatar));
    } catch (error) {
      // Leaves the function before the updates below, yet `finally` still runs and enables the
      // form again. The choice stays for another try.
      return logFailure(error);
    } finally {
      setIsBusy(false);
    }
    // Puts the new values into the store directly, so that pages need not wait for the reload that
    // follows.
    dispatch(updateUserRelated({ hasAvatar: true, gender: chosen, avatar }));
    dispatch(updateAvatarTimestamp());
    dispatch(reloadData('userRelated'));
    announce(t('vyx.avata.saved'));
    // Navigates only if the person has not left the page while the choice was being saved.
    if (formRef.current) navigate(addressOf('modules', { competitionId }));
  }
  return (
    <Choice
      ref={formRef}
      title={t('vyx.avata.selectgender.Mascote')}
      {...{ options, chosen, isBusy }}
      onChoose={setChosen}
      onContinue={keep}
    />
  );
}
