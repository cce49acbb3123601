/*
 * Keeps what the person types apart from the loaded data, checks it, and saves the difference. The
 * form shown is made of the start values overlaid with the typed ones; faults, changes and the
 * state of unsaved work derive from it on each render. Additional fields come from a second
 * request and have their own state. Submitting validates first, then dispatches `saveProfile`, and
 * either leads on or turns the failure into messages.
 */
import { isEqual } from 'es-toolkit';
import { type ReactNode, useState } from 'react';
import { failureMessages } from '~/core/requests/failureMessages';
import { useRequest } from '~/core/requests/useRequest';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { enteredFields, faultOfFields } from '~/core/user/additionalValues';
import type { UserAttributeValue } from '~/core/user/attributes';
import { selectUser } from '~/core/user/user';
import { AdditionalFields } from '~/shell/additionalFields/AdditionalFields';
import { useUnsavedWork } from '~/shell/leaving/useUnsavedWork';
import { TryAgain } from '~/shell/loading/TryAgain';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { addressOf } from '../places';
import { PersonFields } from './PersonFields';
import { fetchOwnFields, type Profile } from './profileData';
import { changesIn, type ProfileForm as Form, faultsOf, startForm } from './profileFormValues';
import { PasswordRefused, saveProfile } from './saveProfile';
import { useMoveOn } from './wantedRoute';

/** Focuses the first invalid field, as soon as the fields are marked as invalid. */
const focusFault = (form: Element) =>
  requestAnimationFrame(() => form.querySelector<HTMLElement>('[aria-invalid]')?.focus());

/** Form for the person's own data. Data that loads later does not replace what people have entered. */
export function ProfileForm({ profile }: { profile: Profile }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const moveOn = useMoveOn();
  /** People may change their language in the header while the form is open. */
  const languageNow = useAppSelector((state) => selectUser(state).languageId);
  // If the store has no language yet, the default parameter of `startForm` takes the one in the
  // record.
  const start = startForm(profile, languageNow);
  // Holds only the fields edited here, so a language chosen in the header still reaches the form
  // until the person picks one in it.
  const [typed, setTyped] = useState<Partial<Form>>({});
  const form = { ...start, ...typed };
  /** The last password that the service refused, with the reason. */
  const [refused, setRefused] = useState({ password: '', reason: '' });
  const [isSubmitted, setIsSubmitted] = useState(false);
  const { data: own, ...requested } = useRequest(fetchOwnFields(), '');
  // Undefined until the person edits an additional field; until then, the loaded values show
  // through.
  const [entered, setEntered] = useState<UserAttributeValue[]>();

  const { groups } = profile.record;
  const values = entered ?? own?.values ?? [];
  const fields = enteredFields(own?.groups ?? [], values, groups[0]?.group_id);
  const faults = faultsOf(profile, form);
  // A field set back to its start value is no change: from 'M' to 'F' and back to 'M' leaves
  // nothing to send.
  const changes = changesIn(start, form);
  // Compares by content, so values edited back to what was loaded do not count as unsaved.
  const hasOtherValues = entered !== undefined && !isEqual(entered, own?.values);
  const work = useUnsavedWork(form.password !== '' || Object.keys(changes).length > 0 || hasOtherValues);
  // The reason goes away as soon as the password differs from the refused one, and comes back if
  // the same one is typed again.
  const passwordFault =
    form.password !== '' && form.password === refused.password ? refused.reason : undefined;

  // Returns the first problem as a translated text, or undefined if there is none.
  function complaint() {
    const fault = faultOfFields(fields, 'vyx.profile.errorfillthefields');
    if (fault) return t(fault);
    if (faults.email) return t('vyx.profile.wrongemail');
    if (faults.document) return t('vyx.admin.AutoRegister.WrongCpf');
    if (faults.ConfirmPassword) return t('vyx.admin.AutoRegister.PasswordsDiffer');
  }

  const { isBusy, error, submit } = useSubmit(async ({ currentTarget }) => {
    // Set before the check, so that a failed check also marks the fields, which `focusFault` looks
    // for in the next frame.
    setIsSubmitted(true);
    const found = complaint();
    if (found) {
      focusFault(currentTarget);
      throw new Error(found);
    }
    const { password } = form;
    // `own` stays undefined if the additional fields failed to load or none apply, which makes
    // `saveProfile` leave the stored ones alone.
    const change = {
      changes,
      password,
      own: own && fields.length ? { ...own, entered: values } : undefined,
    };
    // `work.finish` runs only if the save resolves, and its result tells whether to lead on.
    const save = work.waitFor(dispatch(saveProfile(change)).then(work.finish));
    // This handler ends by throwing in either case, so `isHere` can only come from `work.finish`.
    const isHere = await save.catch(async (failure: Error) => {
      // A refused password means that the other data is already stored. The reason then goes to
      // the password field and the alert gets a general text; for other failures, the alert shows
      // the reason itself.
      const isPassword = failure instanceof PasswordRefused;
      const why = isPassword ? failure.cause : failure;
      const reason = (await dispatch(failureMessages(why, 'vyx.admin.AutoRegister.NotSaved'))).join(' ');
      if (!isPassword) throw new Error(reason);
      setRefused({ password, reason });
      focusFault(currentTarget);
      throw new Error(t('vyx.profile.passwordrefused'));
    });
    if (isHere) moveOn(addressOf('home'));
  });

  // While the fields load, a spinner takes their place and the save button is disabled. After a
  // failure, the button works again and saving skips them.
  function additionalFields(): ReactNode {
    // Additional fields that fail to load must not block the other fields.
    if (requested.status === 'failed') {
      return (
        <MessageAlert type="warning">
          <TryAgain
            look="plain"
            text={t('vyx.profile.fieldsfailed')}
            error={requested.error}
            onRetry={requested.loadAgain}
          />
        </MessageAlert>
      );
    }
    if (!own) return <Spinner />;
    return (
      <AdditionalFields
        groups={own.groups}
        values={values}
        onChange={setEntered}
        groupId={groups[0]?.group_id}
        language={start.language_id}
        showsMissing={isSubmitted}
      />
    );
  }

  return (
    <form
      className={isSubmitted ? 'BlockProfile__body orvane-form-submitted' : 'BlockProfile__body'}
      onSubmit={submit}
      noValidate
    >
      <div className="BlockProfile__body__col1">
        <PersonFields
          {...{ profile, form, faults, passwordFault, isSubmitted }}
          onChange={(change) => setTyped((before) => ({ ...before, ...change }))}
        />
        {groups.length > 0 && <h2 className="Block__title color-dark">{t('vyx.profile.groups')}</h2>}
        <div className="BlockProfile-UserGroups">
          {groups.map(({ group_id, description }) => (
            <div key={group_id} className="BlockProfile-UserGroups-Item">
              {description}
            </div>
          ))}
        </div>
        <div className="AttributeGroups">{additionalFields()}</div>
        {error && <MessageAlert type="danger">{error}</MessageAlert>}
      </div>
      {/* Companies' style sheets use this empty element. */}
      <div className="BlockProfile__body__col2" />
      <div className="BlockProfile__footer">
        <SubmitButton isBusy={isBusy} disabled={!own && requested.status === 'loading'}>
          {t('vyx.all.save')}
        </SubmitButton>
      </div>
    </form>
  );
}
