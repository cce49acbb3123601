import { type ReactNode, useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useAnswer } from '~/core/useAnswer';
import { enteredFields, valuesToSend } from '~/core/user/additionalValues';
import type { UserAttributeValue } from '~/core/user/attributes';
import { useSubmit } from '~/core/useSubmit';
import { AdditionalFields } from '~/shell/additionalFields/AdditionalFields';
import { TryAgain } from '~/shell/TryAgain';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import { Spinner } from '~/shell/ui/Spinner';
import { SubmitButton } from '~/shell/ui/SubmitButton';
import { addressOf } from '../places';
import { PersonFields } from './PersonFields';
import { fetchOwnFields, type Profile } from './profileData';
import { faultsOf, recordToSend, startForm } from './profileForm';
import { saveProfile } from './saveProfile';
import { useMoveOn } from './wantedRoute';

/** What people change about themselves. It is theirs from the first drawing on: nothing that loads later touches it. */
export function ProfileForm({ profile }: { profile: Profile }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const moveOn = useMoveOn();
  const [form, setForm] = useState(() => startForm(profile));
  const [isSubmitted, setIsSubmitted] = useState(false);
  const { answer: own, ...asked } = useAnswer(fetchOwnFields(), '');
  const [entered, setEntered] = useState<UserAttributeValue[]>();

  const { groups } = profile.record;
  const values = entered ?? own?.values ?? [];
  const fields = enteredFields(own?.groups ?? [], values, groups[0]?.group_id);
  const faults = faultsOf(profile, form);

  function complaint() {
    if (fields.some(({ isMissing }) => isMissing)) return t('vyx.profile.errorfillthefields');
    if (faults.email) return t('vyx.profile.wrongemail');
    if (faults.document) return t('vyx.admin.AutoRegister.WrongCpf');
    if (faults.ConfirmPassword) return t('vyx.admin.AutoRegister.PasswordsDiffer');
  }

  const { isBusy, error, submit } = useSubmit(async ({ currentTarget }) => {
    setIsSubmitted(true);
    const found = complaint();
    if (found) {
      // By then the fields show what is wrong with them.
      requestAnimationFrame(() => currentTarget.querySelector<HTMLElement>('[aria-invalid]')?.focus());
      throw new Error(found);
    }
    const change = {
      record: recordToSend(profile, form),
      values: fields.length ? valuesToSend(values, fields) : undefined,
      // A password that has been taken would be refused as an old one.
      onRecordSaved: () => setForm({ ...form, password: '', ConfirmPassword: '' }),
    };
    await dispatch(saveProfile(change)).catch((reason: unknown) => {
      throw new Error(t('vyx.admin.AutoRegister.NotSaved'), { cause: reason });
    });
    moveOn(addressOf('home'));
  });

  function additionalFields(): ReactNode {
    // The rest can be saved without them.
    if (asked.status === 'failed') {
      return (
        <MessageAlert type="warning">
          <TryAgain
            type="4"
            text={t('vyx.profile.fieldsfailed')}
            error={asked.error}
            onRetry={asked.askAgain}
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
        language={profile.record.language_id}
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
        <PersonFields {...{ profile, form, faults, isSubmitted }} onChange={setForm} />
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
      {/* For companies' style sheets. */}
      <div className="BlockProfile__body__col2" />
      <div className="BlockProfile__footer">
        <SubmitButton isBusy={isBusy} disabled={!own && asked.status === 'loading'}>
          {t('vyx.all.save')}
        </SubmitButton>
      </div>
    </form>
  );
}
